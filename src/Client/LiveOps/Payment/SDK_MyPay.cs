namespace Voidrim.Client;

/// <summary>The game's own channel: an order page of the back-end hands the order to a wallet app.</summary>
public static class SDK_MyPay
{
    /// <summary>False if nothing could be handed over.</summary>
    public static bool readyPay()
    {
        IncClass.hideWaitWin();
        KeptReceipts.Set(Common.userId, $"{Common.orderId}");
        if (IncClass.OrderedProduct() is not { } product)
        {
            return false;
        }

        Common.productName = product.productName;
        Main.Open<PayChooseWin>();
        return true;
    }

    public static void wxPay() => Load(Common.WeChatOrderUrl);

    public static void alPay() => Load(Common.AlipayOrderUrl);

    private static void Load(string page) =>
        Platform.WebView?.LoadHidden(BackEnd.Fill(page, Common.orderId, Common.payPrice, Common.productName, Common.PassBack));
}
