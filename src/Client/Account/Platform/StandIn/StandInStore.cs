using System.Text.Json;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>
/// Plays the Android store that the platform code names. Like a real one it remembers a purchase until the game has consumed it, and
/// reports it again whenever its buyer enters the game.
/// </summary>
internal sealed class StandInStore(StandInPlatform platform)
{
    /// <summary>A store without a consume step would remember for ever.</summary>
    private const int MostRemembered = 10;

    private sealed record Purchase(string Order, string ProductId, string Token);

    /// <summary>The number of a player who ascends stays the same, but the server does not.</summary>
    private static string Key => $"StandIn_Purchases_{Common.PlatCode}_{Common.userId}";

    private List<Purchase> Unconsumed
    {
        get => platform.Stage.Secrets.Get(Key) is { Length: > 0 } kept ? JsonSerializer.Deserialize<List<Purchase>>(kept)! : [];
        set => platform.Stage.Secrets.Set(Key, JsonSerializer.Serialize(value.TakeLast(MostRemembered)));
    }

    public void TellPrices(string productIds) => platform.Answer(() =>
        Array.ForEach(productIds.Split(','), id => Main.Instance.setPrice($"{id}|{StandInCashier.PriceOf(id)}")));

    public void Buy(string order, string productId)
    {
        if (ReporterOf(Common.PlatCode) is not { } report)
        {
            platform.Cashier.ChargeAndNotify(
                "@Store", productId, Common.PassBack,
                outcome => Main.Instance.closeWaitWin(outcome is StandInOutcome.Success ? "paySuccess" : ""));
            return;
        }

        StandInCashier.Charge("@Store", productId, (_, receipt) =>
        {
            if (receipt is { } paid)
            {
                var purchase = new Purchase(order, productId, paid.Token);
                Unconsumed = [.. Unconsumed, purchase];
                report(purchase);
            }

            Main.Instance.closeWaitWin("");
        });
    }

    public void ReportUnconsumed() => platform.Answer(() => Unconsumed.ForEach(purchase => ReporterOf(Common.PlatCode)?.Invoke(purchase)));

    /// <param name="kept">The token, or a report that holds it.</param>
    public void Consume(string kept) =>
        Unconsumed = Unconsumed.FindAll(purchase => !kept.Contains(purchase.Token, StringComparison.Ordinal));

    /// <summary>Null for the smaller stores, which report to the back-end.</summary>
    private static Action<Purchase>? ReporterOf(int store) => store switch
    {
        PlatCode.GooglePlay or PlatCode.GooglePlay_JP => purchase =>
        {
            var receipt = StandInReceipt.Of(purchase.Token);
            Main.Instance.googlePlayPaySuccess($"{receipt.Transaction}|{purchase.Token}|{purchase.Order}|{receipt.Signature}");
        },
        PlatCode.Huawei or PlatCode.Huawei_CL or PlatCode.Huawei_JP => purchase => Main.Instance.huaweiPaySuccess(JsonSerializer.Serialize(
            new
            {
                developerPayload = $"{Common.serverId},{purchase.Order}", productId = purchase.ProductId, purchaseToken = purchase.Token,
            })),
        PlatCode.Amazon or PlatCode.Amazon_JP => purchase =>
            Main.Instance.amazonPaySuccess($"{purchase.Token}|{purchase.Order}|{Common.userId}"),
        PlatCode.Samsung or PlatCode.Samsung_JP => purchase => Main.Instance.samsungPaySuccess($"{purchase.Token}|{purchase.Order}"),
        _ => null,
    };
}
