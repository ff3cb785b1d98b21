/*
 * Fills a row from a report and keeps track of whether it has been read. The base class does all
 * the drawing, and the two derived rows differ in _isWin alone: one looks for the player's own
 * entry, the other compares the winning league. MarkRead tells the server and updates the row at
 * once.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A battle in a list of reports.</summary>
public abstract class ReportRow : Component
{
    [Child("typeImg")] private readonly Sprite typeImg = null!;
    [Child("battleInfoLab")] private readonly Label battleInfoLab = null!;
    [Child("timeLab")] private readonly Label timeLab = null!;
    [Child("winLab")] private readonly Node winLab = null!;
    [Child("lossLab")] private readonly Label lossLab = null!;
    [Child("newImg")] private readonly Node newImg = null!;

    public proto_report_info dataVo { get; private set; } = new();

    public abstract bool _isWin { get; }

    public void initData(proto_report_info report)
    {
        // Has to come before the labels are switched below, because _isWin is worked out from
        // dataVo.
        dataVo = report;
        typeImg.PictureName = battle_type_config.GetObj(report.battle_type).Type_Icon;
        battleInfoLab.Text = ReportTexts.TitleOf(report);
        Age.ShowAgo(timeLab, report.time);
        lossLab.Text = ReportTexts.ResultOf(report, isWin: false);
        winLab.Active = _isWin;
        lossLab.Node.Active = !_isWin;
        newImg.Active = !report.is_read;
    }

    public void MarkRead()
    {
        // Setting is_read below makes a second call do nothing, so a report is announced once. The
        // flag changes on the report itself, so filling a row from the same object again keeps the
        // mark hidden.
        if (!dataVo.is_read)
        {
            Net.send(new send_open_user_battle { id = dataVo.battle_id });
            dataVo.is_read = true;
            newImg.Active = false;
        }
    }
}

public sealed class ItemBattleReportListWinReportList : ReportRow
{
    /// <summary>
    /// One entry must both be the player's and have won; a report without the player counts as a
    /// loss.
    /// </summary>
    public override bool _isWin => dataVo.user_list.Exists(user => user.user_id == Common.userId && user.is_win);
}

public sealed class ItemBattleReportListWinLeagueReportList : ReportRow
{
    public override bool _isWin => dataVo.win_guild_id == Common.userVo.short_guild_info.guild_id;
}
