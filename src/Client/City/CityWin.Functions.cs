using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The bar of functions that opens around a building.</summary>
public sealed partial class CityWin
{
    /// <summary>What a kind of building offers besides its own level.</summary>
    /// <param name="Window">What the button opens; empty for what is no mere window.</param>
    /// <param name="FunId">The feature that must be open; 0 for none.</param>
    private sealed record Function(string Button, string Window, int Sort = 0, int FunId = 0);

    private static readonly Function[] Functions =
    [
        new("overviewBt", "", BuildSort.Core),
        new("interiorBt", WinName.InteriorWin, BuildSort.Core, Tables.FunId.isOpenInterior),
        new("buyResBt", WinName.BuyResWin, BuildSort.Core, Tables.FunId.isOpenBuyRes),
        new("storyBt", WinName.StoryWin, BuildSort.Story),
        new("scienceBt", WinName.ScienceCivilizedWin, BuildSort.Science),
        new("battleScienceBt", WinName.BattleScienceWin, BuildSort.Science, Tables.FunId.isOpenBattleScience),
        new("makeShipBt", WinName.RigFactoryWin, BuildSort.RigFactroy),
        new("coreBt", WinName.CoreDeviceWin, BuildSort.RigFactroy),
        new("employBt", WinName.EmployHeroWin, BuildSort.Employ),
        new("challengeBt", WinName.ChallengeWin, BuildSort.Employ, Tables.FunId.isOpenChallenge),
        new("strengthenBt", WinName.StrengthenWin, BuildSort.Dock),
        new("tradingBt", WinName.TradingWin, BuildSort.Trading),
        new("armyBt", WinName.DefensSettingWin, BuildSort.CityDef),
        new("towerBt", WinName.SpaceTowerUpgradeWin, BuildSort.CityDef),
        new("moduleBt", WinName.ModuleWin, BuildSort.CityDef, Tables.FunId.isOpenModule),

        // Those of the merchant's ship belong to no building.
        new("specialShopBt", WinName.SpecialShopWin),
        new("autoShopBt", WinName.AutoShopWin),
        new("etherBoxBt", WinName.EtherGiftWin),
    ];

    /// <summary>The gates to other scenes; a locked one says what it needs.</summary>
    private static readonly Function[] Gates =
    [
        new("wormholeBattleBt", WinName.WormholeBattleWin),
        new("marchBt", WinName.MarchWin, FunId: Tables.FunId.isOpenMarch),
        new("raidBt", WinName.RaidWin, FunId: Tables.FunId.isOpenRaid),
        new("arenaBt", WinName.ArenaWin, FunId: Tables.FunId.isOpenArena),
    ];

    /// <summary>The bar's buttons in their order.</summary>
    private List<FunctionButton> buildButtonVos = null!;

    /// <summary>What the player is on the way to the city for.</summary>
    private Action? awaited;

    /// <summary>What stands before the shade, and its own place among the buildings.</summary>
    private Node? lit;
    private int litOrder;

    /// <summary>The building around which the bar is open.</summary>
    public Build? nowBuild { get; private set; }

    /// <summary>The bar is open, around a building or the merchant's ship.</summary>
    public bool IsOffering => buildButtonList.IsShown;

    /// <summary>The open bar's buttons would cover this name.</summary>
    internal bool IsUnderBar(SKRect name) =>
        IsOffering && buildButtonVos.Exists(button => button.IsShown && button.Node.BoxOnScreen().IntersectsWith(name));

    /// <summary>Opens the bar around a building, or closes it if it is open there.</summary>
    /// <param name="go">The building's picture.</param>
    public void openBuildButtonGroup(Node go)
    {
        if (!Node.IsShown || go.GetAbove<Build>() is not { } build)
        {
            return;
        }

        Common.autoOpenBuildId = 0;
        var isOpenHere = build == nowBuild;
        hideBuildButtonList();
        if (isOpenHere)
        {
            return;
        }

        view.Center(build.Node.Position);
        nowBuild = Common.nowBuild = build;
        ShowFunctions(build);
        PointAtButton(build);
        OpenBar(build.Node);
    }

    /// <summary>The bar of the merchant's ship, which lies at the edge: there the bar would not fit on every screen.</summary>
    public void openBuildButtonGroup2(Node go)
    {
        Common.autoOpenBuildId = 0;
        nowBuild = null;
        view.Center(go.Position);
        IncClass.setFalseAllTip();
        Offer(button => button is "specialShopBt" or "autoShopBt"
            || (button == "etherBoxBt" && IncClass.isOpen(FunId.isOpenRaidTeam)));
        FunctionButton.LayOut(buildButtonVos, steepness: 0.6f, top: 150);
        OpenBar(go);
    }

    public void openFortressWin(Node go)
    {
        var tower = go.GetAbove<Build>()!;
        if (tower.dataVo is not null)
        {
            openBuildButtonGroup(go);
            return;
        }

        hideBuildButtonList();
        view.Center(tower.Node.Position);
        Common.nowBuild = tower;
        Main.Open<SpaceTowerChooseWin>();
    }

    /// <summary>Closes the bar of functions; the city shows all its buildings again.</summary>
    public void hideBuildButtonList()
    {
        view.Return();
        nowBuild = null;
        buildButtonList.Active = false;
        Light(null);
        FadeNames();
    }

