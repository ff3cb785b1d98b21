/*
 * Shows and edits the league's notice, recruit note and join condition, and hands arriving
 * translations to the texts they belong to. An edit is written into myLeagueInfoVo, sent by
 * editLeagueNote with the two other values, and drawn at once by ShowNotes, without waiting for
 * the server. Edit reads and writes through delegates, so that the notice and the recruit note
 * share one way of saving and one question about newer text. BindNotes must run before ShowNotes
 * or transBack, as it creates the notice.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The notice, the recruit note and the join condition, and the translation of what members have written.</summary>
public sealed partial class LeagueWin
{
    /// <summary>
    /// The kinds of text a translation can belong to. TranslatedText takes a reply only if its type
    /// equals the one it was made with and the key fits its text.
    /// </summary>
    public const sbyte OfNotice = 2, OfTopic = 4, OfReply = 5;

    private const string Notice = "AnchorTop/mainBox/noteBox";

    [Child($"{Notice}/leagueNoteBt")] private readonly Button leagueNoteBt = null!;
    [Child($"{Notice}/transBt")] private readonly Button noteTransBt = null!;
    [Child($"{Notice}/noteListBox/noteGridListBox/noteInfoLab")] private readonly Label noteInfoLab = null!;
    [Child($"{Notice}/noNoteLab")] private readonly Node noNoteLab = null!;
    [Child($"{Applications}/noNoteLab")] private readonly Node noRecruitNoteLab = null!;
    [Child("AnchorCenter/editNoteBox")] private readonly NoteEditor noticeEditor = null!;
    [Child($"{Applications}/editNoteBox")] private readonly NoteEditor recruitEditor = null!;
    [Child($"{Applications}/editBt")] private readonly Button recruitEditBt = null!;
    [Child($"{Applications}/recruitNoteListBox/recruitNoteGridListBox/recruitNoteInfoLab")]
    private readonly Label recruitNoteInfoLab = null!;
    [Child($"{Applications}/myLeagueCondition")] private readonly Label myLeagueCondition = null!;
    [Child($"{Applications}/myLeagueCondition/conditionBt1")] private readonly Button conditionBt1 = null!;
    [Child($"{Applications}/myLeagueCondition/conditionBt2")] private readonly Button conditionBt2 = null!;

    private TranslatedText notice = null!;

    public void transBack(recv_chat_translate translation)
    {
        IncClass.keepTranslation(translation);
        // The reply is offered to each text on show, and each checks for itself whether it is
        // meant. The same words can stand in several rows, so the loop does not stop at the first
        // match.
        IEnumerable<TranslatedText> texts = [notice, topicText, .. discussList.Rows.Select(row => row.Talk)];
        foreach (var text in texts)
        {
            text.transInfo(translation);
        }
    }

    private void BindNotes()
    {
        notice = new(OfNotice, noteTransBt, noteInfoLab);
        leagueNoteBt.Click = _ => Edit(noticeEditor, league => league.info, (league, text) => league.info = text);
        recruitEditBt.Click = _ => Edit(recruitEditor, league => league.info_des, (league, text) => league.info_des = text);
        conditionBt1.Click = _ => changeConditionEdit(-1);
        conditionBt2.Click = _ => changeConditionEdit(1);
    }

    private void ShowNotes(proto_user_guild_info league)
    {
        notice.Show(league.info);
        recruitNoteInfoLab.Text = league.info_des;
        noNoteLab.Active = league.info.Length == 0;
        noRecruitNoteLab.Active = league.info_des.Length == 0;
        myLeagueCondition.Text = IncClass.getLeagueCondition(league.condition);
        leagueNoteBt.Node.Active = May(LeaguePower.IsUpdate_GuildInfo);
        recruitEditBt.Node.Active = May(LeaguePower.Talk_Notice);
        conditionBt1.Node.Active = conditionBt2.Node.Active = May(LeaguePower.IsExE_App);
        conditionBt1.Grey = league.condition == 0;
        conditionBt2.Grey = league.condition > 0;
    }

    /// <summary>What another member has written meanwhile is shown before it is lost.</summary>
    private void Edit(NoteEditor editor, Func<proto_user_guild_info, string> read, Action<proto_user_guild_info, string> write)
    {
        var seen = read(myLeagueInfoVo!);
        // Save answers whether the editor may close: true once the text is written, false to keep
        // it open.
        editor.Show(seen, Save);

        bool Save(string text)
        {
            if (!May(LeaguePower.IsUpdate_GuildInfo, isTip: true))
            {
                return false;
            }

            // Read anew, because getLeagueInfo may have put another object in place while the
            // editor was open.
            var league = myLeagueInfoVo!;
            var newer = read(league);
            // Opened on "A" and saved as "C" while the league now has "B", this asks first. No
            // question comes if the newer text is empty, is what the editor was opened with, or
            // equals what is being saved.
            if (newer.Length > 0 && newer != seen && newer != text)
            {
                IncClass.confirmWin(IncClass.Inter(Say.AskReplaceNewerText, MarkedText.Escape(newer)), Deed.Loss("@Replace"), _ =>
                {
                    // Having agreed to lose "B", the player is not asked about it again, but a
                    // still newer text would raise the question once more. The editor has already
                    // been told false by then, so it is closed from here.
                    seen = newer;
                    editor.Node.Active = !Save(text);
                });
                return false;
            }

            write(league, text);
            editLeagueNote(league);
            return true;
        }
    }

    private void changeConditionEdit(int step)
    {
        if (myLeagueInfoVo is { } league)
        {
            // The condition is 0 or 1, so a step beyond either end stays there: 0 with -1 remains
            // 0.
            league.condition = (sbyte)Math.Clamp(league.condition + step, 0, 1);
            editLeagueNote(league);
        }
    }

    private void editLeagueNote(proto_user_guild_info league)
    {
        Net.send(new send_update_guild_info { info = league.info, info_Des = league.info_des, condition = league.condition });
        ShowNotes(league);
    }
}
