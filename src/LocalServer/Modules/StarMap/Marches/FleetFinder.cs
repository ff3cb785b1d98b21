using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>A module that has fleets off the map, in a room or a battle of its own.</summary>
public interface IFleetHost
{
    bool HasFleet(Player player, Fleet fleet);
}

/// <summary>Where a fleet is, and what for. Its <see cref="Fleet.Journey"/> tells the rest.</summary>
/// <param name="Thing">What stands for it on the map. It cannot be seen while the fleet is at work.</param>
/// <param name="Work">What it does at its target.</param>
/// <param name="Host">Who has it off the map.</param>
public sealed record Whereabouts(MapThing? Thing = null, FleetAction? Work = null, IFleetHost? Host = null)
{
    /// <summary>Nothing will ever bring it home.</summary>
    public bool IsLost => Thing is null && Host is null;
}

/// <summary>Answers where a player's fleet is, for all who give it orders, list it or miss it.</summary>
public sealed class FleetFinder : Module
{
    public Whereabouts WhereIs(Player player, Fleet fleet) =>
        World.Module<FleetActions>().Find(fleet.Id) is { } work ? new(work.Fleet, work)
        : OnMap(player, fleet.Id) is { } thing ? new(thing)
        : new(Host: World.Modules.OfType<IFleetHost>().FirstOrDefault(host => host.HasFleet(player, fleet)));

    /// <summary>A player's fleet that can be seen on the map, where it flies, stands or fights; null for any other.</summary>
    public MapThing? OnMap(Player player, long id) =>
        World.Module<StarSystems>().Things.FirstOrDefault(thing => thing.OwnerId == player.Id && thing.Is(id, MapItemSort.StandArmy));
}
