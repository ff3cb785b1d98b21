/*
 * Sends the order held in Common to the channel service, then ends the wait when the service
 * reports success, failure or cancellation.
 */
namespace Voidrim.Client;

/// <summary>
/// Payments through the channel service, which tells the back-end of them itself. The pass-back text stays out of the log.
/// </summary>
public sealed partial class SDK_Q
{
    public void onPay()
    {
        var (product, user) = (IncClass.FindProduct(Common.payGameId), Common.userVo);
        // If the product is not found, the order still goes out, with the product id as its name
        // and a price of 0. The role's texts must keep the order that IChannelService.Pay lists.
        Service?.Pay(
            new($"{Common.payGameId}", product?.productName ?? Common.productId, Count: 1, product?.price ?? 0, Common.PassBack,
                $"{Common.orderId}"),
            [
                $"{user.money}", $"{Common.userId}", $"{IncClass.getUserLv()}", Common.userName, "无", $"{Common.serverId}",
                Common.serverName,
                $"{user.vip_lv}", $"{user.reg_time}",
            ]);
    }

    public void onPaySuccess(string orderId, string cpOrderId) => EndPayment(nameof(onPaySuccess), orderId, cpOrderId, "paySuccess");

    public void onPayFailed(string orderId, string cpOrderId) => EndPayment(nameof(onPayFailed), orderId, cpOrderId);

    public void onPayCancel(string orderId, string cpOrderId) => EndPayment(nameof(onPayCancel), orderId, cpOrderId);

    /// <summary>
    /// The ids are only logged. An empty word matches no case in closeWaitWin, which then just
    /// hides the wait window and clears isPaying.
    /// </summary>
    private static void EndPayment(string title, string orderId, string cpOrderId, string word = "")
    {
        showLog(title, $"orderId: {orderId}, cpOrderId: {cpOrderId}");
        Main.Instance.closeWaitWin(word);
    }
}
