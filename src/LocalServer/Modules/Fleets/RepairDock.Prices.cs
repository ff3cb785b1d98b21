using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What repairs cost, and ending them early.</summary>
public sealed partial class RepairDock
{
    /// <summary>The kits that it takes to have a ship whole at once; none while that is free.</summary>
    internal int KitsToFinish(Player player, Ship ship) => KitsFor(player, [ship]).Kits;

    /// <summary>Nobody is stranded: who has nothing but wrecks gets one repaired for whatever metal is left.</summary>
    private static int MetalFor(Player player, Ship ship)
    {
        var hangar = player.Get<Hangar>();
        var isStranded = !hangar.Captains.Select(hangar.ShipOf).Any(other => other is { IsWreck: false } or { RepairEnds: > 0 });
        return isStranded ? Math.Min(ship.RepairMetal, player.Info.metal) : ship.RepairMetal;
    }

    private int SecondsLeft(Player player, Ship ship) =>
        ship.RepairEnds > 0 ? ship.RepairEnds - Clock.Now : ship.RepairSeconds(Effects.Of(player));

    /// <summary>
    /// The day's quick repairs go to the longest repairs. The very second in which the free minutes begin is free already: a client's clock
    /// may be as much ahead.
    /// </summary>
    private (int QuickRepairs, int Kits) KitsFor(Player player, List<Ship> ships)
    {
        var times = ships.Select(ship => SecondsLeft(player, ship)).Where(seconds => seconds > FreeSeconds).OrderDescending().ToList();
        var quick = Math.Min(times.Count, QuickRepairsPerDay - player.Get<QuickRepairs>().Used);
        return (quick, times.Skip(quick).Sum(Ship.KitsFor));
    }

    private int Finish(Player player, List<Ship> ships, bool isMoney)
    {
        var (quick, kits) = KitsFor(player, ships);
        if (player.PayItemsOrCrystals(GoodsIdEum.Repair, kits, isMoney) is > 0 and var crystals)
        {
            return crystals;
        }

        player.PayResources(0, ships.Where(ship => ship.RepairEnds == 0).Sum(ship => MetalFor(player, ship)), 0);
        player.Get<QuickRepairs>().Used += quick;
        ships.ForEach(ship => ship.Repair());
        player.Did(TaskSort.RepairShip, 0, ships.Count);
        Update(player);
        return 0;
    }
}
