using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Where somebody looks, a few commanders fly out to fight outlaws or to gather. They leave alone what lies at a player's door.
/// </summary>
public sealed class Outings : Module
{
    private const int PerSystem = 3;
    private const int SecondsBetweenLooks = 20;

    private const float Nearest = 600, Farthest = 2400, PlayersYard = 1100;

    /// <summary>One outing in so many is for a field.</summary>
    private const int OutingsPerGathering = 3;

    private StarSystems Systems => World.Module<StarSystems>();

    public override void Start() => Clock.Every(SecondsBetweenLooks, Look);

    /// <summary>The order that sends a commander's new fleet to a thing on the map.</summary>
    internal static proto_team_atk OrderOf(Fleet fleet, MapThing target) =>
        new() { hero_id_list = fleet.Captains, formation_id = (sbyte)fleet.Formation, map_area_id = target.Area, one2 = target.Id };

    private void Look()
    {
        foreach (var area in Systems.Inhabited.Where(Systems.IsWatched).ToList())
        {
            var locals = World.Module<Commanders>().In(area).ToList();
            var atHome = locals.FindAll(commander => commander.Get<Hangar>().Fleets.Count == 0 && !IsExpected(commander));
            if (atHome.Count > 0 && locals.Count - atHome.Count < PerSystem)
            {
                World.Try(() => SetOut(atHome[World.Random.Next(atHome.Count)], area));
            }
        }
    }

    /// <summary>Who has been announced at a player's city stays at home for it.</summary>
    private bool IsExpected(Player commander) =>
        World.Online.Any(player => World.Module<Raiders>().AnnouncedTo(player)?.Raider == commander);

    private void SetOut(Player commander, int area)
    {
        var (hangar, home) = (commander.Get<Hangar>(), new Vector2(commander.Info.my_x, commander.Info.my_y));
        var (things, fleet) = (Systems.Of(area), Fleets.Strongest(commander, hangar.IsReady));
        var doors = things.FindAll(thing => thing.Sort == MapItemSort.City && World.Find(thing.OwnerId) is { IsCommander: false });
        var free = things.Where(thing => thing is { OwnerId: 0, BattleId: 0, ResId: >= SystemMaker.FirstOutlaw }
            && !World.Module<Mines>().WorkAt(thing).Any()
            && Vector2.Distance(new(thing.X, thing.Y), home) is > Nearest and < Farthest
            && doors.TrueForAll(door => Vector2.Distance(new(thing.X, thing.Y), new(door.X, door.Y)) > PlayersYard)
            && !things.Exists(other => other.Way?.TargetId == thing.Id));

        // A fight between equals is the one worth watching.
        var power = Fleets.PowerOf(commander, fleet);
        var target = World.Random.Next(OutingsPerGathering) == 0
            ? free.Where(thing => MapItemSort.IsField(thing.Sort)).MinBy(_ => World.Random.Next())
            : free.Where(thing => thing.Sort is MapItemSort.NPC or MapItemSort.Boss)
                .MinBy(thing => Math.Abs(World.Module<MapRecords>().PowerOf(thing) - power));
        if (target is not null)
        {
            World.Module<MarchOrders>().Handle(commander, new send_team_atk_map_goods { atk_info = OrderOf(fleet, target) });
        }
    }
}
