/*
 * Runs the draw for money from the request to the shown prize. The goods' list fills the slots and
 * frees the buttons; Draw blocks them and asks the server; ShowResult looks up the slot of the
 * prize and starts Roll, which only plays out a result already fixed. rewardItem is set just while
 * a roll is under way, and ShowPrize, reached by the roll's own end or by EndRoll, hands the prize
 * over and clears it. Whatever replaces the goods or closes the window has to call EndRoll first,
 * or the prize would not be shown.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The draw for money: a light runs round twelve goods, and stops on the one that the server has chosen.</summary>
public sealed class AutoShopWin : BaseUI, IServerWindow, IRefreshable, IResumable
{
    private const int FastSteps = 36, LeastSlowSteps = 5;
    private const double FastSeconds = 0.05, SlowerBy = 0.01;

    [Child("AnchorCenter/autoGoodsBox/autoGoods{1..12}")] private readonly PrizeSlot[] slots = null!;
    [Child("AnchorCenter/autoGoodsBox/prizeBox")] private readonly DrawnPrize prizeBox = null!;
    [Child("AnchorCenter/aboutLab")] private readonly Node aboutLab = null!;
    [Child("AnchorCenter/gotoBt")] private readonly Button gotoBt = null!;
    [Child("AnchorCenter/gotoBt/costGameMoney")] private readonly Price costGameMoney = null!;
    [Child("AnchorCenter/gotoBt/tips")] private readonly Node tips = null!;
    [Child("AnchorCenter/freeGotoBt")] private readonly Button freeGotoBt = null!;
    [Child("AnchorCenter/skipBt")] private readonly Button skipBt = null!;
    [Child("AnchorCenter/nowNum")] private readonly Label nowNum = null!;
    [Child("AnchorCenter/comeTime")] private readonly Countdown comeTime = null!;

    /// <summary>Holds the prize while the light runs.</summary>
    private PrizeSlot? rewardItem;

    /// <summary>
    /// The slot lit last; it stays lit after a roll until the light moves or the goods are filled
    /// anew.
    /// </summary>
    private PrizeSlot? nowItem;

    /// <summary>Draws wait for the goods, for a reply, and for the end of the roll.</summary>
    private bool _isMovieing = true;

    public Shown Shows => Shown.Draws;

    public void refreshData()
    {
        var user = Common.userVo;
        // card_game_ref_time is a moment on the same clock as system_time, and the draw is free
        // once it is reached.
        var isFree = user.card_game_ref_time <= user.system_time;
        costGameMoney.Amount = user.card_game_money;
        tips.Active = user.card_game_money == 0;
        nowNum.Text = $"{user.card_game_max_num - user.card_game_now_num}/{user.card_game_max_num}";
        freeGotoBt.Node.Active = isFree;
        gotoBt.Node.Active = !isFree;
        comeTime.Until(isFree ? 0 : user.card_game_ref_time);
    }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_lottery_get_prize_list reply:
                ShowGoods(reply.goods_list);
                break;
            case recv_lottery_prize_game_money reply:
                ShowResult(reply);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    /// <summary>A reply may have been lost with the line; the goods' list frees the buttons.</summary>
    public void Resume() => Net.send(send_lottery_get_prize_list.Id);

    public override void closeWin()
    {
        // The prize of a running roll is handed over even if the window closes.
        EndRoll();
        base.closeWin();
    }

    protected override void OnStart()
    {
        base.OnStart();
        freeGotoBt.Click = _ => Draw(isFree: true);
        gotoBt.Click = _ => Draw(isFree: false);
        skipBt.Click = _ => EndRoll();
        comeTime.Write = seconds => IncClass.Inter(Say.NextFreeDrawIn, IncClass.secondToTime(seconds));
        comeTime.Ended = refreshData;
        refreshData();
        Net.send(send_lottery_get_prize_list.Id);
    }

    private void ShowGoods(List<proto_goods_info> list)
    {
        // The same goods during a roll change nothing, so the light runs on undisturbed, and its
        // end frees the buttons.
        if (rewardItem is not null && slots.Select(slot => slot.itemGoods._id).SequenceEqual(list.Select(goods => goods.id)))
        {
            return;
        }

        // Comes before the slots are overwritten, since the prize is read from its slot.
        EndRoll();
        _isMovieing = false;
        foreach (var (place, slot) in slots.Index())
        {
            slot.itemGoods.Node.Active = place < list.Count;
            slot.IsLit = false;
            if (place < list.Count)
            {
                slot.itemGoods.hideNum();
                slot.initData(IncClass.getGoodsVo(list[place]), list[place].id);
            }
        }
    }

    private void Draw(bool isFree)
    {
        // A second click is dropped while a reply or a roll is pending. Only the paid draw checks
        // the money.
        if (!_isMovieing && (isFree || IncClass.checkResources(Common.userVo.card_game_money, 0, 0)))
        {
            _isMovieing = true;
            Net.send(new send_lottery_prize_game_money { is_free = isFree });
        }
    }

    private void ShowResult(recv_lottery_prize_game_money reply)
    {
        EndRoll();
        _isMovieing = false;
        // A refusal or an empty list ends here with the buttons already freed.
        if (!IncClass.getBackResult(reply.result) || reply.goods_list is not [var prize, ..])
        {
            return;
        }

        // Hidden slots are left out, as they keep the id of earlier goods.
        rewardItem = Array.Find(slots, slot => slot.itemGoods.Node.Active && slot.itemGoods._id == prize.id);
        if (rewardItem is null)
        {
            // The goods have changed since they were fetched.
            Main.Instance.getGoodsMovieList.Add(IncClass.getGoodsVo(prize));
            Net.send(send_lottery_get_prize_list.Id);
            return;
        }

        _isMovieing = true;
        aboutLab.Active = false;
        prizeBox.Node.Active = false;
        skipBt.Node.Active = true;
        Run(Roll());
    }

    /// <summary>
    /// Steps 0 to 35 wait 0.05 s each; from step 36 on each wait is 0.01 s longer than the one
    /// before, beginning with 0.06. The light may stop from step 41, on the sixth slot, and within
    /// the twelve steps up to 52 it meets each slot once, so the roll ends by then.
    /// </summary>
    private IEnumerator<Wait> Roll()
    {
        for (var step = 0; ; step++)
        {
            var slowStep = step - FastSteps;
            Light(slots[step % slots.Length]);
            SoundAction.PlayUISound(SoundName.AutoShopGoods);
            if (slowStep >= LeastSlowSteps && nowItem == rewardItem)
            {
                ShowPrize();
                yield break;
            }

            yield return Wait.Seconds(FastSeconds + (SlowerBy * Math.Max(0, slowStep + 1)));
        }
    }

    /// <summary>Cuts a running roll short; its prize is shown all the same.</summary>
    private void EndRoll()
    {
        if (rewardItem is not null)
        {
            StopRoutines();
            ShowPrize();
        }
    }

    private void ShowPrize()
    {
        Light(rewardItem!);
        prizeBox.Show(rewardItem!);
        Main.Instance.getGoodsMovieList.Add(rewardItem!.itemGoods.goodsVo);
        // Clearing it marks the roll as over and keeps the prize from being added twice.
        rewardItem = null;
        _isMovieing = false;
        skipBt.Node.Active = false;
    }

    private void Light(PrizeSlot slot)
    {
        nowItem?.IsLit = false;
        nowItem = slot;
        slot.IsLit = true;
    }
}
