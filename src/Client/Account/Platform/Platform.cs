namespace Voidrim.Client;

/// <summary>What the game behaves as running on. The start-up file says it.</summary>
public enum PlatformKind
{
    Desktop,
    Android,
    IOS,
}

/// <summary>
/// The platform under the game, and its services. A service that the platform does not have is null. All of them answer on the main
/// thread; <see cref="StandInPlatform"/> plays them.
/// </summary>
public static class Platform
{
    public static PlatformKind Kind { get; set; }

    public static bool IsAndroid => Kind is PlatformKind.Android;

    public static bool IsPhone => Kind is not PlatformKind.Desktop;

    public static IAndroidSide? Android { get; set; }

    public static IChannelService? Channel { get; set; }

    public static IGameCenter? GameCenter { get; set; }

    public static IPushService? Push { get; set; }

    public static IAppStore? AppStore { get; set; }

    public static IWebView? WebView { get; set; }

    public static ISharing? Sharing { get; set; }

    /// <summary>The other apps on the device.</summary>
    public static IReadOnlyList<string> InstalledPackages { get; set; } = [];

    /// <summary>Makes the device vibrate once.</summary>
    public static Action? Vibrate { get; set; }
}
