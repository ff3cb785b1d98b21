/*
 * Shows formations, ship cores and battle sciences, each group through its own helper:
 * InFormation, Core and Sciences open the window and then choose within it. States that need a
 * different player or stock are prepared before the helper runs.
 */
using Voidrim.Client;
using Voidrim.LocalServer;

namespace Voidrim.Shots;

/// <summary>Formations, cores and battle sciences.</summary>
internal sealed class TacticsTour : Tour
{
    private const string Formations = "Main/FormationWin";
    private const string Details = "Main/CoreDeviceWin/coreDevelopBox";
    private const string Tuning = $"{Details}/coreUpgradeBox/secondAttrBox";

    public void Formation() => FromOverlay("formationBt");

    public void FormationEmpty()
    {
        // The newcomer has to be in the game before Formation opens the window, or the picture
        // would show another player's formations.
        EnterAsNewcomer();
        Formation();
        Click($"{Formations}/AnchorCenter/typeBt2");
    }

    public void NoTactics()
    {
        FormationEmpty();
        Click($"{Formations}/AnchorCenter/movePanel/position1");
    }

    public void Set() => InFormation("AnchorCenter/groupBox/groupBt1");

    public void Tactic() => InFormation("AnchorCenter/movePanel/position1");

    public void Fusion() => InFormation("AnchorCenter/movePanel/position1", "viewBox/gridBox/infoBox/upgradeBt");

    public void Choice() => InFormation("AnchorCenter/movePanel/position1", "viewBox/gridBox/infoBox/changeBt");

    public void Catalogue() => InFormation("AnchorCenter/showAllBt");

    public void Cores() => FromBuilding("shipBox", "coreBt");

    public void CoreToBuild() => Core(9);

    public void CoreToRaise()
    {
        Enter();
        // The stock is filled before Core opens the window, so the core is shown with the goods
        // already there.
        OnServer((world, player) => world.Module<Buildings>().Fill(player, 13));
        Core(1);
    }

    public void CoreTuning()
    {
        Core(1);
        Click($"{Details}/reformTypeBt", $"{Tuning}/attrList/ItemCoreDeviceWinAttrList/chooseBt");
    }

    public void CoreTuned()
    {
        CoreTuning();
        Click($"{Tuning}/reformBt");
    }

    public void CoreMastery()
    {
        CoreTuning();
        Click($"{Details}/coreShowBox/reformMasterBox/masterTipsBt");
    }

    public void Science() => Sciences(102);

    public void ScienceLocked() => Sciences(104);

    public void ScienceEmpty()
    {
        EnterAsNewcomer();
        Open<BattleScienceWin>();
    }

    /// <summary>
    /// Paths are relative to the window itself and not to AnchorCenter, because viewBox lies beside
    /// it. They are pressed in the order given, so a button in viewBox comes after the position
    /// that leads to it.
    /// </summary>
    private void InFormation(params string[] paths)
    {
        Formation();
        Click([.. paths.Select(path => $"{Formations}/{path}")]);
    }

    private void Core(int id)
    {
        // Must be set before Cores opens the window, since no later click chooses the core.
        Show(() => Common.autoOpenCoreId = id, 0);
        Cores();
    }

    private void Sciences(int chosen)
    {
        FromBuilding("scienceBox", "battleScienceBt");
        // The id is part of the node name: 102 leads to science102.
        Click($"Main/BattleScienceWin/Center/scienceBox/movePanel/science{chosen}/scienceBt");
    }
}
