/*
 * Shows the city, the boxes over its buildings and the windows for building and upgrading. Most
 * scenes extend a simpler one: Upgrade opens the core's window, and AtWork, SpeedUp and Buildings
 * press on from there. Server state such as levels is set before the window that depends on it is
 * opened.
 */
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class CityTour : Tour
{
    public void View() => Enter(WinName.City);

    /// <summary>Several places wait for their first building.</summary>
    public void Sites()
    {
        EnterAsNewcomer();
        // Empties each place but the core before the city is entered, so the view opens with the
        // sites already bare.
        OnServer((_, player) => player.Get<CityState>().Buildings.Where(place => place.Id != BuildId.Core).ToList()
            .ForEach(place => place.Level = 0));
        Enter(WinName.City);
    }

    public void Core() => Choose(BuildId.Core);

    public void Dock() => Choose(BuildId.RigFactroy);

    public void Science() => Choose(BuildId.Science);

    public void Defence() => Choose(BuildId.CityDef);

    public void Building() => FromBuilding("coreBox", "operationBt");

    public void Upgrade() => FromBuilding("coreBox", "lvUpBt");

    public void AtLimitOfAge()
    {
        Enter();
        // Raises the buildings to the highest level of the player's present age, so the upgrade
        // window opens at that limit.
        OnServer((world, player) => world.Module<Buildings>().Fill(player, player.Info.civilization_max_build_lv));
        Upgrade();
    }

    public void AtWork()
    {
        Upgrade();
        Click("Main/BuildInfoWin/lvUpBox/buildLvUpBt");
        Driver.Run(1);
    }

    public void SpeedUp()
    {
        Upgrade();
        // The second button speeds up running work, so the first click must have started the
        // upgrade.
        Click("Main/BuildInfoWin/lvUpBox/buildLvUpBt", $"{Ground}/coreBox/lvUpBox/buildQuickUpBt");
    }

    public void Buildings()
    {
        Enter();
        OnServer((world, player) => world.Module<Buildings>().Fill(player, 10, defences: 6));
        Upgrade();
        Click("Main/BuildInfoWin/lvUpBox/buildLvUpBt");
        // Set only after the core's upgrade has begun, so the tower chosen next is asked for while
        // the single line is taken.
        OnServer((_, player) => player.Info.now_build_line = 1);
        FromCity("fortress6");
        Click(Control(WinName.SpaceTowerChooseWin, "chooseBt"));
    }

    public void NothingBuilt()
    {
        View();
        Open<BuildListWin>();
    }

    public void Supplies() => FromBuilding("coreBox", "buyResBt");

    /// <summary>
    /// Picks the building through the city window itself, which is why the city is entered first:
    /// Instance is needed here.
    /// </summary>
    private void Choose(int building)
    {
        View();
        Show(() => CityWin.Instance!.showBuilding(building));
    }
}
