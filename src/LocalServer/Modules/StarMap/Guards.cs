using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// The fleets that wait beside a player's city, ready to be dragged onto a target. At their post their captains are free, and their
/// ships can go into the repair dock.
/// </summary>
public sealed class Guards : Module
{
    private StarSystems Systems => World.Module<StarSystems>();

    /// <summary>The fleets of older saves had no real ships: each gets what a newcomer has.</summary>
    public override void Start()
    {
        var things = Systems.Things.Concat(World.Get<Galaxy>().FleetActions.Select(action => action.Fleet));
        foreach (var thing in things.Where(thing => MapItemSort.IsFleet(thing.sort_id)))
        {
            if (World.Find(thing.user_id) is { IsCommander: false } player && player.Get<Hangar>() is var hangar
                && hangar.FindFleet(thing.id) is null)
            {
                hangar.Fleets.Add(new()
                {
                    Id = thing.id, Number = thing.team_info!.team_num, Captains = FirstFleet.Give(hangar, World.Random), IsGuard = true,
                    State = thing.state, CaptainState = thing.state == ArmyState.Stand ? HeroState.Free : HeroState.Out,
                });
            }
        }
    }

    public override void OnArrive(Player player, Player before) =>
        before.Get<Hangar>().Fleets.FindAll(fleet => fleet.IsGuard).ForEach(guard => Post(player, [.. guard.Captains]));

    /// <summary>Makes a guard of some captains.</summary>
    public void Post(Player player, List<long> captains)
    {
        var city = Systems.CityOf(player)!;
        var fleet = World.Module<Fleets>().SendOut(player, new() { Captains = captains, IsGuard = true });
        World.Module<Marches>().ComeHome(player, Marches.ThingOf(player, fleet, city));
    }

    /// <summary>Captains who go with another fleet leave their guard, and a guard without captains leaves the map.</summary>
    internal void Release(Player player, List<long> captains)
    {
        foreach (var guard in player.Get<Hangar>().Fleets.FindAll(fleet => fleet.IsGuard && fleet.Captains.Exists(captains.Contains)))
        {
            var thing = Systems.FindOwn(player, guard.Id, MapItemSort.StandArmy)!;
            guard.Captains.RemoveAll(captains.Contains);
            if (guard.Captains.Count > 0)
            {
                Systems.Put(thing);
            }
            else
            {
                Systems.Remove(thing);
                Fleets.Disband(player, guard);
            }
        }
    }

    /// <summary>The map shows the hulls and the power of a guard at its post.</summary>
    internal void Show(Player player) => AtTheirPosts(player).ForEach(Systems.Put);

    /// <summary>The posts move with the city.</summary>
    internal void Follow(Player player) => AtTheirPosts(player).ForEach(guard => World.Module<Marches>().ComeHome(player, guard));

    internal static Vector2 PostOf(proto_map_info city, int number) => new(city.x + (number % 2 == 0 ? 260 : -260), city.y - 150);

    private List<proto_map_info> AtTheirPosts(Player player) =>
    [
        .. player.Get<Hangar>().Fleets.Where(fleet => fleet is { IsGuard: true, CaptainState: HeroState.Free })
            .Select(guard => Systems.FindOwn(player, guard.Id, MapItemSort.StandArmy)).OfType<proto_map_info>(),
    ];
}
