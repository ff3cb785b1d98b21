using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Where somebody looks, a few commanders fly out to a field, have a look round and go home.</summary>
public sealed class Outings : Module
{
    private const int PerSystem = 3;
    private const int SecondsBetweenLooks = 20;

    /// <summary>The way there, and a stay.</summary>
    private const int SecondsOut = 90;

    private const float Nearest = 600, Farthest = 2400;

    private StarSystems Systems => World.Module<StarSystems>();

    public override void Start() => Clock.After(SecondsBetweenLooks, Look);

    /// <summary>A fleet that is in a battle now goes home after it.</summary>
    internal void OnTime(OutingEnds timer) =>
        World.Try(() => World.Module<MarchOrders>().Handle(World.Find(timer.CommanderId)!, new send_re_call { mission_id = timer.FleetId }));

    private void Look()
    {
        foreach (var area in Systems.Inhabited.Where(Systems.IsWatched).ToList())
        {
            var locals = World.Module<Commanders>().In(area).ToList();
            var atHome = locals.FindAll(commander => commander.Get<Hangar>().Fleets.Count == 0);
            if (atHome.Count > 0 && locals.Count - atHome.Count < PerSystem)
            {
                World.Try(() => SetOut(atHome[World.Random.Next(atHome.Count)], area));
            }
        }

        Clock.After(SecondsBetweenLooks, Look);
    }

    private void SetOut(Player commander, int area)
    {
        var (hangar, home) = (commander.Get<Hangar>(), new Vector2(commander.Info.my_x, commander.Info.my_y));
        var fields = Systems.Of(area).FindAll(thing =>
            MapItemSort.IsField(thing.sort_id) && Vector2.Distance(new(thing.x, thing.y), home) is > Nearest and < Farthest);
        if (fields.Count == 0)
        {
            return;
        }

        var (field, fleet) = (fields[World.Random.Next(fields.Count)], Fleets.Strongest(commander, hangar.IsReady));
        var order = new proto_team_atk
        {
            hero_id_list = fleet.Captains, formation_id = (sbyte)fleet.Formation, map_area_id = area, one3 = field.x + 170, one4 = field.y + 60,
        };
        World.Module<MarchOrders>().Handle(commander, new send_team_move { atk_info = order });
        World.Plan(Clock.Now + SecondsOut, new OutingEnds(commander.Id, hangar.Fleets[^1].Id));
    }
}

[Saved("outing-ends")]
internal sealed record OutingEnds(long CommanderId, long FleetId);
