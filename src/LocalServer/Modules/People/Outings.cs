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
    public static proto_team_atk OrderOf(Fleet fleet, proto_map_info target) =>
        new() { hero_id_list = fleet.Captains, formation_id = (sbyte)fleet.Formation, map_area_id = target.map_area_id, one2 = target.id };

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
        var doors = things.FindAll(thing => thing.sort_id == MapItemSort.City && World.Find(thing.user_id) is { IsCommander: false });
        var free = things.Where(thing => thing is { user_id: 0, battle_id: 0, res_id: >= SystemMaker.FirstOutlaw }
            && Vector2.Distance(new(thing.x, thing.y), home) is > Nearest and < Farthest
            && doors.TrueForAll(door => Vector2.Distance(new(thing.x, thing.y), new(door.x, door.y)) > PlayersYard)
            && !things.Exists(other => other.team_info?.tid == thing.id));

        // A fight between equals is the one worth watching.
        var power = Fleets.PowerOf(commander, fleet);
        var target = World.Random.Next(OutingsPerGathering) == 0
            ? free.Where(thing => MapItemSort.IsField(thing.sort_id)).MinBy(_ => World.Random.Next())
            : free.Where(thing => thing.sort_id is MapItemSort.NPC or MapItemSort.Boss).MinBy(thing => Math.Abs(thing.power - power));
        if (target is not null)
        {
            World.Module<MarchOrders>().Handle(commander, new send_team_atk_map_goods { atk_info = OrderOf(fleet, target) });
        }
    }
}
