/*
 * Turns a server notice into text that runs across the top of the screen. getSystemTip fills in
 * the text, then hands it to the battle's own display or puts it in a queue. tipMovie takes one
 * text at a time and is called again when its run ends, so the queue empties itself in order of
 * arrival. Whether systemTipWin is active tells both whether a run is under way.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Notices for everybody, which run across the screen one after the other.</summary>
public sealed partial class SysWin
{
    /// <summary>Units a second.</summary>
    private const float NoticeSpeed = 235;

    private readonly Queue<string> tipStrArr = [];

    [Child("AnchorTop/systemTipWin")] private readonly Node systemTipWin = null!;
    [Child("AnchorTop/systemTipWin/tipInfoPanel")] private readonly Panel tipInfoPanel = null!;
    [Child("AnchorTop/systemTipWin/tipInfoPanel/tipInfo")] private readonly Label tipInfo = null!;

    private void getSystemTip(recv_cctv_move notice)
    {
        // An id below 1 means that the notice brings its own text; any other id names a row of the
        // table.
        var text = notice.notice_id < 1 ? notice.notice_info : notice_config.GetObj(notice.notice_id).Info;
        if (IncClass.addSystemTip(text, notice.parameter_list) is not { Length: > 0 } filled)
        {
            return;
        }

        // Only logged: the notice is still shown.
        if (filled.Contains("null", StringComparison.Ordinal))
        {
            Log.Warn($"跑马灯公告数据有问题：{notice.notice_id}        {notice.notice_info} (a notice lacks a value)");
        }

        filled = IncClass.replaceChatLocation(filled);
        if (IncClass.isShown(WinName.Battle))
        {
            IncClass.tipTextWin(filled, TipKind.News);
            return;
        }

        tipStrArr.Enqueue(filled);
        tipMovie();
    }

    private void tipMovie()
    {
        // A call during a run changes nothing; the text waits in the queue until the callback
        // below fetches it.
        if (systemTipWin.Active || !tipStrArr.TryDequeue(out var text))
        {
            return;
        }

        var window = tipInfoPanel.Clip!.Value;
        systemTipWin.Active = true;
        tipInfo.Text = text;
        // With a window from -300 to 300 and a text 340 wide, it moves from 300 to -640: 940
        // units, so 4 seconds.
        var (start, end) = (new Vector2(window.Right, 0), new Vector2(window.Left - tipInfo.TextSize.X, 0));
        tipInfo.Node.Position = start;
        tipInfo.Node.MoveTo(end, (start.X - end.X) / NoticeSpeed).Then(() =>
        {
            // Must come before the call, which would otherwise return at its own check and leave
            // the queue standing.
            systemTipWin.Active = false;
            tipMovie();
        });
    }
}
