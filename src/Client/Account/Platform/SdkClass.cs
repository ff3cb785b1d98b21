/*
 * Routes what the game asks of its platform. Common.PlatCode is turned into one Service value,
 * worked out anew at each use, and most entry points switch on it to reach SDK_Android, SDK_Q or
 * IncClass; a service without a case there is passed over silently. OnStart does the set-up for
 * each service, and the three role events share Report. A few calls, such as evaluateApp and
 * sendRecordEvent, skip the switch and go to SDK_Android on every build.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Hands each errand to the service that the build's platform code names. Where there is none, nothing happens.</summary>
public sealed partial class SdkClass : Component
{
    private enum Service
    {
        None,
        OwnAndroid,
        Apple,
        Android,
        Channel,
    }

    /// <summary>The build is sold in many app stores, through the channel service.</summary>
    public static bool IsChannel => Current is Service.Channel;

    /// <summary>The platform itself knows who the player is; builds with smaller codes have accounts of their own.</summary>
    public static bool HasLogin => Common.PlatCode >= PlatCode.FirstStore;

    /// <summary>
    /// The named codes stand first, so they keep their service even where a range below would also
    /// take them. LastStore itself lies in neither range that it borders and ends as None, which is
    /// why setUID has to name it separately.
    /// </summary>
    private static Service Current => Common.PlatCode switch
    {
        PlatCode.OurAndriod or PlatCode.OurAndriod_Inter => Service.OwnAndroid,
        PlatCode.AppStoreIOS_EN or PlatCode.AppStoreIOS_CN or PlatCode.AppStoreIOS_JP => Service.Apple,
        > PlatCode.LastStore => Service.Channel,
        >= PlatCode.FirstAndroidStore and < PlatCode.LastStore => Service.Android,
        >= PlatCode.FirstStore and < PlatCode.FirstAndroidStore => Service.Apple,
        _ => Service.None,
    };

    public static void login()
    {
        switch (Current)
        {
            case Service.Android:
                SDK_Android.doLogin("");
                break;
            case Service.Channel:
                SDK_Q.Instance?.onLogin();
                break;
        }
    }

    public static void loginOut()
    {
        switch (Current)
        {
            case Service.Android:
                SDK_Android.doLoginOut();
                break;
            case Service.Channel:
                SDK_Q.Instance?.onLogout();
                break;
        }
    }

    public static void onCreateRole() => Report(RoleReport.Created, channel => channel.onCreatRole());

    public static void onEnterGame() => Report(RoleReport.Entered, channel => channel.onEnterGame());

    public static void onRoleUpLv() => Report(RoleReport.LevelledUp, channel => channel.onUpdateRoleInfo());

    /// <summary>The player's number, as the back-end knows the platform's user.</summary>
    public static void setUID(string str)
    {
        // A channel build also hands its number to SDK_Android, not to SDK_Q. LastStore is tested
        // by its code because Current gives None for it.
        if (Current is Service.Android or Service.Channel || Common.PlatCode == PlatCode.LastStore)
        {
            SDK_Android.setGUId(str);
        }
    }

    /// <summary>The same for the Android shops alone.</summary>
    public static void setUID_Spicial(string str)
    {
        if (Current is Service.Android)
        {
            SDK_Android.setGUId(str);
        }
    }

    /// <summary>Leads to a new version of the game.</summary>
    public static void updateDonwload()
    {
        switch (Current)
        {
            case Service.OwnAndroid:
                SDK_Android.updateDownload();
                break;
            // The condition belongs to the Apple label alone, and both labels share the call. An
            // Apple code below FirstStore matches no case here, so nothing opens.
            case Service.Apple when HasLogin:
            case Service.Android:
                IncClass.gotoDownload();
                break;
        }
    }

    public static void joinQQGroup()
    {
        SDK_Android.joinQQGroup(Common.QQGroupKey ?? "");
        SDK_Android.copyText(Common.QQGroup ?? "");
        // On Android the copying is left to copyText; elsewhere the desktop clipboard is set here,
        // so that the tip below holds true.
        if (!Platform.IsAndroid)
        {
            // The tip says that the number has been copied.
            Main.Instance.Stage.Desktop.Clipboard = Common.QQGroup ?? "";
        }

        IncClass.tipWin(IncClass.Inter(Say.GroupNumberCopied, Common.QQGroup));
    }

    public static void shareUrl(string type, string url, string info)
    {
        if (Platform.Android is null)
        {
            Platform.Sharing?.Share(type, url, info);
        }
        else
        {
            SDK_Android.shareUrl(type, url, info);
        }
    }

    public static void evaluateApp() => SDK_Android.evaluateApp();

    public static void sendRecordEvent(string winName) => SDK_Android.sendRecordEvent(winName);

    protected override void OnStart()
    {
        switch (Current)
        {
            case Service.OwnAndroid:
                // Report makes the same test before loginSuccess, so the game's own Android build
                // reports role events only where the SDK was also started here. Push starts either
                // way.
                if (Common.ChanelIdAD.Length > 0)
                {
                    SDK_Android.doInitSdk();
                }

                SDK_Android.doInitPush();
                break;
            case Service.Android:
                SDK_Android.doInitSdk();
                break;
            case Service.Channel:
                SDK_Q.Instance?.onChannelType();
                SDK_Android.doInitPush();
                break;
        }
    }

    private static void Report(RoleReport what, Action<SDK_Q> tellChannel)
    {
        // Stored before the switch, so it changes on builds without a service too. loginSuccess
        // takes no argument to tell the events apart, so the state has to be in place before that
        // call.
        Common.loginState = (int)what;
        switch (Current)
        {
            // The length test guards only this label; Service.Android always reports. With
            // OwnAndroid and an empty ChanelIdAD no case matches, and only loginState has changed.
            case Service.OwnAndroid when Common.ChanelIdAD.Length > 0:
            case Service.Android:
                SDK_Android.loginSuccess();
                break;
            case Service.Channel when SDK_Q.Instance is { } channel:
                tellChannel(channel);
                break;
        }
    }
}
