using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Six ways to grow stronger, offered after a battle that was not won.</summary>
public sealed class StrongerWin : BaseUI
{
    private const sbyte LeadToBuilding = 2;

    /// <summary>In the order of the buttons.</summary>
    private static readonly string[] Ways =
        [WinName.StrengthenWin, WinName.HeroWin, WinName.BoxWin, WinName.BattleScienceWin, WinName.FormationWin, WinName.CoreDeviceWin];

    [Child("AnchorCenter/gotoBt{1..6}")] private readonly Button[] gotoBts = null!;

    /// <summary>Leads on to where the player came from, unless he follows one of the ways.</summary>
    public Action? WayBack { get; set; }

    public override void clickCloseWin(Node go)
    {
        base.clickCloseWin(go);
        WayBack?.Invoke();
    }

    public override void closeWin()
    {
        base.closeWin();
        Common.battleType = 0;
        Main.Instance.ResumeInterrupted();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Common.isTipStronger = false;
        foreach (var (button, window) in gotoBts.Zip(Ways))
        {
            button.Click = _ => openWin(window);
        }
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (map_area_config.GetObj(Common.userVo.my_area_id).Area_Sort == AreaSort.NewGuide)
        {
            IncClass.buttonTip(gotoBts[0].Node);
        }

        IncClass.closeAllWin();
    }

    private static bool MayOpenScience() =>
        IncClass.checkBuildIsUnlock(BuildId.Science) && IncClass.tipUnlockFun(FunId.isOpenBattleScience, LeadToBuilding);

    /// <summary>What the science may lack is shown in the city, so the player goes there first.</summary>
    private void LeadToScience(CityWin city)
    {
        // Left open, this window would hide the city.
        closeWin();
        city.OnceShown(() =>
        {
            if (MayOpenScience())
            {
                Main.Open<BattleScienceWin>();
            }
        });
    }

    private void openWin(string window)
    {
        if (window == WinName.BattleScienceWin && CityWin.Instance is { IsShown: false } city)
        {
            LeadToScience(city);
            return;
        }

        var mayOpen = window switch
        {
            WinName.BattleScienceWin => MayOpenScience(),
            WinName.FormationWin => IncClass.tipUnlockFun(FunId.isOpenForamtion),
            _ => true,
        };
        if (!mayOpen)
        {
            return;
        }

        Main.Instance.OpenWindow(window);
        if (Windows.IsOpen(window))
        {
            closeWin();
        }
    }
}
