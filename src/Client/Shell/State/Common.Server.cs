namespace Voidrim.Client;

/// <summary>The chosen game server.</summary>
public static partial class Common
{
    public static int loginState = 1;
    public static int civilizationLv;

    /// <summary>The role that was played last: it stays chosen when the player comes back to the login.</summary>
    public static long preUserId;
    public static int preServerId;
    public static string serverName = "";
    public static int initServerId;
    public static int serverId;
    public static string serverIp = "";
    public static int serverState;
    public static int serverPort = 8888;
    public static string autoLoginServerIp = "";
    public static int autoLoginServerPort;
    public static string serverVerStr = "";
}
