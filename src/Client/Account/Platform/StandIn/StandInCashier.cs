using System.Text.Json;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The till of every stand-in store and wallet. It plays the App Store and the web view with its wallets itself.</summary>
internal sealed class StandInCashier(StandInPlatform platform) : IAppStore, IWebView
{
    /// <summary>Asks the player to pay. The answer has a receipt only after a success.</summary>
    public static void Charge(string title, string productId, Action<StandInOutcome, StandInReceipt?> answer)
    {
        var product = IncClass.FindProduct(productId);
        var text = $"[b]{product?.productName} · {IncClass.getPrice(productId)}[/b]\n{MarkedText.Escape(Common.userVo.my_user_name)}";
        StandInTrialWin.Ask(pay_game_config.GetObj(product?.payGameId ?? 0).Pic, title, text, "@Pay", outcome =>
        {
            if (outcome is StandInOutcome.Failure)
            {
                IncClass.tipTextWin(Say.PaymentFailed);
            }

            answer(outcome, outcome is StandInOutcome.Success ? StandInReceipt.New(productId) : null);
        });
    }

    /// <summary>A build has one currency: the wallets of the game's own channel take yuan, a store what its country pays with.</summary>
    public static string PriceOf(string productId) => IncClass.FindProduct(productId) is not { } product ? ""
        : SdkClass.IsOwnChannel ? $"¥{product.price.ToString("0.##", Figures.Signs)}"
        : pay_game_config.Find(product.payGameId)?.PriceLabel ?? "";

    /// <summary>For those who tell the back-end of a payment themselves. What the back-end refuses is not charged.</summary>
    public void ChargeAndNotify(string title, string productId, string passBack, Action<StandInOutcome> answer) =>
        Charge(title, productId, (outcome, receipt) =>
        {
            if (receipt is { } paid)
            {
                Notify(passBack, paid, answer);
            }
            else
            {
                answer(outcome);
            }
        });

    public void Buy(string productId, Action ended) => platform.Answer(() => Charge("@Store", productId, (_, receipt) =>
    {
        if (receipt is { } paid)
        {
            Common.receipt = JsonSerializer.Serialize(new { TransactionID = paid.Transaction, Payload = paid.Signature });
        }

        ended();
    }));

    public void LoadHidden(string address) => platform.Run(OpenWallet(address));

    private void Notify(string passBack, StandInReceipt receipt, Action<StandInOutcome> answer) =>
        platform.Notices.Send(passBack, receipt, stands =>
        {
            if (!stands)
            {
                IncClass.tipTextWin(Say.PaymentFailed);
            }

            answer(stands ? StandInOutcome.Success : StandInOutcome.Failure);
        });

    private IEnumerator<Wait> OpenWallet(string address)
    {
        var page = BackEnd.Get(address);
        yield return Wait.For(page);
        if (KeptReceipts.Read(page.Result.Body, "product_id", "pass_back") is [var productId, var passBack])
        {
            ChargeAndNotify("@Wallet", productId, passBack, _ => Main.Instance.closeWaitWin(""));
        }
        else
        {
            IncClass.tipTextWin(Say.PaymentFailed);
            Main.Instance.closeWaitWin("");
        }
    }
}
