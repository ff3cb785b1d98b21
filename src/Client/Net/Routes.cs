namespace Voidrim.Client;

/// <summary>
/// Which windows take a message, the first choice first. The hundreds of a message id are its module, and most modules belong to
/// one window.
/// </summary>
internal static class Routes
{
    public static readonly string[] Root = ["Main"];

    private static readonly Dictionary<int, string[]> ByModule = new()
    {
        [100] = ["LoginWin"],
        [101] = ["CreateRoleWin"],
        [102] = ["Battle"],
        [103] = ["CityWin"],
        [104] = ["ModuleWin"],
        [105] = ["TaskWin"],
        [106] = ["WarWin"],
        [107] = ["RigFactoryWin"],
        [108] = ["Map"],
        [109] = ["BoxWin"],
        [110] = ["HeroWin"],
        [111] = ["ScienceCivilizedWin", "BattleScienceWin"],
        [112] = ["BattleListWin"],
        [113] = ["BattleReportWin"],
        [114] = ["BattleReportListWin"],
        [115] = ["StrengthenWin"],
        [116] = ["RepairWin"],
        [117] = ["StarExplorationWin"],
        [118] = ["EmployHeroWin"],
        [119] = ["PromotionWin"],
        [120] = ["ChooseRoadWin", "CivilizationMapWin"],
        [121] = ["RaidWin"],
        [122] = ["LeagueWin"],
        [123] = ["ChatWin"],
        [124] = ["FortressInfoListWin"],
        [125] = ["SocialWin", "Main"],
        [127] = ["BagWin"],
        [128] = ["UserInfoWin", "NpcInfoWin", "BossWin", "FortressInfoWin", "ManorBuildInfoWin", "ManorWin", "StargateWin"],
        [129] = ["NewGuideWin"],
        [130] = ["VipWin"],
        [131] = ["SysWin"],
        [132] = ["MineWin"],
        [134] = ["EventWin", "FortressEventWin"],
        [135] = ["MarchWin"],
        [136] = ["SpecialShopWin"],
        [137] = ["TradingWin"],
        [138] = ["LeagueAgreementWin"],
        [139] = ["GeneralWin", "ChallengeWin"],
        [140] = ["InteriorWin"],
        [141] = ["StoryWin"],
        [143] = ["TalkWin"],
        [144] = ["ActivityWin"],
        [145] = ["CivilizationTransferWin", "CivilizationWin"],
        [146] = ["SafeWin", "OperationWin"],
        [148] = [],
        [149] = ["UserRankWin"],
        [151] = ["BuyResWin"],
        [152] = ["BaseBattleWin"],
        [155] = ["FormationWin"],
        [156] = ["Battle"],
        [158] = ["ChessWin"],
        [162] = ["LeagueCompetitionWin"],
        [164] = ["ManorWin", "ManorPortalWin"],
        [165] = ["PositionListWin"],
        [166] = ["ChangeUserHeadWin"],
        [168] = ["DefensSettingWin"],
        [169] = ["HistoryWin"],
        [170] = ["LeagueHelpWin"],
        [171] = ["LeagueGiftWin"],
        [173] = ["StargateWin"],
        [174] = ["BaseBattleWin"],
        [175] = ["LeagueBaseWin"],
        [176] = ["GatherInfoWin"],
        [177] = ["CoreDeviceWin"],
        [178] = ["AreaTipWin"],
        [179] = ["CaptainAssessmentWin"],
        [180] = ["ArenaWin"],
        [181] = ["WorldCampWin"],
        [182] = ["WormholeBattleWin"],
        [183] = ["WantedWin"],
        [184] = ["ShareWin"],
        [185] = ["BattlePassWin"],
        [186] = ["RaidTeamWin"],
        [187] = ["RaidRoomWin"],
        [188] = ["JoinLeagueWin"],
        [189] = ["RaidEndWin"],
        [190] = ["TeamChatWin", "ChatWin"],
        [191] = ["PolicyWin"],
        [192] = ["ManorBuildWin", "ManorPortalWin"],
    };

    /// <summary>Messages that are routed differently from the rest of their module.</summary>
    private static readonly Dictionary<int, string[]> ById = new()
    {
        [10307] = ["BuildingSpeedUpWin"],
        [10311] = ["RepairSpeedUpWin"],
        [10904] = ["AutoShopWin"],
        [10905] = ["AutoShopWin"],
        [10907] = ["EtherGiftWin"],
        [10908] = ["EtherGiftWin"],
        [10909] = ["EtherGiftWin"],
        [10910] = ["EtherGiftWin"],
        [10912] = ["EtherGiftWin"],
        [10913] = ["EtherGiftWin"],
        [11707] = ["CivilizationTravelWin", "CivilizationMapWin"],
        [11708] = ["CivilizationTravelWin", "CivilizationMapWin"],
        [11906] = ["FirstPayWin"],
        [11907] = ["FirstPayWin"],
        [12214] = ["LeagueWin", "CodeNameWin"],
        [12236] = ["RenameLeagueWin"],

        // The wait window stays until this reply comes, so it must arrive also without the overlay.
        [13103] = Root,

        // Several windows of module 128 may be open at once; these messages are for one kind of them.
        [12803] = ["ManorWin", "StargateWin"],
        [12805] = ["NpcInfoWin"],
        [12806] = ["FortressInfoWin"],
        [12808] = ["ManorBuildInfoWin"],

        // The hall, whose module it is, is closed while the player sits in a room.
        [18652] = ["RaidRoomWin"],
    };

    public static string[] Of(ushort id) =>
        ById.GetValueOrDefault(id) ?? ByModule.GetValueOrDefault(id / 100) ?? Root;
}
