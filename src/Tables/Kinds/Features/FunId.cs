/*
 * Names the numbers of features, so that code can refer to one without a bare figure, and picks
 * two groups out of them. BeginsBeyondStarterSystem asks IsOfCamps first and then tests four more
 * features itself, so whatever joins the camp group also counts as beyond the starter system. Both
 * methods look at the number alone, and a number they do not list gives false.
 */
namespace Voidrim.Tables;

/// <summary>Features that open in the course of the game, as <see cref="unlock_fun_config"/> numbers them.</summary>
public static class FunId
{
    /// <summary>
    /// In spite of their names these are numbers and not flags: whether a feature is open has to be
    /// looked up by them. The numbering has gaps, so it can't be counted through.
    /// </summary>
    public const int isOpenRaid = 2;
    public const int isOpenTrading = 3;
    public const int isOpenScience = 4;
    public const int isOpenArena = 5;
    public const int isOpenRigFactory = 6;
    public const int isOpenInterior = 8;
    public const int isOpenMarch = 9;
    public const int isOpenMap = 10;
    public const int isOpenChallenge = 11;
    public const int isOpenBattleScience = 12;
    public const int isOpenBaseBattle = 14;
    public const int isOpenBuyRes = 15;
    public const int isOpenForamtion = 17;
    public const int isOpenMineBattle = 20;
    public const int isOpenLeagueTask = 23;
    public const int isOpenDestroyRig = 32;
    public const int isOpenTask = 38;
    public const int isOpenLeague = 39;
    public const int isOpenBag = 40;
    public const int isOpenCard = 41;
    public const int isOpenRig = 42;
    public const int isOpenHero = 43;
    public const int isOpenBattleList = 45;
    public const int isOpenActivtyCenter = 46;
    public const int isOpenWeekSign = 47;
    public const int isOpenFireHero = 50;
    public const int isOpenStarExplore = 51;
    public const int isOpenWorldMap = 52;
    public const int isOpenOnceGift = 119;
    public const int isOpenDailyGift = 120;
    public const int isOpenWorldCamp = 121;
    public const int isOpenModule = 122;
    public const int isOpenWormholeBattle = 123;
    public const int isOpenJoinQQ = 126;
    public const int isOpenRealTimeArena = 127;
    public const int isOpenShop = 128;
    public const int isOpenRaidTeam = 129;
    public const int isOpenPolicy = 130;
    public const int isOpenManorSupport = 131;
    public const int isOpenManorPatrol = 132;
    public const int isOpenHistory = 133;
    public const int isOpenBattlePass = 203;
    public const int isOpenRally = 205;
    public const int isOpenFortress = 206;

    /// <summary>Leagues and camps begin beyond the starter system, and with them what their members do together.</summary>
    public static bool BeginsBeyondStarterSystem(int feature) =>
        IsOfCamps(feature) || feature is isOpenLeague or isOpenLeagueTask or isOpenBaseBattle or isOpenRally;

    /// <summary>
    /// Both numbers also pass BeginsBeyondStarterSystem: 206 is true here and there, while 39 is
    /// false here and true only there.
    /// </summary>
    public static bool IsOfCamps(int feature) => feature is isOpenWorldCamp or isOpenFortress;
}
