/*
 * Passes each call to Platform.Android as a target, a method name and a list of texts. Most
 * methods are one-line wrappers round Tell, which turns an exception into a warning and false.
 * readyPay and the paySuccess without parameters go through TellOfOrder, which adds the current
 * order and player. The method names are plain strings, so the compiler does not notice a misspelt
 * one.
 */
using System.Globalization;
using static Voidrim.Client.AndroidTarget;

namespace Voidrim.Client;

/// <summary>Calls the app's own code on Android by the names of its methods. On other platforms nothing happens.</summary>
public static class SDK_Android
{
    public static void doInitSdk() => Tell(Activity, "initSdk");

    public static void doInitPush() => Tell(Push, "initPush");

    public static void setGUId(string guid) => Tell(Activity, "setGUId", guid);

    public static void doLogin(string chanleId) => Tell(Activity, "doLogin", chanleId);

    public static void doLoginOut() => Tell(Activity, "doLoginOut");

    /// <summary>
    /// The nine texts carry no names, so their order is their only meaning; a value put in the
    /// middle would shift the rest.
    /// </summary>
    public static void loginSuccess() => Tell(
        Activity, "sendLoginSuccess", $"{Common.loginState}", $"{Common.serverId}", Common.serverName, $"{Common.userId}", Common.userName,
        $"{IncClass.getUserLv()}", $"{Common.userVo.money}", $"{Common.userVo.vip_lv}", $"{Common.userVo.reg_time}");

    public static void updateDownload() => Tell(Application, "updateDownload", Common.UpdateDownloadUrl);

    public static void copyText(string str) => Tell(Application, "copyText", str);

    public static void joinQQGroup(string key) => Tell(Activity, "joinQQGroup", key);

    public static void shareUrl(string type, string url, string info) => Tell(Activity, "shareUrl", type, url, info);

    public static void evaluateApp() => Tell(Activity, "evaluateApp");

    public static void sendRecordEvent(string winName) => Tell(Activity, "sendRecordEvent", winName);

    /// <summary>False if the store has not got the order.</summary>
    public static bool readyPay() => TellOfOrder("readyPay");

    public static void paySuccess() => TellOfOrder("paySuccess");

    /// <summary>
    /// Sends the same method name as the overload without parameters, but with two texts from the
    /// caller instead of nine about the current order.
    /// </summary>
    public static void paySuccess(string __payGameId, string __rmb) => Tell(Activity, "paySuccess", __payGameId, __rmb);

    public static void setPrice(string __productId) => Tell(Activity, "setPrice", __productId);

    public static void consumePurchase(string __token) => Tell(Activity, "consumePurchase", __token);

    public static void googlePlayConsumePurchase(string __token) => Tell(Activity, "googlePlayConsumePurchase", __token);

    public static void samsungConsumePurchase(string __purchaseId) => Tell(Activity, "samsungConsumePurchase", __purchaseId);

    /// <summary>
    /// False if there is no Android side, no ordered product, or the call threw. SdkClass.pay
    /// stores readyPay's result in Common.isPaying, so false ends the payment there. The null check
    /// is needed because Tell returns true when there is no Android side. The invariant culture
    /// writes a price of 6.5 as "6.5" even where a decimal comma is usual.
    /// </summary>
    private static bool TellOfOrder(string method) => Platform.Android is not null && IncClass.OrderedProduct() is { } product && Tell(
        Activity, method, $"{Common.orderId}", $"{Common.serverId}", Common.serverName, $"{Common.userId}", Common.userName,
        product.price.ToString(CultureInfo.InvariantCulture), product.productName, product.productId, $"{product.payGameId}");

    /// <summary>A service that fails must not keep anybody from playing.</summary>
    private static bool Tell(AndroidTarget target, string method, params string[] arguments)
    {
        try
        {
            Platform.Android?.Call(target, method, arguments);
            return true;
        }
        catch (Exception error)
        {
            // Only the exception's type is logged; its message and the arguments, which can hold a
            // purchase token, are left out.
            Engine.Log.Warn($"The platform's {method} has failed ({error.GetType().Name})");
            return false;
        }
    }
}
