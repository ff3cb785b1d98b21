/*
 * Passes loose values between windows through static fields, each holding just the last value
 * written. None is marked as lasting, so ClearPlayer returns them to their starting values. For
 * NowWin that means null: the reference is dropped, but the node itself is not closed.
 */
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>What else one window leaves for the next.</summary>
public static partial class Common
{
    public static float payPrice;
    public static int shopType;
    /// <summary>
    /// Starts as null, unlike the other strings here, which start empty; ClearPlayer restores that
    /// null, so readers must allow for it.
    /// </summary>
    public static string? chatInfo;
    public static short chatMapSortId;
    public static long chatMapId;
    public static int chatResId;
    public static string storyName = "";
    public static string storyWinInfo = "";
    public static string storyLoseInfo = "";
    public static int userGeneralId;
    public static long friendUserId;
    public static long chooseHeroId;
    public static bool isUseAddRepair;
    public static long moveTargetId;
    public static int moveTargetSortId;
    public static int moveMapX;
    public static int moveMapY;
    public static int payGameId;
    public static string productId = "";
    public static string productName = "";
    public static string receipt = "";
    public static long orderId;

    /// <summary>The window that was opened last.</summary>
    public static Node? NowWin;
}
