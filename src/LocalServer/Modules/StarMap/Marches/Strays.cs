using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Frees fleets and cities that wait for something which a save has lost: a battle, a rally, a timer, or the map itself. In a sound
/// world it finds nothing to do.
/// </summary>
public sealed class Strays : Module
{
    /// <summary>After all that resumes what is under way.</summary>
    public override ModuleOrder Order => ModuleOrder.Last;

    private StarSystems Systems => World.Module<StarSystems>();

    private Marches Marches => World.Module<Marches>();

    /// <summary>The commanders' turn comes with their upkeep, which the start of the game does not wait for.</summary>
    public override void Start()
    {
        foreach (var thing in Systems.Things.Where(thing => IsLost(thing.BattleId)).ToList())
        {
            thing.BattleId = 0;
            if (MapItemSort.IsFleet(thing.Sort) && World.Find(thing.OwnerId) is { } owner)
            {
                Marches.Return(owner, thing);
            }
            else if (MapItemSort.IsFleet(thing.Sort))
            {
                Systems.Remove(thing, "its battle is lost");
            }
        }

        foreach (var player in World.Players)
        {
            BringHome(player);
            World.Module<Guards>().Muster(player);
        }
    }

    internal void BringHome(Player player)
    {
        if (IsLost(player.Info.battle_id))
        {
            player.Info.battle_id = 0;
        }

        foreach (var fleet in player.Get<Hangar>().Fleets.ToList())
        {
            var place = World.Module<FleetFinder>().WhereIs(player, fleet);
            if (place.IsLost)
            {
                Fleets.Disband(player, fleet);
            }
            else if (place is { Thing: { } thing, Work: null } && WaitsInVain(player, fleet, thing))
            {
                Marches.Return(player, thing);
            }
        }
    }

    private bool IsLost(long battle) => battle > 0 && World.Module<Battles>().Find(battle) is null;

    /// <summary>A player may station a fleet, but a commander never comes back for one.</summary>
    private bool WaitsInVain(Player player, Fleet fleet, MapThing thing) =>
        fleet.Journey.RallyId > 0 || fleet.State == ArmyState.Support
        ? World.Module<Rallies>().Find(fleet.Journey.RallyId) is null
        : player.IsCommander && fleet.State == ArmyState.Stand && thing.BattleId == 0;
}
