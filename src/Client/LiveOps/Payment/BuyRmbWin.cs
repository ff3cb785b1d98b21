using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Covers the game while the App Store takes a payment.</summary>
public sealed class BuyRmbWin : BaseUI
{
    public void showPaying(IAppStore store)
    {
        KeptReceipts.RememberBuyer();
        store.Buy(Common.productId, paySuccessBack);
    }

    /// <summary>The purchase has ended; after a success <see cref="Common.receipt"/> holds its receipt.</summary>
    public static void paySuccessBack()
    {
        if (Common.receipt.Length > 0 && Common.orderId > 0)
        {
            if (KeptReceipts.MessageOf(Common.orderId, Common.receipt) is { } message)
            {
                if (KeptReceipts.AddForBuyer(Common.orderId, Common.receipt))
                {
                    Net.send(message);
                    Main.Instance.payTimerWait();
                }
            }
            else
            {
                IncClass.tipWin(IncClass.Inter(Say.PurchaseNotCompleted, $"{Common.orderId}"));
            }
        }

        Common.orderId = 0;
        Common.receipt = "";
        Common.isPaying = false;
        Windows.Close(WinName.BuyRmbWin);
    }
}
