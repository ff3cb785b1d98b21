using System.Security.Cryptography;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// Plays the platform that the start-up file names, so that every build can be used on a desktop. It lies beside <see cref="Main"/> and
/// outlives it, as a real platform outlives a return to the login. Nothing of it leaves this computer.
/// </summary>
public sealed class StandInPlatform : Component
{
    private const string PushIdKey = "StandIn_PushId";

    public StandInAccounts Accounts => field ??= new StandInAccounts(Stage);

    internal StandInCashier Cashier => field ??= new StandInCashier(this);

    internal StandInNotices Notices => field ??= new StandInNotices(this);

    /// <summary>What a push service would call this device.</summary>
    public string PushId
    {
        get
        {
            if (!Stage.Preferences.Has(PushIdKey))
            {
                Stage.Preferences.Set(PushIdKey, RandomNumberGenerator.GetHexString(32, lowercase: true));
            }

            return Stage.Preferences.GetText(PushIdKey);
        }
    }

    /// <param name="channel">What the start-up file says of the shop.</param>
    public static void Install(Stage stage, IReadOnlyDictionary<string, string> channel)
    {
        if (stage.Root.Find(nameof(StandInPlatform)) is { } running)
        {
            running.MoveLast();
            return;
        }

        var platform = new Node(nameof(StandInPlatform), stage.Root).Add<StandInPlatform>();
        Platform.Android = Platform.IsAndroid ? new StandInAndroid(platform) : null;
        Platform.Channel = SdkClass.IsChannel ? new StandInChannel(platform, channel) : null;
        Platform.GameCenter = Platform.Kind is PlatformKind.IOS ? new StandInGameCenter(platform) : null;
        Platform.Push = Platform.IsPhone ? new StandInPush(platform) : null;
        Platform.AppStore = Platform.Kind is PlatformKind.IOS ? platform.Cashier : null;
        Platform.WebView = platform.Cashier;
        Platform.Sharing = new StandInSharing(platform);
        Platform.InstalledPackages = channel.TryGetValue("Packages", out var packages)
            ? packages.Split(',')
            : [Wallet.WeChat, Wallet.Alipay];
        Platform.Vibrate = Platform.IsPhone ? () => Note("the phone vibrates") : null;
        platform.Answer(platform.Notices.SendUnanswered);
    }

    /// <summary>Platforms answer later, not inside the call.</summary>
    public void Answer(Action answer) => Later(0, answer);

    /// <summary>For calls that only tell the platform something.</summary>
    public static void Note(string what) => Log.Info($"Stand-in platform: {what}");
}
