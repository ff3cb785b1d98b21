/*
 * Takes a complaint in three steps: initData names the player, chooseType notes the reason, and
 * sendReport checks the input and hands it to SupportDesk.Send. The reason lives in _type and
 * matches the number of the chosen button. Accepted is passed along as a callback, and it is what
 * thanks the player and closes the window.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A complaint about another player, which goes to the web back-end.</summary>
public sealed class ReportWin : BaseUI
{
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("chooseBt{1..4}")] private readonly Button[] chooseBts = null!;
    [Child("chooseBt4/inputTxt")] private readonly InputField inputTxt = null!;
    [Child("confirmBt")] private readonly Button confirmBt = null!;
    [Child("cancelBt")] private readonly Button cancelBt = null!;

    private long _userId;

    /// <summary>The reason, from 1; 0 until one is chosen.</summary>
    private int _type;

    public void initData(long userId, string userName)
    {
        _userId = userId;
        nameLab.Text = IncClass.Inter(Say.ReportPlayer, MarkedText.Escape(userName));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        cancelBt.Click = clickCloseWin;
        confirmBt.Click = _ => sendReport();
        // Index counts from 0 and the reasons from 1, so the first button chooses 1 and the fourth
        // 4. Each handler keeps its own index.
        foreach (var (index, button) in chooseBts.Index())
        {
            button.Click = _ => chooseType(index + 1);
        }
    }

    private void chooseType(int type)
    {
        _type = type;

        // The field takes the place of the row's words.
        inputTxt.Node.Active = type == ComplaintReason.Other;
        // Subtracting 1 turns the reason back into a place in the array. The words are emptied
        // while the field is shown and put back when another reason is chosen.
        chooseBts[ComplaintReason.Other - 1].Text = type == ComplaintReason.Other ? "" : Game.WordsOf("@Something else");
        foreach (var (index, button) in chooseBts.Index())
        {
            button.PictureName = SpriteName.Switch(index + 1 == type);
        }
    }

    private void sendReport()
    {
        // Text typed earlier is dropped if the player then picked another reason. Trimming makes a
        // text of nothing but spaces count as empty, which is refused below.
        var info = _type == ComplaintReason.Other ? inputTxt.Text.Trim() : "";
        if (_type == ComplaintReason.Other && info.Length == 0)
        {
            IncClass.tipTextWin(Say.TellWhatHappened);
            return;
        }

        Run(SupportDesk.Send(confirmBt, Accepted, Common.AddReportUrl, _userId, Common.userId, Common.serverId, _type, info));
    }

    private void Accepted()
    {
        IncClass.tipTextWin(Say.ComplaintThanks, TipKind.Success);
        closeWin();
    }
}
