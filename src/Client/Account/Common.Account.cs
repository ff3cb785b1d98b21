using System.Text.Json;

namespace Voidrim.Client;

/// <summary>The login, and the account that has logged in.</summary>
public static partial class Common
{
    /// <summary>Notices of the operator, an array of "title" and "info"; none if there are none.</summary>
    [Lasting] public static JsonElement? noticeVos;

    public static List<ServerVo> allServerVos = [];
    public static List<RoleVo> allRoleVos = [];

    public static string accountStr = "";
    public static string password = "";
    [Lasting] public static string openId = "";
    public static bool isBindMail;
    public static bool isBindPhone;

    /// <summary>The account is no guest's.</summary>
    public static bool isAcccount;

    /// <summary>The player has chosen its name and password.</summary>
    public static bool isMyAccount;

    /// <summary>The game was left on purpose for a moment, and the login goes straight back into it.</summary>
    [Lasting] public static bool isAutoLogin;

    /// <summary>Where the login goes instead, after an ascension; empty and 0 for the chosen server.</summary>
    [Lasting] public static string autoLoginServerIp = "";
    [Lasting] public static int autoLoginServerPort;

    /// <summary>The role that was played last: it stays chosen when the player comes back to the login.</summary>
    [Lasting] public static long preUserId;
    public static int preServerId;

    /// <summary>The versions of the game that the chosen server accepts, with "," between them.</summary>
    public static string serverVerStr = "";

    /// <summary>How to reach the operator.</summary>
    public static string Connect_Info = "";

    /// <summary>The first choice of a server since the game was started goes straight in.</summary>
    [Lasting] public static bool isFirstLoad = true;

    /// <summary>The law limits how long a minor plays. Players whose age is not known, 0, count as minors.</summary>
    public static bool isNeedCheckId;
    public static short userAge;

    /// <summary>How long the player has played today, in seconds.</summary>
    [Lasting] public static int checkIdOnlineTime;
}
