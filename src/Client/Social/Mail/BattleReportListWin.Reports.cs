/*
 * Shows the player's own battle reports and those of the league, two lists that take the same
 * path. OpenReports sends a request while the stored list is empty and otherwise calls
 * ShowReports, which the reply handler in requestData calls as well. ShowReports fills a grid
 * once, while it is visible, and choosing a row leads to showMyBattleReportInfo or
 * showLeagueReportInfo, which fill the pane beside it. Sharing and replaying start from the pane
 * and take the report shown there.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The two tabs of battle reports. Each list is asked for once, and each pane shares and replays its own report.</summary>
public sealed partial class BattleReportListWin
{
    private const string ReportBox = "AnchorCenter/reportBox", OwnPane = ReportBox + "/reportInfoBox";
    private const string LeagueBox = "AnchorCenter/leagueReportBox", LeaguePane = LeagueBox + "/leagueReportInfoBox";

    [Child(ReportBox + "/reportListBox/reportListGridBox/reportList")]
    private readonly Grid<ItemBattleReportListWinReportList> reportList = null!;

    [Child(OwnPane)] private readonly ReportPane reportInfoBox = null!;
    [Child(OwnPane + "/metalNumLab")] private readonly Label metalNumLab = null!;
    [Child(OwnPane + "/particleNumLab")] private readonly Label particleNumLab = null!;
    [Child(OwnPane + "/gameMoneyNumLab")] private readonly Label gameMoneyNumLab = null!;
    [Child(OwnPane + "/noGainsLab")] private readonly Label noGainsLab = null!;
    [Child(OwnPane + "/goodsBox/goodsGridBox/goodsList")] private readonly Grid<ItemReportGoods> goodsList = null!;
    [Child(OwnPane + "/infoListBox/infoListGridBox/reportInfoList")]
    private readonly Grid<ItemBattleReportListWinReportInfoList> reportInfoList = null!;

    [Child(LeagueBox + "/leagueReportListBox/leagueReportListGridBox/leagueReportList")]
    private readonly Grid<ItemBattleReportListWinLeagueReportList> leagueReportList = null!;

    [Child(LeaguePane)] private readonly ReportPane leagueReportInfoBox = null!;
    [Child(LeaguePane + "/leagueReportInfoListBox/leagueReportInfoListGridBox/leagueReportInfoList")]
    private readonly Grid<ItemBattleReportListWinLeagueReportInfoList> leagueReportInfoList = null!;

    [Child("AnchorCenter/shareBox")] private readonly Node shareBox = null!;
    [Child("AnchorCenter/shareBox/worldChatBt")] private readonly Button worldChatBt = null!;
    [Child("AnchorCenter/shareBox/leagueChatBt")] private readonly Button leagueChatBt = null!;

    /// <summary>
    /// These outlive a change of tab. A reply that comes while its tab is hidden is kept here, and
    /// OpenReports finds it when the tab is next chosen.
    /// </summary>
    private List<proto_report_info> reportVos = [];
    private List<proto_report_info> leagueReportVos = [];

    /// <summary>The battle from whose replay the player has come back.</summary>
    private long replayed;

    /// <summary>
    /// The two values that BindReports passes as the way back are the ones OnStart translates into
    /// a tab, so a new kind of replay needs an entry in both places.
    /// </summary>
    private static void viewBattle(proto_report_info report, BattleType wayBack) =>
        Main.Instance.ReplayBattle(report.battle_id, wayBack, report.is_index);

    private void BindReports()
    {
        reportList.Changed = showMyBattleReportInfo;
        reportList.Details = reportInfoBox.Node;
        reportList.EmptyHint = reportBox.Find("noTips");
        leagueReportList.Changed = showLeagueReportInfo;
        leagueReportList.Details = leagueReportInfoBox.Node;
        leagueReportList.EmptyHint = leagueReportBox.Find("noTips");
        reportInfoBox.Bind(shareBattle, report => viewBattle(report, BattleType.ReplayReportPVP));
        leagueReportInfoBox.Bind(shareBattle, report => viewBattle(report, BattleType.ReplayReportGVG));
    }

    private void OpenReports<TRow>(Grid<TRow> list, List<proto_report_info> reports, ushort request)
        where TRow : ReportRow, new()
    {
        // Empty can mean not yet asked, not yet answered or nothing to report. In each case
        // choosing the tab asks again; once there are reports, no further request is sent.
        if (reports.Count == 0)
        {
            Net.send(request);
        }
        else
        {
            ShowReports(list, reports);
        }
    }

    /// <summary>A list that comes while its tab is hidden waits, because showing it opens its first report.</summary>
    private void ShowReports<TRow>(Grid<TRow> list, List<proto_report_info> reports)
        where TRow : ReportRow, new()
    {
        // Rows already present mean that the list has been shown before. Leaving them alone keeps
        // the player's choice when the tab is chosen again.
        if (list.Node.IsShown && list.Rows.Count == 0)
        {
            // The battle id is the row's key, so reports that repeat one are dropped before
            // filling.
            list.Fill(reports.DistinctBy(report => report.battle_id), (row, report) => row.initData(report), report => report.battle_id);
            // Brings the player back to the battle just watched. OnStart sets replayed to 0 when
            // the window was not opened from a replay.
            list.Choose(row => row.dataVo.battle_id == replayed);
        }
    }

    private void showMyBattleReportInfo(ItemBattleReportListWinReportList row)
    {
        var report = row.dataVo;
        row.MarkRead();
        reportInfoBox.Show(report, row._isWin);

        // The player need not be among the users of the report. Then own is null, gains is empty,
        // the three amounts are hidden and the text about missing gains stays blank.
        var own = report.user_list.Find(user => user.user_id == Common.userId);
        var gains = own?.goods_list ?? [];
        // Losses come as negative sums and are written in red; zero and gains keep the label's own
        // colour.
        string Gained(sbyte sort) =>
            IncClass.getGoodsNum(gains, sort) is var sum && sum < 0 ? $"{ColorType.Red}{Figures.Whole(sum)}[-]" : Figures.Whole(sum);
        metalNumLab.Text = Gained(GoodsSort.Metal);
        particleNumLab.Text = Gained(GoodsSort.Particle);
        gameMoneyNumLab.Text = Gained(GoodsSort.GameMoney);
        Array.ForEach([metalNumLab, particleNumLab, gameMoneyNumLab], amount => amount.Node.Active = own is not null);
        // An explanation is given only if the player took part and the goods list is empty.
        noGainsLab.Text = own is null || gains.Count > 0 ? "" : ReportTexts.WithoutGains(own);
        goodsList.Reset();
        goodsList.Details = goodsList.Node.Parent;
        // Metal, particles and game money already stand in the labels above, so listing them here
        // would show them twice. Goods of the sort Wanted are left out too.
        goodsList.Fill(
            gains.Where(goods =>
                goods.goods_sort_id is not (GoodsSort.Metal or GoodsSort.Particle or GoodsSort.GameMoney or GoodsSort.Wanted)),
            (cell, goods) => cell.initData(goods),
            GoodsGrid.KeyOf);
        reportInfoList.Reset();
        reportInfoList.Fill(report.user_list, (side, user) => side.initData(user, ReportTexts.IsFoe(user, report)), user => user.user_id);
    }

    private void showLeagueReportInfo(ItemBattleReportListWinLeagueReportList row)
    {
        var report = row.dataVo;
        row.MarkRead();
        // The victory is judged from the viewer's league: the winning camp is compared with the id
        // of the league the player is in now.
        leagueReportInfoBox.Show(report, report.win_camps == Common.userVo.short_guild_info.guild_id);
        leagueReportInfoList.Reset();
        // The player's own league comes first, as true sorts above false in descending order; the
        // other sides keep the order of the report.
        leagueReportInfoList.Fill(
            report.guild_list.OrderByDescending(side => side.short_guild_info.IsOwn),
            (side, league) => side.initData(league.short_guild_info, report),
            league => league.short_guild_info.guild_id);
    }

    /// <summary>
    /// The handlers are set anew each time, because the two channel buttons are shared by both
    /// panes and must send the report for which the box was opened last.
    /// </summary>
    private void shareBattle(proto_report_info report)
    {
        shareBox.Active = true;
        worldChatBt.Click = _ => sendShareReport(report, ChatChannel.World);
        leagueChatBt.Click = _ => sendShareReport(report, ChatChannel.League);
    }

    private void sendShareReport(proto_report_info report, short channel)
    {
        // Returning here leaves the share box open, so that the player can still pick the world
        // channel.
        if (channel == ChatChannel.League && !HasLeague)
        {
            IncClass.tipTextWin(Say.JoinLeagueFirst);
            return;
        }

        Net.send(new send_report_share_battle { battle_id = report.battle_id, is_index = report.is_index, chat_sort = channel });
        shareBox.Active = false;
    }
}
