/*
 * Draws supplies with cards or crystals and opens the gift box that the draws fill. A button leads
 * through doOpenCard, which settles the cost, to Send, which blocks the draw buttons until
 * requestData gets the reply; getCardInfo then frees them and passes the prizes to Deal. The gift
 * box skips both doOpenCard and the dealt cards. refreshData redraws the prices and asks for the
 * gift box's goal, which arrives separately and is drawn by getMaxNum. A window whose feature is
 * locked closes in OnCreate and must not start.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Supply draws, one or ten at a time, and the gift box that they fill.</summary>
public sealed partial class BoxWin : BaseUI, IServerWindow, IRefreshable, IResumable
{
    [Child("AnchorCenter/scoreNumLab")] private readonly Label scoreNumLab = null!;
    [Child("AnchorCenter/boxNumLab")] private readonly Label boxNumLab = null!;
    [Child("AnchorCenter/countTime")] private readonly Label countTime = null!;
    [Child("AnchorCenter/freeBt")] private readonly Button freeBt = null!;
    [Child("AnchorCenter/onceBt")] private readonly Button onceBt = null!;
    [Child("AnchorCenter/onceBt/priceNumLab")] private readonly Price oncePrice = null!;
    [Child("AnchorCenter/tenBt")] private readonly Button tenBt = null!;
    [Child("AnchorCenter/tenBt/priceNumLab")] private readonly Price tenPrice = null!;
    [Child("AnchorCenter/giftBox/numLab")] private readonly Label numLab = null!;
    [Child("AnchorCenter/giftBox/barImg")] private readonly ProgressBar barImg = null!;
    [Child("AnchorCenter/giftBox/maxImg")] private readonly Node maxImg = null!;
    [Child("AnchorCenter/giftBox/helpBt")] private readonly Button helpBt = null!;
    [Child("AnchorCenter/giftBox/openBt")] private readonly Button openBt = null!;

    /// <summary>
    /// The size of the last draw asked for, one or ten, which againBt repeats; opening the gift box
    /// leaves it alone.
    /// </summary>
    private int openBoxNum = 1;
    private bool isClosed;

    public Shown Shows => Shown.Values | Shown.Bag | Shown.Draws;

    protected override bool PaysAtOnce => true;

    private static Goods Card => IncClass.getGoodsVo(GoodsSort.Item, GoodsIdEum.Card);

    public void refreshData()
    {
        var (owned, buyCardPrice) = (IncClass.getCardNum(), Card._buyPrice);
        scoreNumLab.Text = cardScore.Text = IncClass.Inter(Say.DrawPoints, Figures.Whole(Common.userVo.score));
        boxNumLab.Text = againBoxNumLab.Text = IncClass.Inter(Say.Owned, Figures.Whole(owned));
        againBoxNumLab.Node.Active = owned > 0;
        oncePrice.Amount = PriceOf(1);
        tenPrice.Amount = PriceOf(SupplyDraw.Many);
        againPrice.Amount = PriceOf(openBoxNum);
        cardTimer();
        Net.send(send_get_prize_info.Id);

        // Only draws beyond the owned cards cost something: with 3 cards, ten draws are priced as
        // 7 and a single one as 0.
        int PriceOf(int draws) => Math.Max(0, draws - owned) * buyCardPrice;
    }

    /// <summary>The reply to a draw may have been lost with the line.</summary>
    public void Resume() => Await(false);

    public override void closeWin()
    {
        CloseDeal();
        base.closeWin();
    }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_prize_info reply:
                getMaxNum(reply.max_speed);
                break;
            case recv_get_score_goos_list reply:
                getCardShopList(reply);
                break;
            case recv_lottery_prize reply:
                getCardInfo(reply);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        isClosed = !IncClass.tipUnlockFun(FunId.isOpenCard);
        if (isClosed)
        {
            // Dropped, or the wish to open the shop would take effect in a later window.
            Common.autoOpenBoxWinType = 0;
            closeWin();
        }
    }

    protected override void OnStart()
    {
        // closeWin has been called in OnCreate; without this check, a closed window would still
        // send requests and start its timer.
        if (isClosed)
        {
            return;
        }

        base.OnStart();
        freeBt.Click = _ => doOpenCard(SupplyDraw.Free, 1);
        onceBt.Click = _ => doOpenCard(SupplyDraw.Paid, 1);
        tenBt.Click = _ => doOpenCard(SupplyDraw.Paid, SupplyDraw.Many);
        helpBt.Click = showHelpWin;
        openBt.Click = _ => Send(SupplyDraw.GiftBox, 1);
        pickCardBt.Click = _ =>
        {
            // "Draw 10" lies where "Draw 1 more" stood beside this button.
            CloseDeal();
            Stage.Input.Renew(tenBt.Node);
        };
        openAllBt.Click = _ => OpenAll();
        againBt.Click = _ => doOpenCard(SupplyDraw.Paid, openBoxNum);
        cardShopBt.Click = _ => Net.send(send_get_score_goos_list.Id);
        if (Common.autoOpenBoxWinType == 1)
        {
            // Cleared once it is used, so that the shop does not open by itself the next time.
            Common.autoOpenBoxWinType = 0;
            Net.send(send_get_score_goos_list.Id);
        }

        refreshData();
        // cardTimer alone runs each second, as refreshData would send a request every time.
        Repeat(1, cardTimer);
    }

    private void cardTimer()
    {
        // Taken as seconds left, not as a moment: at 0 the free button replaces the paid one.
        var left = Common.userVo.card_ref_time;
        freeBt.Node.Active = left < 1;
        onceBt.Node.Active = left > 0;
        countTime.Node.Active = left > 0;
        if (left > 0)
        {
            countTime.Text = IncClass.Inter(Say.NextFreeDrawIn, IncClass.secondToTime(left));
        }
    }

    private void doOpenCard(sbyte state, int num)
    {
        openBoxNum = num;
        // A free draw needs 0 cards. The name of the preference ends in the user's id, so each
        // player on a device has his own.
        IncClass.useOrBuy(
            Card, state == SupplyDraw.Paid ? num : 0, PrefsName.IsNoTipBuyCardBox_ + Common.userId, () => Send(state, num),
            Say.AskBuyGoods);
    }

    private void Send(sbyte state, int num)
    {
        Net.send(new send_lottery_prize { state = state, num = num });
        // Lifted by the reply in getCardInfo, or by Resume if the line was lost.
        Await(true);

        // A second prize would replace the first before that can be seen, and may cost crystals if the last card is spent.
        Stage.Input.PauseSeries();
    }

    private void Await(bool isWaiting) =>
        freeBt.Disabled = onceBt.Disabled = tenBt.Disabled = againBt.Disabled = openBt.Disabled = isWaiting;

    private void getCardInfo(recv_lottery_prize reply)
    {
        Await(false);
        var prizes = reply.goods_list.ConvertAll(IncClass.getGoodsVo);
        // A refused draw also clears the table; cards still face down go to the gains by way of
        // CloseDeal.
        if (!IncClass.getBackResult(reply.result))
        {
            CloseDeal();
        }
        else if (reply.state == SupplyDraw.GiftBox)
        {
            prizes.ForEach(ItemBoxWinMiniBox.PresentShip);
        }
        else
        {
            Deal(prizes);
        }
    }

    private void getMaxNum(int goal)
    {
        var progress = Common.userVo.prize_speed;
        numLab.Text = $"{progress}/{goal}";
        barImg.Value = Ratio.Of(progress, goal);
        // At 10 of 10 the box can be opened, the help gives way to it, and the draw buttons drop
        // to the normal look.
        maxImg.Active = openBt.Node.Active = progress >= goal;
        freeBt.Kind = onceBt.Kind = progress >= goal ? ButtonKind.Normal : ButtonKind.Main;
        helpBt.Node.Active = progress < goal;
    }
}
