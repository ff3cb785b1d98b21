namespace Voidrim.Client;

/// <summary>The game server that the player is on.</summary>
public static partial class Common
{
    public static int serverId;
    public static string serverName = "";
    public static string serverIp = "";
    public static int serverPort = 8888;
    public static int serverState;

    /// <summary>The server on which the role was born, if that has been merged into this one; else 0.</summary>
    [Lasting] public static int initServerId;
    public static int civilizationLv;

    /// <summary>The server's clock; it runs on locally between two heartbeats.</summary>
    public static DateTime systemTime;
}
