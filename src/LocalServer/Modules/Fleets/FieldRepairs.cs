/*
 * Takes payment in metal and kits for one damaged ship of a standing fleet, repairs it at once and
 * pushes the fleet's new records. Both checks come before the payments, and both prices are read
 * while the ship is still damaged.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>A ship of a fleet that stands on the map is made whole on the spot, for its metal and for kits.</summary>
public sealed class FieldRepairs : Module
{
    public recv_team_repair Handle(Player player, send_team_repair request)
    {
        if (World.Module<FleetFinder>().OnMap(player, request.team_id) is not { Sort: MapItemSort.StandArmy } thing
            || player.Get<Hangar>().FindFleet(thing.Id) is not { } fleet
            || Fleets.LineUp(player, fleet, withWrecks: true)
            .Find(one => one.Ship.Id == request.user_rig_id) is not { Ship: { Damage: > 0 } ship })
        {
            throw new Refusal(Say.TargetGone);
        }

        // The player's own battle blocks the repair only while the fleet's captain state is Free.
        // A ship in the dock is refused with that reason even if a battle also applies.
        if (thing.BattleId > 0 || (player.Info.battle_id > 0 && fleet.CaptainState == HeroState.Free) || ship.RepairEnds > 0)
        {
            throw new Refusal(ship.RepairEnds > 0 ? Say.ShipInDock : Say.NotDuringBattle);
        }

        player.PayResources(0, ship.RepairMetal, 0);
        player.Pay(GoodsSort.Item, GoodsIdEum.Repair, Ship.KitsFor(ship.RepairSeconds(Effects.Of(player))));
        ship.Repair();
        player.Did(TaskSort.RepairShip);
        World.Module<StarSystems>().Put(thing);
        World.Module<RepairDock>().Update(player);
        player.Push(new recv_ref_team_rig_info { hero_list = new FleetRecords(player).ShipsOf(fleet) });
        return new();
    }
}
