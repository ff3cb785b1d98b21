/*
 * Holds one pending request in plain static fields: a second write before the read replaces the
 * first, and nothing here queues or checks the values. None of the fields carries
 * LastingAttribute, so the static constructor of Common records their starting values by
 * reflection, and ClearPlayer writes those back. A new static field added here joins that reset
 * without further code, unless it is const, readonly or marked as lasting.
 */
namespace Voidrim.Client;

/// <summary>What to open on arrival: set by a navigation step, read and cleared by the window that opens.</summary>
public static partial class Common
{
    public static string autoOpenWin = "";
    public static int autoOpenCoreId;
    public static int autoOpenItemId;
    public static int autoOpenBuildId;
    public static int autoOpenScienceId;
    public static int autoOpenSpaceTowerBuildId;
    public static int autoOpenBaseBattlePosition;
    public static long autoOpenRigId;
    /// <summary>
    /// Starts at 1 where the other numbers start at 0, and ClearPlayer brings back that 1; setting
    /// it to 0 by hand gives a different state from a fresh start.
    /// </summary>
    public static int autoOpenNearMapWinSort = 1;
    public static int autoOpenStrengthenRigType;
    public static int autoOpenEquipTypeId;
    public static int autoOpenUpRigTypeId;
    public static int autoOpenUpRigRank;
    public static int autoOpenManorPlanetId;
    public static int autoOpenStargateId;
    public static int autoOpenMapManorPlanetId;
    public static int autoOpenMapStargateId;
    public static long autoOpenManorBusinessHeroId;
    public static int autoOpenBattleListType;
    public static int autoOpenExplorationType;
    public static int autoOpenActivityType;
    public static int autoOpenBoxWinType;
    public static int autoOpenArenaType;
    public static int autoOpenWorldCampType;
    public static int autoOpenleagueWinType;
    public static int autoOpenRaidTeamWinType;
    public static int autoOpenSocialType;
    public static int autoOpenMapType;

    // The next window points at a button.
    public static bool isTipMinLvBuildButton;
    public static bool isTipBuildUpButton;
    public static bool isTipTradeButton;
    public static bool isTipStrengthenButton;
    public static bool isTipRigFactoryButton;
    public static bool isTipScienceButton;
    public static bool isTipEmployButton;
    public static bool isTipStoryHardButton;
}
