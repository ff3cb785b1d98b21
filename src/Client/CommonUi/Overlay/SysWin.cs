/*
 * Drives the overlay from the player's record in Common.userVo. OnCreate connects the buttons and
 * timers; OnStart fills in the values, sends the requests that are due once after the login, and
 * ends in initData, which later also brings the overlay back after a scene. refreshData copies the
 * record to the labels and bars, and ends in showSystemButton, which lays out the rows again.
 * OnFrame watches for what nobody reports: a change between city and map, and a newly opened
 * feature. Whoever changes the record must call refreshData to make the values visible.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// What stays in sight over city and map: who the player is, what he owns, what to do next, and where to go. It is made at the first
/// scene after the login and lives until the next; battles only hide it.
/// </summary>
public sealed partial class SysWin : WindowBase, IServerWindow, IRefreshable, IResumable
{
    /// <summary>
    /// Crystals writes 9,999,999 in full and goes over to the short form at 10,000,000.
    /// </summary>
    private const int TenMillion = 10_000_000;

    [Child("AnchorTopLeft/playerBox/userNameLab")] private readonly Label userNameLab = null!;
    [Child("AnchorTopLeft/playerBox/userLvLab")] private readonly Label userLvLab = null!;
    [Child("AnchorTopLeft/playerBox/userImg")] private readonly Sprite userImg = null!;
    [Child("AnchorTopLeft/playerBox/vipBt")] private readonly Button vipBt = null!;
    [Child("AnchorTopLeft/playerBox/allBattlePoint")] private readonly Label allBattlePoint = null!;
    [Child("AnchorTopLeft/playerBox/useExpBarImg")] private readonly ProgressBar useExpBarImg = null!;
    [Child("AnchorTopLeft/payActiveList")] private readonly Grid payActiveList = null!;
    [Child("AnchorTopLeft/payActiveList/shopBt")] private readonly Node shopBt = null!;
    [Child("AnchorTopLeft/payActiveList/firstPayBt")] private readonly Node firstPayBt = null!;
    [Child("AnchorBottomRight/functionBox/functionList/myManorBt")] private readonly Node myManorBt = null!;
    [Child("AnchorTopLeft/functionBox")] private readonly Grid functionBoxList = null!;
    [Child("AnchorTopLeft/functionBox/areaTipBt")] private readonly Node areaTipBt = null!;
    [Child("AnchorTopLeft/functionBox/joinLeagueBt")] private readonly Node joinLeagueBt = null!;
    [Child("AnchorTopLeft/functionBox/checkIdBt")] private readonly CheckIdButton checkIdBt = null!;
    [Child("AnchorTopLeft/gmBt")] private readonly Node gmBt = null!;
    [Child("AnchorTopRight/moneyBox/moneyNumLab")] private readonly Label moneyNumLab = null!;
    [Child("AnchorTopRight/gameMoneyBox/gameMoneyNumLab")] private readonly Label gameMoneyNumLab = null!;
    [Child("AnchorTopRight/metalNumBox/metalNumLab")] private readonly Label metalNumLab = null!;
    [Child("AnchorTopRight/metalNumBox/metalPro")] private readonly Sprite metalPro = null!;
    [Child("AnchorTopRight/metalNumBox/maxTipsImg")] private readonly Node metalMaxTip = null!;
    [Child("AnchorTopRight/particleBox/particleNumLab")] private readonly Label particleNumLab = null!;
    [Child("AnchorTopRight/particleBox/particlePro")] private readonly Sprite particlePro = null!;
    [Child("AnchorTopRight/particleBox/maxTipsImg")] private readonly Node particleMaxTip = null!;
    [Child("AnchorBottomLeft/leftFunctionList")] private readonly Grid leftFunctionList = null!;
    [Child("AnchorBottomLeft/leftFunctionList/repairTipBt")] private readonly Node repairTipBt = null!;

    /// <summary>
    /// Looked up at each use and not stored; callers must allow for null.
    /// </summary>
    public static SysWin? Instance => Windows.Find<SysWin>();

    public Shown Shows => Shown.Values | Shown.Features;

    /// <summary>Shows the overlay, after a scene has come up, with what may have changed meanwhile.</summary>
    public void initData(bool isInit)
    {
        // OnStart passes true and skips this check. Any other call does nothing while the overlay
        // is already in sight, or while the user id is 0.
        if (!isInit && (Node.IsShown || Common.userId == 0))
        {
            return;
        }

        // Has to be read before the next line clears the flag: right after a return from battle, a
        // battle_id above 0 does not count as a call to defend the city.
        var isCalled = Common.userVo.battle_id > 0 && !Common.isBackFromBattle;
        Common.isBackFromBattle = false;
        Node.Active = true;

        // The frames in which a scene loads are long, and the clock has fallen behind.
        Net.send(send_heart_beat.Id);
        Net.send(send_task_navigate_list.Id);
        Net.send(send_get_guild_eff_list.Id);
        autoOpenWin();
        if (isCalled)
        {
            // Above the window that the player is led back to.
            Main.AskToDefendCity();
        }

        areaTipBt.Active = map_area_config.GetObj(Common.userVo.my_area_id).Area_Sort == AreaSort.NewGuide;
        ShowPlayTime();
        IncClass.refreshRedPoint();
    }

    /// <summary>Shows the player's record as it is now.</summary>
    public void refreshData()
    {
        var user = Common.userVo;
        userNameLab.Text = Common.userName;
        userLvLab.Text = $"{IncClass.getUserLv()}";
        userImg.PictureName = user.user_pic;
        vipBt.PictureName = IncClass.getVipIcon(user.vip_lv);
        allBattlePoint.CountTo(user.fire_power, write: Whole);
        useExpBarImg.Value = Share(user.exp, user.exp_max);

        moneyNumLab.CountTo(user.money, write: Crystals);
        gameMoneyNumLab.CountTo(user.game_money, write: Short);
        metalNumLab.CountTo(user.metal, write: Short);
        particleNumLab.CountTo(user.particle, write: Short);
        metalPro.Fill = Share(user.metal, user.metal_max);
        metalMaxTip.Active = user.metal >= user.metal_max;
        particlePro.Fill = Share(user.particle, user.particle_max);
        particleMaxTip.Active = user.particle >= user.particle_max;

        // Needs all three: no guild yet, the feature open, and the task present but unfinished. A
        // list without the task hides the button too.
        joinLeagueBt.Active = user.short_guild_info.guild_id == 0 && IncClass.isOpen(FunId.isOpenLeague)
            && user.special_task_list.Exists(task => task is { task_id: task_config.JoinLeague, is_finish: false });
        // Until is_frist_pay is set, firstPayBt is shown, and shopBt only if its feature is open;
        // afterwards firstPayBt goes and shopBt stays whatever the feature's state.
        shopBt.Active = user.is_frist_pay || IncClass.isOpen(FunId.isOpenShop);
        firstPayBt.Active = !user.is_frist_pay;
        myManorBt.Active = user.map_area_id > 0 || user.planet_line_id > 0;
        functionList.showNews("civilizationBt", user.exp >= user.exp_max && Common.civilizationLv == 0);
        // On the map this label belongs to showLocation, and a refresh must not replace the place
        // in view with the home place.
        if (!isOnMap)
        {
            ShowHome();
        }

        refreshExile();
        // Comes last because it lays out the rows by which signs are active, and the lines above
        // have just changed that.
        showSystemButton();
    }

    /// <summary>
    /// Only sends requests; it changes nothing on the overlay itself.
    /// </summary>
    public void Resume()
    {
        Net.send(send_get_button_list.Id);
        Net.send(send_task_navigate_list.Id);
        Net.send(send_active_remind_type_list.Id);
        Net.send(send_get_guild_eff_list.Id);
        Net.send(send_ref_index_room.Id);
    }

    public void ShowPlayTime()
    {
        // The button lies in functionBoxList, so that row is laid out again once the button has
        // been updated.
        checkIdBt.Show();
        functionBoxList.Relay();
    }

    /// <summary>Closes the gaps of hidden buttons.</summary>
    public void showSystemButton()
    {
        const float ClosedOpacity = 0.35f;
        functionList.refreshData();
        // The picture and the title get the same value: 0.35 while the button is grey, otherwise
        // 1.
        mapBt.Node.Find("viewImg")!.Alpha = mapBt.Node.Find("titleLab")!.Alpha = mapBt.Grey ? ClosedOpacity : 1;
        worldMapBt.Find("icon")!.Alpha = worldMapBt.Get<Button>()!.Grey ? ClosedOpacity : 1;
        CloseUp();
    }

    public void refreshRedPoints()
    {
        // The bag is marked as long as at least one thing in it counts as a gift; an empty bag
        // clears the mark.
        functionList.showNews("bagBt", Data.userBagGoodsVos.Exists(BagWin.IsGift));
        showSystemButton();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        repairTipBt.Active = false;
        gmBt.Active = Common.IsTest;

        // What the player gets in a window flies up over it.
        tipsGoodsList.GetOrAdd<Panel>().Depth = OverWindows;
        BindButtons();
        // Already writes the home place from Common.userVo, so the player's record must be there
        // before the overlay is created.
        BindViews();
        BindTimes();
        BindTask();
        BindPlates();
    }

    protected override void OnStart()
    {
        refreshData();
        if (Common.userVo is { new_step: > 0, new_step_sortid: > 0 })
        {
            IncClass.openNewGuideWin();
        }

        // The flag is cleared at once, so that an overlay made later does not repeat these steps
        // unless the flag has been set again.
        if (Common.isInitSysWin)
        {
            Common.isInitSysWin = false;
            SdkClass.onEnterGame();
            Main.Instance.payTimer();
            Analytics.EnterGame();
            Net.send(send_get_bag_list.Id);
            Net.send(send_get_shop_rebate.Id);
            Net.send(send_get_button_list.Id);
            Net.send(send_active_remind_type_list.Id);
            Net.send(send_friend_ask.Id);
            Net.send(send_ref_index_room.Id);
            if (Common.userVo.estimate_time > 0)
            {
                Main.Open<CivilizationTransferWin>();
            }
        }

        // With false, an overlay that is already in sight would be turned away by the check, and
        // neither the way back from a battle nor the requests would follow.
        initData(true);
    }

    protected override void OnFrame()
    {
        // Cheap to call in every frame, as it acts only when the view differs from the one it last
        // saw.
        ShowGate();
        morePoint.Active = functionList.HasNewsAway;

        // A new feature is announced over the free view: its words would mix with those of a window, and it closes all windows. It comes
        // after all other news, which would lie over its introduction.
        if (Common.newUnlockFunId > 0 && !IncClass.HasNews && IncClass.checkIsAllowScale())
        {
            Main.Open<UnlockFunWin>().initData(Common.newUnlockFunId);
        }
    }

    /// <summary>
    /// The argument is not used; battle and area are read from the record at the moment of the
    /// call.
    /// </summary>
    internal static void enterCityBattle(object? arg) => Main.Instance.JoinOwnBattle(
        Common.userVo.battle_id, IncClass.checkIsIndexArea(Common.userVo.my_area_id));

    /// <summary>
    /// The cast comes before the division, which would otherwise drop the fraction: 30 of 40 gives
    /// 0.75, not 0. A maximum of 0 gives 0. The result is not capped, so 50 of 40 gives 1.25.
    /// </summary>
    private static float Share(int now, int most) => most > 0 ? (float)now / most : 0;

    /// <summary>
    /// Takes a double because CountTo hands its numbers over as such; rounds to the nearest whole,
    /// so 1234.6 is written as 1235.
    /// </summary>
    private static string Whole(double number) => Figures.Whole((long)Math.Round(number));

    /// <summary>Currencies are written in full as long as they fit.</summary>
    private static string Crystals(double number) => number < TenMillion ? Whole(number) : Short(number);

    /// <summary>
    /// Cuts the fraction off where Whole rounds it: 1999.9 is passed on as 1999.
    /// </summary>
    private static string Short(double number) => IncClass.conversionResNum((int)number);
}
