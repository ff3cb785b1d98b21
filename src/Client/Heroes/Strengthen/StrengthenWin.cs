/*
 * Ties the tabs of the window together and connects them to the server. OnCreate binds the
 * buttons, OnStart asks for the ships, and requestData hands each answer to the method that deals
 * with it. Changed ships come in through refreshRigInfo, which updates the rows and then refills
 * the open tab; refreshData does the lighter work when the player's means change. The parts share
 * nowRigItem, nowEquipItem and tabs, and hideStrengthenBox resets the first two together.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>
/// The player's ships above; below, the chosen one with one of four tabs: its facts, its equipment, its stars and its core.
/// </summary>
public sealed partial class StrengthenWin : BaseUI, IServerWindow, IRefreshable, IReopenable
{
    private const string Work = "AnchorCenter/strengthenBox";
    /// <summary>
    /// These are indices into the buttons and pages given to Tabs in OnCreate, so all three orders
    /// must change together.
    /// </summary>
    private const int InfoTab = 0, EquipTab = 1, RankTab = 2, CoreTab = 3;

    [Child(Work)] private readonly Node strengthenBox = null!;
    [Child($"{Work}/closeBt")] private readonly Button foldBt = null!;
    [Child($"{Work}/rigInfoBt")] private readonly Button rigInfoBt = null!;
    [Child($"{Work}/openStrengthenBt")] private readonly Button openStrengthenBt = null!;
    [Child($"{Work}/openLvUpBt")] private readonly Button openLvUpBt = null!;
    [Child($"{Work}/coreDeviceBt")] private readonly Button coreDeviceBt = null!;
    [Child($"{Work}/rigInfoBox")] private readonly Node rigInfoBox = null!;
    [Child($"{Work}/equipInfoBox")] private readonly Node equipInfoBox = null!;
    [Child($"{Work}/rigLvUpBox")] private readonly Node rigLvUpBox = null!;
    [Child($"{Work}/coreDeviceBox")] private readonly Node coreDeviceBox = null!;
    [Child("AnchorCenter/balanceBt")] private readonly Button balanceBt = null!;
    [Child("AnchorCenter/balanceBox")] private readonly Node balanceBox = null!;
    [Child("AnchorCenter/metalNumLab")] private readonly Label metalNumLab = null!;
    [Child("AnchorCenter/gameMoneyNumLab")] private readonly Label gameMoneyNumLab = null!;

    private Tabs tabs = null!;

    public static StrengthenWin? Instance => Windows.Find<StrengthenWin>();

    public Shown Shows => Shown.Values | Shown.Bag;

    /// <summary>Back to the list, where a task or a core may have something to point at.</summary>
    public void initData()
    {
        if (destroyBox.Active)
        {
            hideDestroyBox(Node);
        }

        coreChooseBox.Active = videoBox.Active = balanceBox.Active = false;
        // Folding clears old pointers, so it must come before sortRigList, which takes the new
        // ones.
        hideStrengthenBox();
        sortRigList();
    }

    /// <summary>What the player can afford has changed.</summary>
    public void refreshData()
    {
        metalNumLab.Text = Figures.Short(Common.userVo.metal);
        gameMoneyNumLab.Text = Figures.Short(Common.userVo.game_money);
        refreshRedPoint();
        if (IsOn(EquipTab) && nowEquipItem is { } slot)
        {
            // The player may be reading of a slot that he can't afford, or of another than the one that is pointed at.
            ShowSlots(nowRigItem!);
            // ShowSlots keeps the rows of the same ship, so this is still the chosen row and its
            // panel is refilled without a reset.
            showEquipInfo(slot);
            PointAtSlot();
        }
        else if (IsOn(RankTab))
        {
            ShowRankPrice(nowRigItem!);
        }
    }

    public void requestData(ServerData e)
    {
        // The type of the unpacked record picks the handler. Both answers about cores end in
        // installCoreBack, and a record without a case of its own goes to getResult.
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_user_rig_list reply:
                getRigList(reply);
                break;
            case recv_ref_rig_info push:
                refreshRigInfo(push.rig_list);
                break;
            case recv_up_user_rig_equip reply:
                equipLvUp(reply);
                break;
            case recv_up_rig_rank reply:
                rigLvUp(reply);
                break;
            case recv_rig_cabin_ui_out reply:
                destroyRig(reply);
                break;
            case recv_get_rig_magic_list reply:
                getCoreList(reply);
                break;
            case recv_rig_equip_magic reply:
                installCoreBack(reply.result);
                break;
            case recv_lock_baptize reply:
                installCoreBack(reply.result);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    /// <summary>An alarm may close the window while the lights are still running.</summary>
    public override void closeWin()
    {
        // Called without a look at whether the box is open, unlike in initData.
        hideDestroyBox(Node);
        base.closeWin();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        tabs = new Tabs([rigInfoBt, openStrengthenBt, openLvUpBt, coreDeviceBt])
        {
            Pages = [rigInfoBox, equipInfoBox, rigLvUpBox, coreDeviceBox],
        };
        // The tab buttons call methods that choose the tab themselves, so that showRigLvUpBox can
        // refuse. The ship is there, because the buttons lie inside strengthenBox.
        rigInfoBt.Click = _ => showRigInfo(nowRigItem!);
        openStrengthenBt.Click = _ => showEquipInfoBox();
        openLvUpBt.Click = _ => showRigLvUpBox();
        coreDeviceBt.Click = _ => showCoreBox();
        foldBt.Click = _ => hideStrengthenBox();
        balanceBt.Click = _ => balanceBox.Active = true;
        BindList();
        BindInfo();
        BindEquipment();
        BindRank();
        BindCore();
        BindDismantling();
    }

    protected override void OnStart()
    {
        base.OnStart();
        Net.send(send_get_user_rig_list.Id);
        refreshData();
    }

    /// <summary>
    /// tabs keeps its index when the ship is folded away, so the index alone does not tell that a
    /// tab is in view.
    /// </summary>
    private bool IsOn(int tab) => nowRigItem is not null && tabs.Index == tab;

    private void hideStrengthenBox()
    {
        nowRigItem?.choose(false);
        // Set to null before refreshAllRigNum, which decides by it whether to ask the player to
        // choose a ship. _tipUpRigType outlives ClearPointers, so a search for a ship to raise
        // goes on.
        nowRigItem = null;
        strengthenBox.Active = false;
        ClearEquipment();
        ClearPointers();
        refreshAllRigNum();
    }

    private void refreshRigInfo(List<proto_rig_info> ships)
    {
        // Read before the records are replaced, as ShowSlots will renew the same row object. Null
        // if no slot is chosen, and the comparison below is then false.
        var levelBefore = nowEquipItem?._allLv;
        foreach (var ship in ships)
        {
            // A ship that has no row is passed over.
            rigItemVos.Find(row => row._id == ship.user_rig_id)?.addRigCache(ship);
        }

        refreshRedPoint();
        if (nowRigItem is not { } rig)
        {
            return;
        }

        // May itself move from the stars to the equipment, so the tab is asked for after it.
        doShowInfo(rig);
        if (IsOn(CoreTab))
        {
            showCoreBox();
        }
        else if (IsOn(EquipTab) && nowEquipItem is { } slot)
        {
            // Looks for the step to the limit, not for being there: from 29 to 30 at a limit of 30
            // moves on, while a later push that still says 30 refreshes the slot.
            if (slot._isNowMax && slot._allLv > levelBefore)
            {
                // Raised to its limit, it makes way for the next.
                _tipEquipPosition = _tipUpRigType > 0 ? BelowCap(rig).FirstOrDefault()?.position ?? 0
                    : _tipEquipPosition == slot._position ? 0
                    : _tipEquipPosition;
                showEquipInfoBox();
                Stage.Input.EndSeries();
            }
            else
            {
                showEquipInfo(slot);
            }
        }

        // Runs on the renewed ship, so a rank that has just been reached ends the pointing.
        PointAtTab(rig);
    }
}
