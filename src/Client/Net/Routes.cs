/*
 * Maps the id of a server message to the names of the windows that may take it, in order of
 * preference. ServerWindows walks that list and returns the first window it finds open; only when
 * none of them is open does it walk the list again among the windows that are closing. So a later
 * choice that is open goes before an earlier one that is fading out, and a message gets one
 * window, not the whole list. The names are looked up as dictionary keys there, so a window has to
 * be registered under exactly the name used here.
 */
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>
/// Which windows take a message, the first choice first. The hundreds of a message id are its module, and most modules belong to
/// one window.
/// </summary>
internal static class Routes
{
    /// <summary>
    /// The last resort, for a message that neither table names. It has to stay above the tables:
    /// static fields are set in the order of the text, and ById stores this array for
    /// recv_pay_moeny. Declared below them, it would still be null at that moment, and Of would
    /// fall through to the module of that message.
    /// </summary>
    public static readonly string[] Root = [nameof(Main)];

    /// <summary>
    /// The key is the message id divided by 100, so 11100 to 11199 come under 111. Order within an
    /// entry matters: a message of module 125 goes to SocialWin while that is open, and otherwise
    /// to Main. An empty entry, as for 148, differs from a missing one: it names no window, so none
    /// is found, whereas a module without an entry, such as 126, goes to Root. A key written twice
    /// still compiles, and the later entry replaces the earlier one.
    /// </summary>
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
        [recv_fast_build_up.Id] = [nameof(BuildingSpeedUpWin)],
        [recv_fast_repair_build.Id] = [nameof(RepairSpeedUpWin)],
        [recv_lottery_prize.Id] = [nameof(BoxWin), nameof(Main)],
        [recv_lottery_prize_game_money.Id] = [nameof(AutoShopWin), nameof(Main)],
        [recv_lottery_get_prize_list.Id] = [nameof(AutoShopWin)],
        [recv_get_pond_goods.Id] = [nameof(EtherGiftWin)],
        [recv_open_pond_goods.Id] = [nameof(EtherGiftWin)],
        [recv_open_pond_item.Id] = [nameof(EtherGiftWin)],
        [recv_ref_pond_goods_log.Id] = [nameof(EtherGiftWin)],
        [recv_quit_pond_item.Id] = [nameof(EtherGiftWin)],
        [recv_receive_pond_goods.Id] = [nameof(EtherGiftWin)],
        [recv_get_explore_info.Id] = [nameof(StarExplorationWin), nameof(CivilizationMapWin)],
        [recv_receive_unlock_goods.Id] = [nameof(CivilizationTravelWin), nameof(CivilizationMapWin)],
        [recv_get_area_explore_info.Id] = [nameof(CivilizationTravelWin), nameof(CivilizationMapWin)],
        [recv_get_frist_pay_goods_list.Id] = [nameof(FirstPayWin)],
        [recv_receive_frist_pay.Id] = [nameof(FirstPayWin)],
        [recv_ref_guild_member_list.Id] = [nameof(LeagueWin), nameof(ManorWin), nameof(StargateWin)],
        [recv_update_guild_nickname.Id] = [nameof(LeagueWin), nameof(CodeNameWin)],
        [recv_update_guild_name.Id] = [nameof(RenameLeagueWin), nameof(LeagueWin)],
        [recv_get_use_icon_list.Id] = [nameof(RenameLeagueWin)],

        // The wait window stays until this reply comes, so it must arrive also without the overlay.
        [recv_pay_moeny.Id] = Root,

        // Several windows of module 128 may be open at once; these messages are for one kind of them.
        [recv_map_planet_info.Id] = [nameof(ManorWin), nameof(StargateWin)],
        [recv_ref_team_rig_info.Id] = [nameof(NpcInfoWin)],
        [recv_get_world_camp_fort_info.Id] = [nameof(FortressInfoWin)],
        [recv_fast_planet_make_build.Id] = [nameof(ManorBuildInfoWin)],

        // The hall, whose module it is, is closed while the player sits in a room.
        [recv_set_user_room_team.Id] = [nameof(RaidRoomWin)],
    };

    /// <summary>
    /// The exact id goes before the module, and the module before Root. Each step falls through
    /// only on null, which a missing key gives, so an empty list ends the search. An entry in ById
    /// replaces the list of the module and does not add to it, so it must repeat a window of the
    /// module that should still be asked. The division drops the last two digits: 12345 gives 123
    /// and so ChatWin, unless ById has that id. The arrays of the tables themselves are returned,
    /// so callers must only read them.
    /// </summary>
    public static string[] Of(ushort id) =>
        ById.GetValueOrDefault(id) ?? ByModule.GetValueOrDefault(id / 100) ?? Root;
}
