namespace Voidrim.Client;

/// <summary>What the platform has told about the player.</summary>
public static partial class Common
{
    public static int loginState = 1;
    public static string gamecenterUserName = "";
    public static string gamecenterUserId = "";
    public static string? QQGroup;
    public static string? QQGroupKey;

    /// <summary>This device's address for notifications, and the one that the server knows.</summary>
    [Lasting] public static string pushClientId = "";
    public static string pushServerClientId = "";

    /// <summary>The channel lets the player in although the age is not proven.</summary>
    public static bool isAllowEnterGame = true;
}
