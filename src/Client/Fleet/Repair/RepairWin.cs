/*
 * Runs the repair dock: the list of damaged ships, the repair lines, automatic repair and the
 * quick repairs. OnStart asks for the list, requestData sorts the replies, and ShowList fills the
 * rows and ends in showRepairNum, which shares out the buttons. Rows call back into showRepairNum
 * when their countdown ends. Purchases take two steps: a request without is_money, then, if the
 * reply names a price, a question whose yes sends the request again with is_money.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The repair dock. While it is open, the server sends the list anew after every change.</summary>
public sealed class RepairWin : BaseUI, IServerWindow, IRefreshable
{
    [Child("repairListBox/repairGridBox/repairList")] private readonly Grid<ItemRepairList> repairList = null!;
    [Child("repairBt")] private readonly Button repairBt = null!;
    [Child("repairNum")] private readonly Label repairNum = null!;
    [Child("repairNum/repairAddBt")] private readonly Button repairAddBt = null!;
    [Child("repairNum/reTimeLab")] private readonly Countdown reTimeLab = null!;
    [Child("repairNum/timesLab")] private readonly Label timesLab = null!;
    [Child("itemNum")] private readonly Label itemNum = null!;
    [Child("noTips")] private readonly Node noTips = null!;

    /// <summary>
    /// The last list from the server, null until the first one arrives. showRepairNum and the line
    /// counts need it.
    /// </summary>
    private recv_get_repair_rig_list? dock;

    public Shown Shows => Shown.Bag;

    protected override bool PaysAtOnce => true;

    internal static int Kits => IncClass.getBagGoodsInfo(GoodsSort.Item, GoodsIdEum.Repair)?.num ?? 0;

    internal bool HasFreeLine => FreeLines > 0;

    /// <summary>
    /// Lines in use are counted from the rows, not taken from the server: 3 lines with 2 running
    /// rows leave 1. The result stops at 0 if more rows run than there are lines.
    /// </summary>
    private int FreeLines => Math.Max(0, dock!.max_num - repairList.Rows.Count(row => row.isRepair));

    public void refreshData() => itemNum.Text = Figures.Short(Kits);

    public void requestData(ServerData e)
    {
        // The cases with result 0 handle success; a reply with another result falls through to the
        // last case.
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_repair_rig_list list:
                ShowList(list);
                break;
            case recv_over_repair_rig { result: 0 } reply:
                ShowFinish(reply);
                break;
            case recv_auto_repair { result: 0 } reply:
                // The switch changes here, on the server's answer, and not at the click.
                dock!.is_auto_repair = reply.is_repair;
                showRepairNum();
                break;
            // A price of 0 means there is nothing left to pay, so the list is asked for again to
            // get the new max_num. A price above 0 leads to the offer below.
            case recv_etie_repair_rig_line { result: 0, need_money: 0 }:
                Net.send(send_get_repair_rig_list.Id);
                break;
            case recv_etie_repair_rig_line { result: 0, need_money: > 0 } reply:
                OfferLine(reply.need_money);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    /// <summary>Counts the free lines, and gives each row its buttons.</summary>
    public void showRepairNum()
    {
        repairNum.Text = Figures.OutOf(FreeLines, dock!.max_num);
        repairBt.PictureName = dock.is_auto_repair ? "AutoBt1" : "AutoBt0";
        // The first visible waiting row becomes the main action. With no free line this is null,
        // which equals no row, so none is marked.
        var next = HasFreeLine ? repairList.Rows.FirstOrDefault(row => row is { isRepair: false, Node.Active: true }) : null;
        foreach (var row in repairList.Rows)
        {
            row.showBt(dock.is_auto_repair, row == next);
        }

        repairList.Node.Get<Grid>()!.Relay();
    }

    public override void closeWin()
    {
        base.closeWin();
        Net.send(send_repair_rig_ui_log_out.Id);
        Common.taskNeedRepairRigNum = 0;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        repairList.EmptyHint = noTips;
        noTips.Active = false;
        // The click reads dock, so the button stays disabled until ShowList has set it.
        repairBt.Disabled = true;
        repairBt.Click = _ => Net.send(new send_auto_repair { is_repair = !dock!.is_auto_repair });
        repairAddBt.Click = _ =>
        {
            Net.send(new send_etie_repair_rig_line());

            // Each line uses up a crane.
            Stage.Input.PauseSeries();
        };
        reTimeLab.Write = seconds => IncClass.Inter(Say.QuickRepairsIn, IncClass.secondToTime(seconds));
        reTimeLab.Ended = () => Net.send(send_get_repair_rig_list.Id);
    }

    protected override void OnStart()
    {
        base.OnStart();
        Net.send(send_get_repair_rig_list.Id);
        if (Common.isUseAddRepair)
        {
            // Clear the flag before asking, or the next opening of the window would ask for a line
            // again.
            Common.isUseAddRepair = false;
            Net.send(new send_etie_repair_rig_line());
        }

        refreshData();
    }

    /// <summary>First those that can be finished for nothing, then the others that run, the soonest on top.</summary>
    private void ShowList(recv_get_repair_rig_list list)
    {
        // Must be read before dock is overwritten, since null is what marks the first list.
        var isFirst = dock is null;
        dock = list;
        repairBt.Disabled = false;
        ShowQuickRepairs(list.now_times, list.max_times);
        // last_time is a remaining time, so it is added to the system time to get an end: at 1000
        // with 60 left, the countdown runs until 1060.
        reTimeLab.Until(list.last_time > 0 ? Common.userVo.system_time + list.last_time : 0);
        // Waiting ships sort as int.MaxValue and so come after running ones. OrderBy is stable, so
        // they keep the server's order among themselves.
        var ships = list.rig_list.OrderBy(ship => ship.repair_info is { is_repair: true } repair ? repair.rig_time : int.MaxValue);
        repairList.Fill(ships, (row, ship) => row.initData(ship, this), ship => ship.user_rig_id);
        showRepairNum();
        if (isFirst && list.rig_list.Count == 0 && Common.taskNeedRepairRigNum > 0)
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskFindFightToRepair), "@Go", _ => FindFight());
        }
    }

    private void ShowQuickRepairs(int used, int most)
    {
        // With 3 of 5 used, 2 of 5 are shown as left. Once all are used, the countdown takes the
        // place of this label.
        timesLab.Text = IncClass.Inter(Say.QuickRepairsLeft, Figures.OutOf(most - used, most));
        timesLab.Node.Active = used < most;
        reTimeLab.Node.Active = used >= most;
    }

    private void ShowFinish(recv_over_repair_rig reply)
    {
        ShowQuickRepairs(reply.now_times, reply.max_times);
        if (reply.need_money < 1)
        {
            SoundAction.PlayUISound(SoundName.FinishRepair);
            return;
        }

        // The question is dropped as moot once the ship's row is gone or no longer under repair,
        // so the player is not asked to pay for a finished ship.
        IncClass.confirmPay(
            reply.need_money, IncClass.Inter(Say.AskFinishRepair, reply.need_money), "@Finish now",
            () => Net.send(new send_over_repair_rig { user_rig_id = reply.user_rig_id, is_money = true }),
            PrefsName.IsNoTipQuickRepairUseMoney_ + Common.userId)
            ?.IsMoot = () => !repairList.Rows.Any(row => row.id == reply.user_rig_id && row.isRepair);
    }

    /// <summary>
    /// The offer can arrive before the first list, because OnStart may send both requests at once;
    /// the item counts then read 0.
    /// </summary>
    private void OfferLine(int crystals) => IncClass.confirmPay(
        crystals,
        IncClass.Inter(Say.AskBuyRepairLine, Figures.OutOf(dock?.now_item_num ?? 0, dock?.need_item_num ?? 0), crystals),
        "@Buy",
        () => Net.send(new send_etie_repair_rig_line { is_money = true }));

    private void FindFight()
    {
        Common.autoOpenNearMapWinSort = NearMapWin.Outlaws;
        Main.Open<NearMapWin>();
        closeWin();
    }
}
