using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// What battles leave of the towers, and of the command centre as the station. They mend by themselves at an even pace, so the end of the
/// repair tells the damage too.
/// </summary>
public sealed class CityRepairs : Module
{
    private const int SecondsForRuin = Calendar.Hour;

    /// <summary>What is left of a full hull. Even a ruin takes one more shot.</summary>
    internal static int HullLeft(int full, int repairEnds, int now) =>
        Math.Max(Math.Min(1, full), (int)(full * (1 - (Math.Max(0, repairEnds - now) / (double)SecondsForRuin))));

    internal static BuildingState StationOf(Player owner) => owner.Get<CityState>().Of(BuildId.Core);

    /// <summary>Battles that the owner's fleets fight elsewhere do not count.</summary>
    internal static bool IsUnderFire(Player owner) => owner.World.Module<StarSystems>().CityOf(owner) is { BattleId: > 0 };

    public recv_fast_repair_build Handle(Player player, send_fast_repair_build request)
    {
        var building = player.Get<CityState>().Buildings.Find(building => building.Id == request.id) ?? throw new Refusal(Say.TargetGone);
        var damaged = building.Towers.Find(tower => tower.Place == request.build_posi_id) ?? (Structure)building;
        if (item_config.Find(request.item_id) is not { Item_Sort_Id: ItemSort.BuildRepair, Num: > 0 } item || request.item_num < 1)
        {
            throw new Refusal(Say.WrongInput);
        }

        if (damaged.RepairEnds <= Clock.Now || IsUnderFire(player))
        {
            throw new Refusal(IsUnderFire(player) ? Say.NotDuringBattle : Say.TargetGone);
        }

        // No more are used up than the repair needs.
        var count = Math.Min(request.item_num, (damaged.RepairEnds - Clock.Now + item.Num - 1) / item.Num);
        player.LogType = Reason.Silent;
        player.Pay(GoodsSort.Item, item.Id, count);
        damaged.RepairEnds -= count * item.Num;
        World.Module<Buildings>().Tell(player, building);
        return new() { id = request.id, build_posi_id = request.build_posi_id };
    }

    /// <summary>Takes over the hulls that a battle has left of the city.</summary>
    internal void Book(Player owner, FleetOutcome city)
    {
        var buildings = owner.Get<CityState>().Buildings;
        foreach (var left in city.Ships)
        {
            Structure? damaged = left.Ship.IsMain ? StationOf(owner) : buildings.SelectMany(kind => kind.Towers).FirstOrDefault(tower =>
                FightFleets.Tower(left.Ship.Stats, tower.Place) is var there && (there.X, there.Y) == (left.Ship.X, left.Ship.Y));
            damaged?.RepairEnds = Clock.Now + (int)(SecondsForRuin * (1 - ((double)left.Hull / left.Ship.Stats.Hull)));
        }

        foreach (var building in buildings.Where(building => building == StationOf(owner) || building.Towers.Count > 0))
        {
            World.Module<Buildings>().Tell(owner, building);
        }
    }
}
