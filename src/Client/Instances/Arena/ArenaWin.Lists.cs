/*
 * Shows the ranking, its rewards, the log of fights and the choice of a channel for sharing one.
 * Ranking and log open in two steps: a click only sends the request, and the box appears when
 * requestData hands over the reply. The rewards need no request, because they arrive with the
 * season and are kept in rewardVos. What is shown follows the mode in Common.battleArenaType and
 * the bracket of its entrance.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The ranking with its rewards, and the log of fights.</summary>
public sealed partial class ArenaWin
{
    [Child("arenaRankBox")] private readonly Node arenaRankBox = null!;
    [Child("arenaRankBox/titleLab{1..2}")] private readonly Label[] titleLabs = null!;
    [Child("arenaRankBox/typeBt{1..4}")] private readonly Button[] typeBts = null!;
    [Child("arenaRankBox/rankGoodsBt")] private readonly Button rankGoodsBt = null!;
    [Child("arenaRankBox/arenaRankListBox/arenaRankListGridBox/arenaRankList")]
    private readonly Grid<ItemArenaWinArenaRankList> arenaRankList = null!;
    [Child("arenaRankBox/myRankList")] private readonly ItemArenaWinArenaRankList myArenaRankList = null!;
    [Child("arenaRankBox/myRankList/noJoinTips")] private readonly Node noJoinTips = null!;
    [Child("rankGoodsBox")] private readonly Node rankGoodsBox = null!;
    [Child("rankGoodsBox/rankGoodsListBox/rankGoodsListGridBox/rankGoodsList")]
    private readonly Grid<ItemArenaWinRankGoodsList> rankGoodsList = null!;
    [Child("logBox")] private readonly Node logBox = null!;
    [Child("logBox/logListBox/logListGridBox/logList")] private readonly Grid<ItemArenaWinLogList> logList = null!;
    [Child("chooseChannelBox")] private readonly Node chooseChannelBox = null!;
    [Child("chooseChannelBox/worldChatBt")] private readonly Button worldChatBt = null!;
    [Child("chooseChannelBox/leagueChatBt")] private readonly Button leagueChatBt = null!;

    private Tabs rankTabs = null!;
    private List<proto_arena_service_rank_goods_info> rewardVos = [];
    /// <summary>
    /// Carries the fight from shareBattle to the click on a channel, which sends it.
    /// </summary>
    private long readyShareBattleId;

    public void shareBattle(long battle)
    {
        readyShareBattleId = battle;
        chooseChannelBox.Active = true;
    }

    /// <summary>
    /// Tabs count from 0 and brackets from 1, so the first tab asks for interval 1.
    /// </summary>
    private static void chooseRankType(int tab) =>
        Net.send(new send_get_arena_service_rank { type = Common.battleArenaType, interval = tab + 1 });

    private static void showLogBox(sbyte mode) => Net.send(new send_get_my_arena_log_list { type = mode });

    private void BindLists()
    {
        rankTabs = new Tabs(typeBts, chooseRankType);
        foreach (var (index, tab) in typeBts.Index())
        {
            // Written once, at creation, from the champions' rows of the table; index 0 takes
            // bracket 1.
            tab.Node.Find<Label>("typeNameLab")!.Text = arena_service_config.Of(ArenaMode.Champions, index + 1).RankName;
        }

        rankGoodsBt.Click = _ => showRankGoodsBox();
        worldChatBt.Click = _ => sendShareReport(ChatChannel.World);
        leagueChatBt.Click = _ => sendShareReport(ChatChannel.League);
    }

    private void showRankBox()
    {
        // Starts at the bracket shown or joined, bracket 3 being tab 2. While no bracket is known
        // the click does nothing.
        if (Bracket is { } bracket)
        {
            rankTabs.Choose(bracket.interval - 1);
        }
    }

    private void getArenaRankList(recv_get_arena_service_rank ranking)
    {
        arenaRankBox.Active = true;
        titleLabs[0].Node.Active = Common.battleArenaType == ArenaMode.Champions;
        titleLabs[1].Node.Active = Common.battleArenaType == ArenaMode.Honor;
        arenaRankList.Reset();
        // The key joins server and user, so rows stay apart even if two servers use the same user
        // id.
        arenaRankList.Fill(ranking.rank_list, (row, entry) => row.initData(entry), entry => (entry.server_id, entry.user_id));
        // A player missing from the list still gets a row, built from the last standing in
        // arenaVo.
        myArenaRankList.initData(ranking.rank_list.Find(entry => entry.user_id == Common.userId) ?? new()
        {
            rank = arenaVo.my_rank, integral = arenaVo.score, user_id = Common.userId, short_user_name = ArenaLooks.OwnName,
        });
        // The hint covers two cases: the tab shows another bracket than the player's, or the
        // player has no rank. With bracket 2 joined, tab 3 shows it.
        noJoinTips.Active = ranking.interval != Bracket?.interval || arenaVo.my_rank < 1;
    }

    private void showRankGoodsBox()
    {
        rankGoodsBox.Active = true;
        // Without a bracket the comparison with null matches no prize, and the list comes out
        // empty.
        var prizes = rewardVos.Where(prize => prize.type == Common.battleArenaType && prize.interval == Bracket?.interval);
        rankGoodsList.Fill(prizes, (row, prize) => row.initData(prize), prize => (prize.type, prize.min_rank));
    }

    private void getArenaLog(recv_get_my_arena_log_list log)
    {
        logBox.Active = true;
        logList.WayOut = ("@Find an opponent", () => logBox.Active = false);
        logList.Reset();
        // The newest fight comes first, whatever order the server sends.
        logList.Fill(log.log_list.OrderByDescending(fight => fight.time), (row, fight) => row.initData(fight), fight => fight.time);
    }

    private void sendShareReport(sbyte channel)
    {
        Net.send(new send_report_share_battle { battle_id = readyShareBattleId, is_index = true, chat_sort = channel });
        chooseChannelBox.Active = false;
    }
}
