/*
 * Plays the same two game days twice, with the order of the two languages swapped, and demands
 * that both saves hold the same JSON. Play runs the sessions in a temporary folder and returns the
 * parsed save. In each session LetAllSpeak sets off deeds that put names into the world.
 * Differences then walks both trees and gives the path of whatever is unlike, so text saved in
 * translation shows up with its place.
 */
using System.Text.Json.Nodes;
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The game and its server run in one process, and only the game has a language.</summary>
public sealed class LanguageTests
{
    /// <summary>The language changes in the middle, so that each world has been played and loaded in both.</summary>
    [Fact]
    public void The_same_play_leaves_the_same_save_in_every_language()
    {
        var (one, other) = (Play(LanguageKey.en, LanguageKey.ru), Play(LanguageKey.ru, LanguageKey.en));
        // Without a name key in the save, two equal files would prove nothing about names.
        Assert.Contains("map_res_config_name_", one.ToJsonString());
        var differences = string.Join('\n', Differences(one, other, "").Take(20));
        Assert.True(differences.Length == 0, differences);
    }

    private static JsonNode Play(params string[] languages)
    {
        var folder = Directory.CreateTempSubdirectory("voidrim").FullName;
        try
        {
            // Index gives day 0 and day 1 in the same folder, so the second session loads what the
            // first one saved.
            foreach (var (day, language) in languages.Index())
            {
                var settings = new ServerSettings
                {
                    Folder = folder, StartTime = GameDriver.Noon + (day * Calendar.Day), IsPlayground = true, StartsAdvanced = true,
                };
                using var driver = new GameDriver(settings: settings, language: language);
                driver.Enter();
                driver.SettleInStarterSystem();
                driver.Server.Do(world => LetAllSpeak(world.Players.Single()));
                GameDriver.Main.openScene(WinName.Map);
                driver.Run(10);
                driver.Server.Advance(10 * Calendar.Minute);
            }

            // Chance deals every player a secret.
            var save = JsonNode.Parse(File.ReadAllText(Path.Combine(folder, "world-1001.json")))!;
            // These three values differ by chance between two plays, so both saves get null there
            // before they are compared.
            var me = save["Players"]![0]!;
            me["OpenId"] = null;
            me["Account"] = null;
            me["States"]!["info"]!["timerub"] = null;
            return save;
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>A battle against outlaws, one with a commander, a rally, a new friend and the mail: each keeps names.</summary>
    private static void LetAllSpeak(Player me)
    {
        var (world, systems) = (me.World, me.World.Module<StarSystems>());
        var home = systems.CityOf(me)!;
        var outlaws = systems.Of(home.Area).First(thing => thing is { Sort: MapItemSort.NPC, BattleId: 0 });
        var guard = me.Get<Hangar>().Fleets.First(fleet => fleet.IsGuard);
        world.Module<MarchOrders>().Handle(me, new send_team_atk_map_goods
        {
            atk_info = new() { team_id = guard.Id, map_area_id = home.Area, one2 = outlaws.Id },
        });
        var neighbour = world.Module<Commanders>().In(home.Area).First(commander => commander.Get<Hangar>().Fleets.Count == 0);
        Raiders.Attack(neighbour, home);
        world.Module<Rallies>().Handle(me, new send_get_mass_list());
        // Assert.Contains tries one commander after another and stops at the first who can be
        // added, so refusals by others do no harm.
        Assert.Contains(world.Commanders, other =>
            world.Try(() => world.Module<Friends>().Handle(me, new send_add_friend { user_id = other.Id })));
    }

    /// <summary>
    /// The union of keys catches a member that one side lacks: {a:1} against {a:1,b:2} gives ".b:
    /// and 2". Arrays of unlike length fall through to the last case and are reported whole.
    /// </summary>
    private static IEnumerable<string> Differences(JsonNode? one, JsonNode? other, string path) => (one, other) switch
    {
        (JsonObject here, JsonObject there) => here.Select(member => member.Key).Union(there.Select(member => member.Key))
            .SelectMany(name => Differences(here[name], there[name], $"{path}.{name}")),
        (JsonArray here, JsonArray there) when here.Count == there.Count =>
            here.Zip(there).SelectMany((items, index) => Differences(items.First, items.Second, $"{path}[{index}]")),
        _ => JsonNode.DeepEquals(one, other) ? [] : [$"{path}: {one?.ToJsonString()} and {other?.ToJsonString()}"],
    };
}
