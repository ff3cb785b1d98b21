namespace Voidrim.Client;

/// <summary>
/// Which windows take a message, the first choice first. The hundreds of a message id are its module, and most modules belong to
/// one window.
/// </summary>
internal static class Routes
{
    public static readonly string[] Root = [nameof(Main)];

    private static readonly Dictionary<int, string[]> ByModule = new()
    {
        [100] = [nameof(LoginWin)],
        [101] = [nameof(CreateRoleWin)],
        [102] = [nameof(Battle)],
        [103] = [nameof(CityWin)],
        [104] = [nameof(ModuleWin)],
        [105] = [nameof(TaskWin)],
        [106] = [nameof(WarWin)],
        [107] = [nameof(RigFactoryWin)],
        [108] = [nameof(Map)],
        [109] = [nameof(BoxWin)],
        [110] = [nameof(HeroWin)],
        [111] = [nameof(ScienceCivilizedWin), nameof(BattleScienceWin)],
        [112] = [nameof(BattleListWin)],
        [113] = [nameof(BattleReportWin)],
        [114] = [nameof(BattleReportListWin)],
        [115] = [nameof(StrengthenWin)],
        [116] = [nameof(RepairWin)],
        [117] = [nameof(StarExplorationWin)],
        [118] = [nameof(EmployHeroWin)],
        [119] = [nameof(PromotionWin)],
        [120] = [nameof(ChooseRoadWin), nameof(CivilizationMapWin)],
        [121] = [nameof(RaidWin)],
        [122] = [nameof(LeagueWin)],
        [123] = [nameof(ChatWin)],
        [124] = [nameof(FortressInfoListWin)],
        [125] = [nameof(SocialWin), nameof(Main)],
        [127] = [nameof(BagWin)],
        [128] = [nameof(UserInfoWin), nameof(NpcInfoWin), nameof(BossWin), nameof(FortressInfoWin), nameof(ManorBuildInfoWin),
            nameof(ManorWin), nameof(StargateWin)],
        [129] = [nameof(NewGuideWin)],
        [130] = [nameof(VipWin)],
        [131] = [nameof(SysWin)],
        [132] = [nameof(MineWin)],
        [134] = [nameof(EventWin), nameof(FortressEventWin)],
        [135] = [nameof(MarchWin)],
        [136] = [nameof(SpecialShopWin)],
        [137] = [nameof(TradingWin)],
        [138] = [nameof(LeagueAgreementWin)],
        [139] = [nameof(GeneralWin), nameof(ChallengeWin)],
        [140] = [nameof(InteriorWin)],
        [141] = [nameof(StoryWin)],
        [143] = [nameof(TalkWin)],
        [144] = [nameof(ActivityWin)],
        [145] = [nameof(CivilizationTransferWin), nameof(CivilizationWin)],
        [146] = [nameof(SafeWin), nameof(OperationWin)],
        [148] = [],
        [149] = [nameof(UserRankWin)],
        [151] = [nameof(BuyResWin)],
        [152] = [nameof(BaseBattleWin)],
        [155] = [nameof(FormationWin)],
        [156] = [nameof(Battle)],
        [158] = [nameof(ChessWin)],
        [162] = [nameof(LeagueCompetitionWin)],
        [164] = [nameof(ManorWin), nameof(ManorPortalWin)],
        [165] = [nameof(PositionListWin)],
        [166] = [nameof(ChangeUserHeadWin)],
        [168] = [nameof(DefensSettingWin)],
        [169] = [nameof(HistoryWin)],
        [170] = [nameof(LeagueHelpWin)],
        [171] = [nameof(LeagueGiftWin)],
        [173] = [nameof(StargateWin)],
        [174] = [nameof(BaseBattleWin)],
        [175] = [nameof(LeagueBaseWin)],
        [176] = [nameof(GatherInfoWin)],
        [177] = [nameof(CoreDeviceWin)],
        [178] = [nameof(AreaTipWin)],
        [179] = [nameof(CaptainAssessmentWin)],
        [180] = [nameof(ArenaWin)],
        [181] = [nameof(WorldCampWin)],
        [182] = [nameof(WormholeBattleWin)],
        [183] = [nameof(WantedWin)],
        [184] = [nameof(ShareWin)],
        [185] = [nameof(BattlePassWin)],
        [186] = [nameof(RaidTeamWin)],
        [187] = [nameof(RaidRoomWin)],
        [188] = [nameof(JoinLeagueWin)],
        [189] = [nameof(RaidEndWin)],
        [190] = [nameof(TeamChatWin), nameof(ChatWin)],
        [191] = [nameof(PolicyWin)],
        [192] = [nameof(ManorBuildWin), nameof(ManorPortalWin)],
    };

    /// <summary>Messages that are routed differently from the rest of their module.</summary>
    private static readonly Dictionary<int, string[]> ById = new()
    {
        [10307] = [nameof(BuildingSpeedUpWin)],
        [10311] = [nameof(RepairSpeedUpWin)],
        [10900] = [nameof(BoxWin), nameof(Main)],
        [10904] = [nameof(AutoShopWin), nameof(Main)],
        [10905] = [nameof(AutoShopWin)],
        [10907] = [nameof(EtherGiftWin)],
        [10908] = [nameof(EtherGiftWin)],
        [10909] = [nameof(EtherGiftWin)],
        [10910] = [nameof(EtherGiftWin)],
        [10912] = [nameof(EtherGiftWin)],
        [10913] = [nameof(EtherGiftWin)],
        [11700] = [nameof(StarExplorationWin), nameof(CivilizationMapWin)],
        [11707] = [nameof(CivilizationTravelWin), nameof(CivilizationMapWin)],
        [11708] = [nameof(CivilizationTravelWin), nameof(CivilizationMapWin)],
        [11906] = [nameof(FirstPayWin)],
        [11907] = [nameof(FirstPayWin)],
        [12213] = [nameof(LeagueWin), nameof(ManorWin), nameof(StargateWin)],
        [12214] = [nameof(LeagueWin), nameof(CodeNameWin)],
        [12209] = [nameof(RenameLeagueWin), nameof(LeagueWin)],
        [12236] = [nameof(RenameLeagueWin)],

        // The wait window stays until this reply comes, so it must arrive also without the overlay.
        [13103] = Root,

        // Several windows of module 128 may be open at once; these messages are for one kind of them.
        [12803] = [nameof(ManorWin), nameof(StargateWin)],
        [12805] = [nameof(NpcInfoWin)],
        [12806] = [nameof(FortressInfoWin)],
        [12808] = [nameof(ManorBuildInfoWin)],

        // The hall, whose module it is, is closed while the player sits in a room.
        [18652] = [nameof(RaidRoomWin)],
    };

    public static string[] Of(ushort id) =>
        ById.GetValueOrDefault(id) ?? ByModule.GetValueOrDefault(id / 100) ?? Root;
}
