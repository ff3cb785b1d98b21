using System.Numerics;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Beside a player's city waits a fleet, ready to be dragged onto a target: the strongest ships at home. At this post their captains are
/// free, and their ships can go into the repair dock.
/// </summary>
public sealed class Guards : Module
{
    private StarSystems Systems => World.Module<StarSystems>();

    private Marches Marches => World.Module<Marches>();

    /// <summary>Until version 3 only the map knew that a guard stands at its post.</summary>
    public override void Upgrade(int version)
    {
        foreach (var fleet in World.Players.SelectMany(player => player.Get<Hangar>().Fleets).Where(fleet => fleet.IsAtPost))
        {
            fleet.State = ArmyState.Stand;
        }
    }

    /// <summary>The fleets of older saves had no real ships: each gets what a newcomer has.</summary>
    public override void Start()
    {
        var things = Systems.Things.Concat(Systems.FleetActions.Select(action => action.Fleet));
        foreach (var thing in things.Where(thing => MapItemSort.IsFleet(thing.Sort) && thing.Fleet is null))
        {
            if (World.Find(thing.OwnerId) is { IsCommander: false } player && player.Get<Hangar>() is var hangar)
            {
                var isHome = thing.Way is null && Systems.Things.Contains(thing);
                hangar.Fleets.Add(thing.Fleet = new()
                {
                    Id = thing.Id, Number = hangar.Fleets.Count + 1, Captains = FirstFleet.Give(hangar, World.Random), IsGuard = true,
                    State = isHome ? ArmyState.Stand : thing.Way is { TargetId: > 0 } ? ArmyState.Move : ArmyState.Back,
                    CaptainState = isHome ? HeroState.Free : HeroState.Out,
                });
            }
        }
    }

    public override void OnArrive(Player player, Player before) => Muster(player);

    /// <summary>
    /// Brings the guard in line with who is at home now, and shows its hulls and power on the map. Call it after whatever lets captains
    /// leave, come home or change ships, and when the city has moved.
    /// </summary>
    internal void Muster(Player player)
    {
        if (player.IsCommander || Systems.CityOf(player) is not { } city)
        {
            return;
        }

        var hangar = player.Get<Hangar>();
        var fleets = hangar.Fleets;
        var guards = fleets.FindAll(fleet => fleet is { IsGuard: true, CaptainState: HeroState.Free });
        bool IsHome(Captain captain) => fleets.TrueForAll(fleet => guards.Contains(fleet) || !fleet.Captains.Contains(captain.Id));

        // A guard with a single ship in the dock can't leave. If all are damaged, it shows them.
        var crew = Fleets.Strongest(player, captain => IsHome(captain) && hangar.IsReady(captain)).Captains;
        if (crew.Count == 0)
        {
            crew = Fleets.Strongest(player, IsHome).Captains;
        }

        // While the guard was out, another may have taken its post.
        foreach (var spare in guards.Skip(crew.Count > 0 ? 1 : 0))
        {
            fleets.Remove(spare);
            if (ThingOf(spare) is { } left)
            {
                Systems.Remove(left, "its captains are in another fleet, or have no ships");
            }
        }

        if (crew.Count == 0)
        {
            return;
        }

        var guard = guards.FirstOrDefault() ?? World.Module<Fleets>().Add(player, new() { IsGuard = true });
        TakeIn(guard, crew);
        if (ThingOf(guard) is { Fleet.IsAtPost: true, Way: null } thing && thing.Area == city.Area
            && PostOf(city, guard.Number) == new Vector2(thing.X, thing.Y))
        {
            Systems.Put(thing);
        }
        else
        {
            Marches.TakePost(player, ThingOf(guard) ?? Marches.ThingOf(player, guard, city));
        }

        MapThing? ThingOf(Fleet fleet) => World.Module<FleetFinder>().OnMap(player, fleet.Id);
    }

    internal static Vector2 PostOf(MapThing city, int number) => new Vector2(city.X, city.Y) + PostBeside(number);

    /// <summary>Where a guard's post is, seen from the city.</summary>
    internal static Vector2 PostBeside(int number) => new(number % 2 == 0 ? 260 : -260, -150);

    /// <summary>Captains who stay keep their places in the formation, and newcomers take those that have become free.</summary>
    private static void TakeIn(Fleet guard, List<long> crew)
    {
        var newcomers = new Queue<long>(crew.Except(guard.Captains));
        for (var place = 0; place < guard.Captains.Count; place++)
        {
            if (!crew.Contains(guard.Captains[place]) && newcomers.TryDequeue(out var newcomer))
            {
                guard.Captains[place] = newcomer;
            }
        }

        guard.Captains = [.. guard.Captains.Where(crew.Contains), .. newcomers];
    }
}
