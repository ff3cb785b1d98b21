using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// The battle pass: the choice of one, its levels with their rewards, and its tasks. Claims are drawn before the server answers.
/// </summary>
public sealed partial class BattlePassWin : BaseUI, IServerWindow
{
    public const int TopLevel = 100;

    private const string Levels = "AnchorCenter/passRewardBox";
    private const int Milestone = 10, RowsAtOnce = 10;
    private const float RowPitch = 114;

    private readonly List<ItemBattlePassWinRewardList> allRewardItemVos = [];

    [Child("AnchorCenter/openPassBox")] private readonly Node openPassBox = null!;
    [Child("AnchorCenter/openPassBox/choosePassListBox/choosePassListGridBox/choosePassList")]
    private readonly Grid<ItemBattlePassWinChoosePassList> choosePassList = null!;
    [Child("AnchorCenter/headBox")] private readonly Node headBox = null!;
    [Child("AnchorCenter/headBox/lvBgImg")] private readonly Sprite lvBgImg = null!;
    [Child("AnchorCenter/headBox/lvBgImg/lvLab")] private readonly Label lvLab = null!;
    [Child("AnchorCenter/headBox/passNameLab")] private readonly Label passNameLab = null!;
    [Child("AnchorCenter/headBox/barImg")] private readonly ProgressBar barImg = null!;
    [Child("AnchorCenter/headBox/expNumLab")] private readonly Label expNumLab = null!;
    [Child("AnchorCenter/headBox/timeInfoLab")] private readonly Countdown timeInfoLab = null!;
    [Child("AnchorCenter/headBox/buyLvBt")] private readonly Button buyLvBt = null!;
    [Child("AnchorCenter/headBox/giftBt")] private readonly Button giftBt = null!;
    [Child("AnchorCenter/headBox/rewardBt")] private readonly Button rewardBt = null!;
    [Child("AnchorCenter/headBox/taskBt")] private readonly Button taskBt = null!;
    [Child(Levels)] private readonly Node passRewardBox = null!;
    [Child($"{Levels}/unlockTipsLab")] private readonly Node unlockTipsLab = null!;
    [Child($"{Levels}/btBox/buyPassBt")] private readonly Button buyPassBt = null!;
    [Child($"{Levels}/btBox/allGetBt")] private readonly Button allGetBt = null!;
    [Child($"{Levels}/rewardListBox/rewardListGridBox")] private readonly ScrollView strip = null!;
    [Child($"{Levels}/rewardListBox/rewardListGridBox/rewardList")] private readonly Grid rewardList = null!;
    [Child($"{Levels}/lastRewardList")] private readonly ItemBattlePassWinRewardList lastRewardList = null!;
    [Child($"{Levels}/showRigBox")] private readonly PassShip showRigBox = null!;

    private recv_get_war_order_base_info? nowPassVo;
    private Tabs views = null!;
    private Routine? building;
    private float stripStart;

    public void sendRefreshBattlePassInfo()
    {
        if (nowPassVo is not null)
        {
            Net.send(new send_get_war_order_base_info { war_order_id = nowPassVo.war_order_id });
        }
    }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_war_order_list reply:
                ShowPasses(reply.war_order_list);
                break;
            case recv_get_war_order_base_info { max_exp: > 0 } reply:
                Load(reply);
                break;
            case recv_open_war_order reply when IncClass.getBackResult(reply.result):
            case recv_receive_war_order_goods { is_over: true }:
                Net.send(send_get_war_order_list.Id);
                break;
            case recv_receive_war_order_goods claim when !IncClass.getBackResult(claim.result):
            case recv_receive_war_order_task_goods task when !IncClass.getBackResult(task.result):
                sendRefreshBattlePassInfo();
                break;
            case recv_open_war_order or recv_receive_war_order_goods or recv_receive_war_order_task_goods:
                break;
            case recv_get_buy_war_order_list reply:
                ShowHonorOffers(reply.pay_list);
                break;
            case recv_ref_war_order_exp message:
                serverExp = message.exp;
                CatchUp();
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnStart()
    {
        base.OnStart();
        stripStart = strip.Node.X;
        views = new Tabs([rewardBt, taskBt], _ => showTaskBox()) { Pages = [passRewardBox, taskBox] };
        passRewardBox.Active = false;
        taskBox.Active = false;
        allGetBt.Click = ClaimAll;
        buyPassBt.Click = _ => showbuyPassBox();
        buyLvBt.Click = _ => ShowLevelOffers();
        giftBt.Click = _ => Net.send(send_receive_war_order_gift_goods.Id);
        timeInfoLab.Write = left => IncClass.Inter(Say.PassSeasonEndsIn, IncClass.secondToDayTime(left));
        taskTypeList.Changed = showTaskList;
        Net.send(send_get_war_order_list.Id);
    }

    /// <summary>Beside the strip stands the next milestone that is out of sight.</summary>
    protected override void OnFrame()
    {
        var lastSeen = (stripStart - strip.Node.X + strip.Width) / RowPitch;
        var next = nowPassVo?.war_order_goods_list.Find(row => row.need_lv % Milestone == 0
            && (row.need_lv > lastSeen + 0.5f || row.need_lv == TopLevel));
        if (next is not null && next != lastRewardList.dataVo)
        {
            lastRewardList.initData(next, nowPassVo!, refreshRows);
        }
    }

