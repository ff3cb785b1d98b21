namespace Voidrim.Client;

/// <summary>Chat, friends and rankings.</summary>
public static partial class Common
{
    public static List<long> myFriendVos = [];
    public static List<long> myBlackVos = [];

    /// <summary>With whom the next window talks.</summary>
    public static long friendUserId;
    public static int chatChanel;

    /// <summary>What the chat's field begins with, such as a link to a place, and the thing on the map that is shared by it.</summary>
    public static string? chatInfo;
    public static short chatMapSortId;
    public static long chatMapId;
    public static int chatResId;

    /// <summary>The tab with which the rankings open; see <see cref="UserRankWin"/>.</summary>
    public static int showRankType = 1;
}
