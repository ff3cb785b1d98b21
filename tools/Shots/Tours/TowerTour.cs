/*
 * Brings up the tower places in the city and the windows for upgrading towers and fitting modules.
 * Touch selects a place on the ground by its number, while the window methods use Open, some after
 * filling the player's buildings on the server. Several methods continue from another's end state,
 * as Replace does from Module and Module from Modules.
 */
using Voidrim.Client;
using Voidrim.LocalServer;

namespace Voidrim.Shots;

/// <summary>Space towers and city modules.</summary>
internal sealed class TowerTour : Tour
{
    private const string Ground = "Main/CityWin/buildPanel/movePanel";
    private const string Kinds = "Main/SpaceTowerUpgradeWin/AnchorCenter";
    private const string Sockets = "Main/ModuleWin/AnchorCenter";

    public void Choose() => Touch(place: 6);

    public void Info()
    {
        Touch(place: 1);
        Click($"{Ground}/buildButtonList/buildButtonGrid/operationBt");
    }

    public void Upgrade()
    {
        EnterCity();
        OnServer((world, player) => world.Module<Buildings>().Fill(player, 10, defences: 6));
        // The buildings changed on the server, so the city window already on show has to refresh
        // before the next window opens over it.
        Show(CityWin.Instance!.refreshData);
        Open<SpaceTowerUpgradeWin>();
    }

    public void Upgrading()
    {
        Upgrade();
        Click($"{Kinds}/upgradeBox/upgradeBt");
        Driver.Run(20);
    }

    public void Capped()
    {
        EnterCity();
        Open<SpaceTowerUpgradeWin>();
    }

    public void Empty() => Open<SpaceTowerUpgradeWin>();

    public void Ranges()
    {
        Capped();
        // The upgrade window is closed after the switch so that it does not cover the ranges on
        // the ground.
        Click($"{Kinds}/rangeSwitchBt", "Main/SpaceTowerUpgradeWin/closeBt");
        Show(() => CityWin.Instance!.showTowerPlace(1));
    }

    public void Modules()
    {
        EnterCity();
        OnServer((world, player) => world.Module<Buildings>().Fill(player, 10, defences: 6));
        Show(CityWin.Instance!.refreshData);
        // Set before the window opens, so that its help does not come up over it.
        Driver.Stage.Preferences.Set(PrefsName.HelpWin_ + WinName.ModuleWin, 1);
        Open<ModuleWin>();
    }

    public void Module()
    {
        Modules();
        Click($"{Sockets}/position71");
    }

    public void Replace()
    {
        Module();
        Click($"{Sockets}/upgradeBox/changeBt");
    }

    public void Fit()
    {
        Modules();
        Click($"{Sockets}/position75");
    }

    private void EnterCity() => Enter(WinName.City);

    private void Touch(int place)
    {
        EnterCity();
        // The place has to be brought into view before its node's position is read for the click.
        // Place 6, for example, is the node fortress6.
        Show(() => CityWin.Instance!.showTowerPlace(place));
        Driver.ClickAt(Driver.Get($"{Ground}/fortress{place}").WorldPosition);
        Driver.Run(1);
    }
}
