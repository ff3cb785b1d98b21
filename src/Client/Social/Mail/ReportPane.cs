/*
 * Shows the head of one report and passes that report on when a button is clicked. Bind sets the
 * two handlers, and Show changes the report that they work on. Both meet in the field shown, which
 * the handlers read at the click, so Bind need not run again for another report.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// What the panes of both report tabs have: which battle it was and how it ended, and the buttons that share and replay it.
/// </summary>
public sealed class ReportPane : Component
{
    [Child("battleStateImg")] private readonly Sprite battleStateImg = null!;
    [Child("resultLab")] private readonly Label resultLab = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("battleTypeLab")] private readonly Label battleTypeLab = null!;
    [Child("timeLab")] private readonly Label timeLab = null!;
    [Child("shareBt")] private readonly Button shareBt = null!;
    [Child("replayBt")] private readonly Button replayBt = null!;

    /// <summary>
    /// Starts as an empty report, so a click before the first Show passes on an object and not
    /// null.
    /// </summary>
    private proto_report_info shown = new();

    public void Bind(Action<proto_report_info> share, Action<proto_report_info> replay)
    {
        shareBt.Click = _ => share(shown);
        replayBt.Click = _ => replay(shown);
    }

    /// <summary>
    /// The caller decides isWin; the pane does not work it out from the report.
    /// </summary>
    public void Show(proto_report_info report, bool isWin)
    {
        shown = report;
        battleStateImg.PictureName = isWin ? "WIN" : "LOSS";
        resultLab.Text = ReportTexts.ResultOf(report, isWin);
        resultLab.TextColour = isWin ? Colours.Amber : Colours.Hostile;
        nameLab.Text = ReportTexts.TitleOf(report);
        battleTypeLab.Text = battle_type_config.GetObj(report.battle_type).Name;
        Age.ShowAgo(timeLab, report.time);
        // A report without a video has nothing to replay, so the button is hidden.
        replayBt.Node.Active = report.is_video;
    }
}
