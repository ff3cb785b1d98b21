/*
 * Holds the three tabs of the mailbox together and decides which one opens first. OnCreate builds
 * the tabs and binds the mail and report parts; OnStart then picks a tab, and chooseBox asks for
 * its content. Replies come back through requestData, which stores report lists before showing
 * them and leaves mail to getMailList.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The mailbox: mail, the player's own battle reports, and those of the league.</summary>
public sealed partial class BattleReportListWin : BaseUI, IServerWindow
{
    /// <summary>
    /// Positions in the arrays of buttons and pages in OnCreate; the three orders must agree.
    /// </summary>
    private const int MailTab = 0, ReportTab = 1, LeagueTab = 2;

    [Child("AnchorCenter/winNameLab")] private readonly Label winNameLab = null!;
    [Child("AnchorCenter/mailBt")] private readonly Button mailBt = null!;
    [Child("AnchorCenter/reportBt")] private readonly Button reportBt = null!;
    [Child("AnchorCenter/leagueReportBt")] private readonly Button leagueReportBt = null!;
    [Child(MailBox)] private readonly Node mailBox = null!;
    [Child(ReportBox)] private readonly Node reportBox = null!;
    [Child(LeagueBox)] private readonly Node leagueReportBox = null!;

    private Tabs tabs = null!;

    public static BattleReportListWin? Instance => Windows.Find<BattleReportListWin>();

    /// <summary>Set by an opener that has promised the player's reports.</summary>
    internal bool StartsWithReports { get; set; }

    /// <summary>
    /// A guild id of 0 means that the player is in no league.
    /// </summary>
    private static bool HasLeague => Common.userVo.short_guild_info.guild_id > 0;

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_mail_list reply:
                getMailList(reply);
                break;
            case recv_get_battle_report_list reply:
                // Stored even if ShowReports declines to draw, so that a hidden tab finds the list
                // later without asking again.
                reportVos = reply.report_list;
                ShowReports(reportList, reportVos);
                break;
            case recv_guild_report_list reply:
                leagueReportVos = reply.report_list;
                ShowReports(leagueReportList, leagueReportVos);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        tabs = new([mailBt, reportBt, leagueReportBt], chooseBox) { Pages = [mailBox, reportBox, leagueReportBox] };
        BindMail();
        BindReports();
    }

    protected override void OnStart()
    {
        base.OnStart();
        leagueReportBt.Node.Active = HasLeague;
        // Coming back from a replay, the battle type names the tab: a PVP replay leads to the
        // player's reports, a GVG replay to the league's, and anything else to the mail.
        var tab = Common.battleType switch
        {
            BattleType.ReplayReportPVP => ReportTab,
            BattleType.ReplayReportGVG => LeagueTab,
            _ => MailTab,
        };
        // This must be set before a tab is chosen, because ShowReports compares the rows with it.
        replayed = tab == MailTab ? 0 : Common.battleId;
        // Clearing the type makes the return count once; otherwise the next ordinary opening would
        // land on the reports again.
        Common.battleType = BattleType.None;
        // A promise made by the opener goes before the tab worked out from the battle type.
        tabs.Choose(StartsWithReports ? ReportTab : tab);
    }

    private void chooseBox(int tab)
    {
        winNameLab.Text = tabs.Chosen.Text;
        switch (tab)
        {
            case MailTab:
                AskForMail();
                break;
            case ReportTab:
                OpenReports(reportList, reportVos, send_get_battle_report_list.Id);
                break;
            default:
                OpenReports(leagueReportList, leagueReportVos, send_guild_report_list.Id);
                break;
        }
    }
}
