namespace Voidrim.Client;

/// <summary>
/// The app's own code on Android, called by the names of its methods; it answers by calling methods of <see cref="Main"/>. A desktop has
/// none: nothing happens.
/// </summary>
public static class SDK_Android
{
    private const string Activity = "activity";
    private const string Application = "application";
    private const string Push = "push";

    public delegate void Call(string target, string method, string[] arguments);

    public static Call? Bridge { get; set; }

    public static void doInitSdk() => Tell(Activity, "initSdk");

    public static void doInitPush() => Tell(Push, "initPush");

    public static void setGUId(string guid) => Tell(Activity, "setGUId", guid);

    public static void doLogin(string chanleId) => Tell(Activity, "doLogin", chanleId);

    public static void doLoginOut() => Tell(Activity, "doLoginOut");

    public static void loginSuccess() => Tell(
        Activity, "sendLoginSuccess", $"{Common.loginState}", $"{Common.serverId}", Common.serverName, $"{Common.userId}", Common.userName,
        $"{IncClass.getUserLv()}", $"{Common.userVo.money}", $"{Common.userVo.vip_lv}", $"{Common.userVo.reg_time}");

    public static void updateDownload() => Tell(Application, "updateDownload", Common.UpdateDownloadUrl);

    public static void joinQQGroup(string key) => Tell(Activity, "joinQQGroup", key);

    public static void shareUrl(string type, string url, string info) => Tell(Activity, "shareUrl", type, url, info);

    public static void evaluateApp() => Tell(Activity, "evaluateApp");

    /// <summary>A service that fails must not keep anybody from playing.</summary>
    private static void Tell(string target, string method, params string[] arguments)
    {
        try
        {
            Bridge?.Invoke(target, method, arguments);
        }
        catch (Exception error)
        {
            Engine.Log.Warn($"The platform's {method} has failed ({error.GetType().Name})");
        }
    }
}
