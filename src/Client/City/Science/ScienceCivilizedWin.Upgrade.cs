/*
 * Feeds experience to the chosen science from three sources: its own notes, a common item and
 * particles. OnCreate binds the clicks through BindUpgradeBox, and showScienceInfo calls
 * FillUpgradeBox each time it draws the chosen science. Every use sends an order made by OrderFor.
 * The reply to it updates just the counter of particle uses; new experience comes in as a science
 * record through refreshScience. refreshResTime keeps the counter current by asking the server
 * again once its time is up.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The pop-up in which the chosen science gets its experience.</summary>
public sealed partial class ScienceCivilizedWin
{
    private const int LeastSecondsBetweenAsks = 2;
    private const string Own = "upgradeBox/itemBox1", Shared = "upgradeBox/itemBox2", Particles = "upgradeBox/resBox";

    [Child("upgradeBox")] private readonly Node upgradeBox = null!;
    [Child("upgradeBox/scienceNameLab")] private readonly Label scienceNameLab = null!;
    [Child("upgradeBox/scienceLvNumLab")] private readonly Label scienceLvNumLab = null!;
    [Child("upgradeBox/scienceExpNumLab")] private readonly Label scienceExpNumLab = null!;
    [Child("upgradeBox/barImg")] private readonly ProgressBar upgradeBarImg = null!;
    [Child("upgradeBox/taskBox")] private readonly Node taskBox = null!;
    [Child("upgradeBox/taskBox/taskInfoLab")] private readonly Label taskInfoLab = null!;
    [Child("upgradeBox/taskBox/taskInfoLab/tipsImg")] private readonly Node tipsImg = null!;
    [Child("upgradeBox/taskBox/openImg")] private readonly Node openImg = null!;
    [Child("upgradeBox/taskBox/goBt")] private readonly Button taskGoBt = null!;
    [Child($"{Own}/itemGoods")] private readonly ItemGoods ownGoods = null!;
    [Child($"{Own}/useBt")] private readonly Button ownUseBt = null!;
    [Child($"{Shared}/itemGoods")] private readonly ItemGoods commonGoods = null!;
    [Child($"{Shared}/useBt")] private readonly Button commonUseBt = null!;
    [Child($"{Shared}/buyBt")] private readonly Button buyBt = null!;
    [Child($"{Particles}/itemGoods")] private readonly ItemGoods resGoods = null!;
    [Child($"{Particles}/useBt")] private readonly Button resUseBt = null!;
    [Child($"{Particles}/useBt/timesNumLab")] private readonly Label timesNumLab = null!;
    [Child($"{Particles}/haveLab")] private readonly Label haveLab = null!;
    [Child($"{Particles}/retimeLab")] private readonly Countdown retimeLab = null!;

    /// <summary>
    /// The particles one use costs and, below, the experience it brings. getScienceList sets both
    /// from the server's reply.
    /// </summary>
    private int _upScienceNeedResNum;
    private int _resUpScienceNum = 1;
    /// <summary>
    /// Particle uses already spent, against the maximum below; what is left is the difference.
    /// </summary>
    private int _nowResTime;
    private int _maxResTime;
    private int counterAsks;

    /// <summary>
    /// The two labels are looked up beside the cell, under its parent, so each source box needs a
    /// titleLab and a tipsInfoLab.
    /// </summary>
    private static void ShowSource(ItemGoods cell, Goods goods, int needed, int exp)
    {
        goods._needNum = needed;
        cell.initData(goods);
        cell.Node.Parent!.Find<Label>("titleLab")!.Text = goods._name;
        cell.Node.Parent.Find<Label>("tipsInfoLab")!.Text = IncClass.Inter(Say.ScienceExperienceGained, Figures.Whole(exp));
    }

    private void BindUpgradeBox()
    {
        // Relies on Notes being present: FillUpgradeBox hides this box for a science without them.
        ownUseBt.Click = _ => Net.send(OrderFor(Chosen.Notes!.goods_id, 1));
        commonUseBt.Click = _ => UseCommonItem();
        buyBt.Click = _ => BuyCommonItem();
        // For particles the count is the amount spent, not the number of uses: at a cost of 50,
        // one click sends 50.
        resUseBt.Click = _ => Net.send(OrderFor(0, _upScienceNeedResNum));
        // taskBox is shown only when the list has an entry, which keeps index 0 valid.
        taskGoBt.Click = _ => gotoTask(Chosen.dataVo.need_task_list[0]);
        retimeLab.Write = left => IncClass.Inter(Say.ParticleUsesRenewIn, IncClass.secondToTime(left));
    }

    private void UseCommonItem()
    {
        Net.send(OrderFor(GoodsIdEum.ScienceUpCommon, 1));

        // After the last one "Buy and use" lies there.
        Stage.Input.RenewUnexpected(buyBt.Node);
    }

    private void BuyCommonItem()
    {
        // Built before the purchase is confirmed, so the item goes to the science chosen at the
        // click, even if another is chosen by the time the callback runs.
        var order = OrderFor(GoodsIdEum.ScienceUpCommon, 1);
        IncClass.buyAndThen(commonGoods.goodsVo, 1, PrefsName.IsNoTipScienceUseCommonItem_ + Common.userId, () => Net.send(order));
    }

    /// <param name="material">0 for particles.</param>
    private send_science_use_mar OrderFor(short material, int count) =>
        new() { goods_id = material, num = count, science_id = Chosen.dataVo.science_id };

    private void addScienceExpBack(recv_science_use_mar reply)
    {
        if (IncClass.getBackResult(reply.result))
        {
            refreshResTime(reply.counter_info);
        }
    }

    /// <summary>The label's countdown stands still while the pop-up is hidden, so the window keeps the time itself.</summary>
    private void refreshResTime(proto_counter_info? counter)
    {
        // A reply without a counter is treated as an empty one.
        counter ??= new();
        _nowResTime = counter.now_num;
        _maxResTime = counter.max_num;
        retimeLab.For(counter.last_time);
        // Each call takes a new number, which cancels the earlier waits. If calls 1 and 2 are both
        // waiting, the first finds counterAsks at 2 and sends nothing.
        var ask = ++counterAsks;
        // The reply to this request leads back here and starts the next wait. The lower bound
        // stops a remaining time of 0 from turning that circle into a stream of requests.
        Later(Math.Max(LeastSecondsBetweenAsks, counter.last_time), () =>
        {
            if (ask == counterAsks)
            {
                Net.send(send_science_counter.Id);
            }
        });
        refreshBtState();
    }

    private void FillUpgradeBox(CivilScience science)
    {
        // This can close the pop-up but not open it: it goes away once the science has enough
        // experience, and only upgradeBt brings it up.
        upgradeBox.Active &= science.TakesExp;
        // These texts are copied from the info box, so showScienceInfo has to fill its labels
        // before calling this method.
        scienceNameLab.Text = nameLab.Text;
        scienceLvNumLab.Text = lvNumLab.Text;
        scienceExpNumLab.Text = expLab.Text;
        upgradeBarImg.Value = science.Progress;
        taskBox.Active = science.dataVo.need_task_list.Count > 0;
        if (science.dataVo.need_task_list is [var task, ..])
        {
            taskInfoLab.Text = IncClass.Inter(
                Say.ScienceTask, IncClass.getTaskProgress(task), IncClass.Inter(Say.ScienceTaskBrings, task.active_num),
                Figures.OutOf(task.now_finish_num, task.max_finish_num));
            // Exactly one of the two marks shows: tipsImg for a finished task, openImg for one
            // still running.
            tipsImg.Active = task.now_finish_num >= task.max_finish_num;
            openImg.Active = !tipsImg.Active;
        }

        ownGoods.Node.Parent!.Active = science.Notes is not null;
        if (science.Notes is { } notes)
        {
            var own = IncClass.getGoodsVo(GoodsSort.Material, notes.goods_id);
            ShowSource(ownGoods, own, 1, (int)own._effNum);
            ownUseBt.Disabled = !science._isAllowUseThisItem;
            ShowPoint(ownUseBt, science._isAllowUseThisItem);
        }

        var common = IncClass.getGoodsVo(GoodsSort.Material, GoodsIdEum.ScienceUpCommon);
        ShowSource(commonGoods, common, 1, (int)common._effNum);
        // The use and buy buttons exclude each other: with 1 item in the bag the first shows, with
        // 0 the second.
        commonUseBt.Node.Active = common._nowNum > 0;
        buyBt.Node.Active = common._nowNum <= 0;
        ShowSource(resGoods, IncClass.getGoodsVo(GoodsSort.Particle, 0), _upScienceNeedResNum, _resUpScienceNum);
        resGoods.showNeedNum();
        haveLab.Text = IncClass.Inter(Say.ParticlesOwned, Figures.Whole(Common.userVo.particle));
    }

    private void refreshBtState()
    {
        foreach (var (index, button) in chooseTypeBts.Index())
        {
            // The first tab has index 0 and stands for sort_id 1. The whole list is searched, so a
            // class that is not on screen gets its point too.
            ShowPoint(button, sciences.Exists(science => science.sort_id == index + 1 && new CivilScience(science).HasNews));
        }

        // Both the particles for one use and a use that is left are needed.
        var hasParticles = Common.userVo.particle >= _upScienceNeedResNum && _nowResTime < _maxResTime;
        resUseBt.Disabled = !hasParticles;
        // Shows the uses left: 3 spent of 10 gives 7 of 10.
        timesNumLab.Text = Figures.OutOf(_maxResTime - _nowResTime, _maxResTime);
        ShowPoint(resUseBt, hasParticles);
        // The pattern also covers an empty choice, since a counter reply can come in when no
        // science is chosen.
        ShowPoint(upgradeBt, hasParticles || scienceList.Chosen is { Science._isAllowUseThisItem: true });
    }
}