    /// <summary>The top level stands apart.</summary>
    private static IEnumerable<proto_war_order_goods_info> Rows(recv_get_war_order_base_info pass) =>
        pass.war_order_goods_list.Where(row => row.need_lv != TopLevel);

    private static bool IsClaimable(proto_war_order_goods_info row, recv_get_war_order_base_info pass) => row.need_lv <= pass.lv
        && ((row.goods_list.Count > 0 && !row.is_receive)
        || (row.honor_goods_list.Count > 0 && !row.is_receive_honor && pass.is_open_honor));

    private void ShowPasses(List<proto_war_order_info> passes)
    {
        if (passes.Find(pass => pass.state == PassStage.Runs) is { } running)
        {
            Net.send(new send_get_war_order_base_info { war_order_id = running.war_order_id });
            return;
        }

        building?.Stop();
        nowPassVo = null;
        openPassBox.Active = true;
        headBox.Active = passRewardBox.Active = taskBox.Active = buyLvBox.Active = buyPassBox.Active = false;
        choosePassList.Fill(passes, (card, pass) => card.initData(pass, showVideoBox), pass => pass.war_order_id);
    }

    private void Load(recv_get_war_order_base_info pass)
    {
        var isShown = nowPassVo?.war_order_id == pass.war_order_id && allRewardItemVos.Count == Rows(pass).Count();
        nowPassVo = pass;
        serverExp = 0;
        openPassBox.Active = false;
        headBox.Active = true;
        buyPassBox.Active &= !pass.is_open_honor;
        passNameLab.Text = war_order_config.GetObj(pass.war_order_id).Name;
        timeInfoLab.For(pass.last_time);
        showRigBox.initData(TopPrizeOf(pass), pass.lv < TopLevel, showVideoBox);
        if (isShown)
        {
            ShowWeeks();

            // The strip stays where the player has drawn it.
            allRewardItemVos.Zip(Rows(pass)).ToList().ForEach(pair => pair.First.initData(pair.Second, pass, refreshRows));
        }
        else
        {
            views.Choose(views.Index);
            building?.Stop();
            building = Run(BuildStrip(pass));
        }

        refreshData(0);
    }

    /// <summary>A few rows a frame, so that no frame is long.</summary>
    private IEnumerator<Wait> BuildStrip(recv_get_war_order_base_info pass)
    {
        allRewardItemVos.Clear();
        rewardList.Node.Clear();
        foreach (var rows in Rows(pass).Chunk(RowsAtOnce))
        {
            foreach (var row in rows)
            {
                allRewardItemVos.Add(Stage.Layouts.Create<ItemBattlePassWinRewardList>(rewardList.Node));
                allRewardItemVos[^1].initData(row, pass, refreshRows);
            }

            rewardList.Relay();
            yield return Wait.Frame;
        }

        strip.Reset();
        if (allRewardItemVos.Exists(row => IsClaimable(row.dataVo, pass)))
        {
            // From the end, the player's own level comes to stand at the left edge.
            strip.ShowEnd();
            strip.Show(allRewardItemVos.FindLast(row => row.dataVo.need_lv <= pass.lv)!.Node);
        }

        OfferHonorDaily(pass);
    }

    private void ClaimAll(Node go)
    {
        var pass = nowPassVo!;
        Net.send(new send_receive_war_order_goods { war_order_id = pass.war_order_id });

        // The server gives what it has counted, also while the experience still flies in.
        var level = Math.Max(pass.lv, serverExp / pass.max_exp);
        foreach (var row in pass.war_order_goods_list.Where(row => row.need_lv <= level))
        {
            row.is_receive = true;
            row.is_receive_honor = row.is_receive_honor || pass.is_open_honor;
        }

        refreshRows();
    }

    private void refreshRows()
    {
        allRewardItemVos.ForEach(row => row.refreshData());
        lastRewardList.refreshData();
        refreshData(0);
    }

    /// <summary>Adds experience, and shows level, bar and red points.</summary>
    private void refreshData(int changeNum)
    {
        if (nowPassVo is not { } pass)
        {
            return;
        }

        var total = (long)pass.now_exp + changeNum;
        if (changeNum > 0 && total >= pass.max_exp && pass.lv < TopLevel)
        {
            SoundAction.PlayUISound(SoundName.lvUpTip2);
            pass.lv = (int)Math.Min(TopLevel, pass.lv + (total / pass.max_exp));
            pass.now_exp = (int)(total % pass.max_exp);
            showRigBox.initData(TopPrizeOf(pass), pass.lv < TopLevel, showVideoBox);
            if (buyLvBox.Active)
            {
                ShowLevelOffers();
            }

            refreshRows();
            return;
        }

        pass.now_exp = pass.lv < TopLevel ? (int)total : pass.max_exp;
        lvBgImg.PictureName = pass.is_open_honor ? "LvBg_1" : "LvBg_0";
        lvLab.Text = $"{pass.lv}";
        barImg.Value = Ratio.Of(pass.now_exp, pass.max_exp);
        expNumLab.Text = Figures.OutOf(pass.now_exp, pass.max_exp);
        unlockTipsLab.Active = buyPassBt.Node.Active = !pass.is_open_honor;
        buyLvBt.Disabled = pass.lv >= TopLevel;
        allGetBt.Disabled = !pass.war_order_goods_list.Exists(row => IsClaimable(row, pass));
        rewardBt.Node.Find("redPoint")!.Active = !allGetBt.Disabled;
        refreshTaskPoints(pass);
    }
}
