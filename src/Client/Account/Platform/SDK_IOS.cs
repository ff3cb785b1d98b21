namespace Voidrim.Client;

/// <summary>
/// The counterpart of <see cref="SDK_Android"/> on an iPhone. The app has no code of its own there, so every call does nothing; players
/// log in through <see cref="GameCenterManager"/>.
/// </summary>
public static class SDK_IOS
{
    public static void doInitSdk() { }

    public static void doLogin() { }

    public static void loginCheck() { }

    public static void loginSuccess() { }

    public static void sendSetUID(string str) { }

    public static void sendLogOut() { }

    public static void resetRedPoint() { }

    public static void doJoinQQGroup() { }

    public static void doCopyText(string str) { }

    public static void doShareUrl(string type, string url, string info) { }

    public static void doEvaluateApp() { }

    public static void readyPay() { }

    public static void doSetPrice(string productIds) { }

    public static void doPaySuccess(int payGameId, int rmb) { }
}
