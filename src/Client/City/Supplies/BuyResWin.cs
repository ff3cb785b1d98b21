/*
 * Offers three resources for crystals and shows what the player owns. OnStart asks for the offers,
 * and ShowOffers hands each one to its BuyResOffer, which sends the purchase itself. The answer to
 * a purchase comes back here: a refusal frees the buttons, while a success asks for the offers
 * again, and that second reply brings the new prices and enables the buttons. The balances are
 * drawn separately from Common.userVo.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Money, metal and particles for crystals.</summary>
public sealed class BuyResWin : BaseUI, IServerWindow, IRefreshable
{
    [Child("AnchorCenter")] private readonly Node anchorCenter = null!;
    [Child("AnchorCenter/boxList/gameMoneyBox")] private readonly BuyResOffer gameMoneyBox = null!;
    [Child("AnchorCenter/boxList/metalBox")] private readonly BuyResOffer metalBox = null!;
    [Child("AnchorCenter/boxList/particleBox")] private readonly BuyResOffer particleBox = null!;
    [Child("AnchorCenter/resetBt")] private readonly Button resetBt = null!;
    [Child("AnchorCenter/resetBt/btLab")] private readonly Label btLab = null!;
    [Child("AnchorCenter/gameMoneyNumLab")] private readonly Label gameMoneyNumLab = null!;
    [Child("AnchorCenter/metalNumLab")] private readonly Label metalNumLab = null!;
    [Child("AnchorCenter/particleNumLab")] private readonly Label particleNumLab = null!;
    [Child("AnchorCenter/moneyNumLab")] private readonly Label moneyNumLab = null!;

    public Shown Shows => Shown.Values;

    protected override bool PaysAtOnce => true;

    /// <summary>The resource that the player came for; 0 for none.</summary>
    public sbyte buyResSortId { get; set; }

    /// <summary>
    /// Redraws only the balances; prices and bonus progress change with the server's offers alone.
    /// </summary>
    public void refreshData()
    {
        var user = Common.userVo;
        gameMoneyNumLab.Text = Figures.Whole(user.game_money);
        metalNumLab.Text = Figures.Whole(user.metal);
        particleNumLab.Text = Figures.Whole(user.particle);
        moneyNumLab.Text = Figures.Whole(user.money);
    }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_buy_res_info reply:
                ShowOffers(reply);
                break;
            case recv_buy_res reply:
                ShowPurchase(reply);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    /// <summary>Windows below may have waited for the purchase.</summary>
    public override void closeWin()
    {
        // The window closes before the others are told to redraw their values.
        base.closeWin();
        Windows.Refresh(Shown.Values);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        resetBt.Click = _ =>
            IncClass.confirmWin(IncClass.Inter(Say.AskResetPurchases), "@Start over", _ => Net.send(send_reset_buy_res.Id));
        // Hidden until the offers show that something is sold out.
        resetBt.Node.Active = false;
    }

    protected override void OnStart()
    {
        base.OnStart();
        // buyResSortId has to be set before the window starts; 0 finds no offer, and no button is
        // pointed out.
        if (Find(buyResSortId) is { } wanted)
        {
            IncClass.buttonTip(wanted.Button);
        }

        Net.send(send_get_buy_res_info.Id);
        refreshData();
    }

    /// <summary>
    /// Gives null for a sort without an offer here, so both callers check the result and pass over
    /// it.
    /// </summary>
    private BuyResOffer? Find(sbyte goodsSortId) => goodsSortId switch
    {
        GoodsSort.GameMoney => gameMoneyBox,
        GoodsSort.Metal => metalBox,
        GoodsSort.Particle => particleBox,
        _ => null,
    };

    private void ShowOffers(recv_get_buy_res_info reply)
    {
        btLab.Text = IncClass.Inter(Say.ResetPurchases, reply.last_reset_num);
        resetBt.Disabled = reply.last_reset_num < 1;
        // Starts hidden and is switched on by the first sold-out offer; the |= below keeps it on
        // when a later offer can still be bought.
        resetBt.Node.Active = false;
        foreach (var info in reply.res_list)
        {
            if (Find(info.goods_sort_id) is { } offer)
            {
                offer.initData(info);
                resetBt.Node.Active |= offer.IsSoldOut;
            }
        }
    }

    private void ShowPurchase(recv_buy_res reply)
    {
        if (!IncClass.getBackResult(reply.result))
        {
            // All three are released without looking up which one was refused. Allow keeps a
            // sold-out offer disabled.
            gameMoneyBox.Allow();
            metalBox.Allow();
            particleBox.Allow();
            return;
        }

        // A multiplier of 1 is an ordinary purchase and gets neither sound nor effect.
        if (reply.num > 1)
        {
            SoundAction.PlayUISound(SoundName.OpenCardBox);
            Stage.Layouts.Create("ItemBuyResWinGetTips", anchorCenter)!.Add<BuyResEffect>().initData(reply);
        }

        // The bought offer's button is still disabled at this point; the reply to this request
        // enables it through initData.
        Net.send(send_get_buy_res_info.Id);
    }
}
