/*
 * Shows the repair and defence windows, mostly by causing the damage on the server first and then
 * opening the window from the overlay or the city. Automatic continues from Ships and relies on
 * the repair booked there.
 */
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;

namespace Voidrim.Shots;

internal sealed class RepairTour : Tour
{
    public void Ships()
    {
        Enter();
        OnServer((world, player) =>
        {
            // Ranks ships by the last digit of their rig id, so 5076 counts as 6 and beats 4011
            // with 1.
            var best = player.Get<Hangar>().Ships.MaxBy(ship => ship.RigId % 10)!;
            best.Damage = 0.7f;
            world.Module<RepairDock>().Handle(player, new send_repair_rig { user_rig_id = best.Id });
        });
        FromOverlay("repairTipBt");
    }

    public void Automatic()
    {
        Ships();
        Click("Main/RepairWin/repairBt");
    }

    public void Empty()
    {
        EnterAsNewcomer();
        Open<RepairWin>();
    }

    public void Building()
    {
        Enter();
        OnServer((world, player) => world.Module<CityRepairs>().Book(player, Ruin(FightFleets.CityOf(player))));
        FromCity("coreBox/hpBarImg/speedUpBt");
    }

    public void Defenders() => FromBuilding("defensiveFieldBox", "armyBt");

    public void FewDefenders()
    {
        EnterAsNewcomer();
        Open<DefensSettingWin>();
    }

    /// <summary>
    /// Builds a changed copy with each hull at a quarter, 1000 becoming 250; the fleet passed in
    /// keeps its values.
    /// </summary>
    private static FleetOutcome Ruin(FightFleet city) =>
        new(city with { Ships = [.. city.Ships.Select(ship => ship with { Hull = ship.Hull / 4 })] });
}
