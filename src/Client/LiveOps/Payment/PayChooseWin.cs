/*
 * Shows the order under way from the fields of Common and lets the player pick one of two wallets.
 * If the wallet's app isn't installed, a tip appears and the window stays open for another choice.
 * Otherwise the order page is loaded and the window closes, with isHandedOver telling closeWin
 * that the payment goes on.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The order, and the choice of the wallet that pays it.</summary>
public sealed class PayChooseWin : BaseUI
{
    [Child("alipayBt")] private readonly Button alipayBt = null!;
    [Child("wechatBt")] private readonly Button wechatBt = null!;
    [Child("moneyNumLab")] private readonly Label moneyNumLab = null!;
    [Child("goodsNameLab")] private readonly Label goodsNameLab = null!;
    [Child("serverNameLab")] private readonly Label serverNameLab = null!;
    [Child("playerNameLab")] private readonly Label playerNameLab = null!;

    private bool isHandedOver;

    public override void closeWin()
    {
        // Closing without a choice ends the payment, as isPaying becomes false; after a hand-over
        // it keeps its value.
        Common.isPaying &= isHandedOver;
        base.closeWin();
    }

    protected override void OnStart()
    {
        base.OnStart();
        alipayBt.Click = gotoAlipay;
        wechatBt.Click = gotoWechatPay;
        serverNameLab.Text = Common.serverName;
        playerNameLab.Text = Common.userVo.my_user_name;
        goodsNameLab.Text = Common.productName;
        moneyNumLab.Text = Common.payPrice.ToString("0.00", Figures.Signs);
    }

    private void gotoWechatPay(Node go) => PayWith(Wallet.WeChat, SDK_MyPay.wxPay, Say.FirstWalletMissing);

    private void gotoAlipay(Node go) => PayWith(Wallet.Alipay, SDK_MyPay.alPay, Say.SecondWalletMissing);

    private void PayWith(string wallet, Action loadOrderPage, int missingText)
    {
        if (!Platform.InstalledPackages.Contains(wallet))
        {
            IncClass.tipTextWin(missingText);
            return;
        }

        // Must be set before closeWin, which would otherwise clear isPaying while the order is
        // with the wallet.
        isHandedOver = true;
        loadOrderPage();
        closeWin();
    }
}