    /// <summary>Brings a building into view and offers what can be done with it. From elsewhere nobody is led to it.</summary>
    public void showBuilding(int buildId)
    {
        if (!IsShown)
        {
            return;
        }

        hideBuildButtonList();
        if (Find(buildId) is not { } build)
        {
            return;
        }

        if (build.lv >= 1)
        {
            openBuildButtonGroup(build.buildBt.Node);
        }
        else
        {
            view.Center(build.Node.Position);
            build.PointAt();
            Common.isTipBuildUpButton = false;
        }
    }

    /// <summary>Brings a place for a tower into view and points at it.</summary>
    public void showTowerPlace(int position)
    {
        hideBuildButtonList();
        if (towers.Find(tower => tower.position == position) is { } tower)
        {
            view.Center(tower.Node.Position);
            tower.PointAt();
        }
    }

    /// <summary>Points at something to collect.</summary>
    internal void LeadToHarvest() => OnceShown(() =>
    {
        if (buildings.Where(build => build.Bubble is { IsShown: true }).MaxBy(build => build.HasRoom) is { } ready)
        {
            view.Center(ready.Node.Position);
            IncClass.buttonTip(ready.Bubble!);
        }
        else
        {
            IncClass.tipTextWin(Say.NothingToCollectYet);
        }
    });

    /// <summary>Leads to something in the city. From elsewhere the lead waits for the city and its buildings.</summary>
    internal void OnceShown(Action lead)
    {
        if (IsShown)
        {
            lead();
        }
        else
        {
            awaited = lead;
            SysWin.Instance?.goCity(null);
        }
    }

    private void BindFunctions()
    {
        buildButtonVos = [.. buildButtonGrid.Children.Select(child => child.Get<FunctionButton>()!)];
        foreach (var button in buildButtonVos)
        {
            button.Click = button.Node.Name switch
            {
                "quickBuildBt" => _ => sendGetQuickBuildMoney(),
                "cancelBuildBt" => _ => cancelBuild(),
                "destroyBt" => _ => destroyBuild(),
                _ => openWin,
            };
        }

        wormholeBattleBt.Click = openWin;
        specialShopBt.Click = openBuildButtonGroup2;
    }

    /// <summary>Offers what can be done with a building as it is now.</summary>
    private void ShowFunctions(Build build)
    {
        var (isTower, isAtWork) = (build.IsTowerPlace, build.nowTime >= 1);
        var isAtTop = build is { needGameMoney: 0, needTime: 0 };
        Offer(button => button switch
        {
            "operationBt" => true,
            "lvUpBt" => !isAtWork && !isAtTop,
            "quickBuildBt" => isAtWork,
            "cancelBuildBt" => isAtWork && !isTower,
            "destroyBt" => isTower && !isAtWork,
            _ => Array.Exists(Functions, function => function.Button == button && function.Sort == build.buildSortId
                && function.Sort > 0 && (function.FunId == 0 || IncClass.isOpen(function.FunId))),
        });
        FunctionButton.LayOut(buildButtonVos, steepness: 0.35f, top: 100);
    }

    private void Offer(Predicate<string> isOffered) => buildButtonVos.ForEach(button =>
    {
        // All buildings share the bar: a frame that was meant for one must not point at another's button.
        button.Node.Find(nameof(ClickFrame))?.DestroyNow();
        button.Node.Active = isOffered(button.Node.Name);
    });

    private void OpenBar(Node around)
    {
        const double Seconds = 0.2;
        buildButtonList.Active = true;
        buildButtonList.Position = around.Position;
        Light(around);
        FadeNames();
        buildButtonGrid.Alpha = 0;
        buildButtonGrid.Scale = new Vector2(0.8f);
        buildButtonGrid.FadeTo(1, Seconds, Ease.QuadOut);
        buildButtonGrid.ScaleTo(1, Seconds, Ease.BackOut);
    }

    /// <summary>Leaves the rest of the city in the shade, so that one sees what the bar belongs to.</summary>
    private void Light(Node? chosen)
    {
        lit?.Order = litOrder;
        lit = chosen;
        shade.Active = chosen is not null;
        if (chosen is not null)
        {
            litOrder = chosen.Order;
            chosen.Order = shade.Order;
        }
    }

    /// <summary>The guide, or a window that lacked something, has sent the player to one of the buttons.</summary>
    private void PointAtButton(Build build)
    {
        var wanted = build.buildSortId switch
        {
            BuildSort.Science when Common.isTipScienceButton => "scienceBt",
            BuildSort.RigFactroy when Common.isTipRigFactoryButton => "makeShipBt",
            BuildSort.Employ when Common.isTipEmployButton => "employBt",
            BuildSort.Dock when Common.isTipStrengthenButton => "strengthenBt",
            BuildSort.Trading when Common.isTipTradeButton => "tradingBt",
            _ when Common.isTipBuildUpButton => "lvUpBt",
            _ => "",
        };
        IncClass.setFalseAllTip();
        if (buildButtonVos.Find(button => button.Node.Name == wanted) is { Node.Active: true } button)
        {
            IncClass.buttonTip(button.Node);
        }
    }
}
