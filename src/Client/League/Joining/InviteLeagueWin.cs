/*
 * Fills its labels from one ItemData, which initData also keeps for the answer. Accepting sends
 * the kept league id and closes at once, without waiting for a reply. The cancel button goes
 * straight to clickCloseWin, with no message sent from this class.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>An invitation to a league, with the league's description.</summary>
public sealed class InviteLeagueWin : BaseUI, IItemWindow
{
    /// <summary>An answer to an invitation has a number of its own, but the body of any other application.</summary>
    private const ushort AcceptInvitation = 12203;

    [Child("leagueIcon")] private readonly Sprite leagueIcon = null!;
    [Child("leagueName")] private readonly Label leagueName = null!;
    [Child("leagueLv")] private readonly Label leagueLv = null!;
    [Child("leagueRank")] private readonly Label leagueRank = null!;
    [Child("leagueMember")] private readonly Label leagueMember = null!;
    [Child("leagueCondition")] private readonly Label leagueCondition = null!;
    [Child("tipsInfoLab")] private readonly Label tipsInfoLab = null!;
    [Child("leagueNoteListGridBox/leagueNoteList/noteLab")] private readonly Label noteLab = null!;
    [Child("cancelBt")] private readonly Button cancelBt = null!;
    [Child("confirmBt")] private readonly Button confirmBt = null!;

    /// <summary>
    /// Null until initData has run, which must happen before the confirm button is used, since
    /// sendJoinGuild reads the league id from it.
    /// </summary>
    private ItemData dataVo = null!;

    public void initData(ItemData data)
    {
        dataVo = data;
        leagueIcon.PictureName = $"league{data.leagueIconId}";
        leagueName.Text = data.leagueName;
        leagueLv.Text = $"Lv.{data.leagueLv}";
        leagueRank.Text = $"{data.leagueRank}";
        leagueMember.Text = $"{data.nowNum}/{data.maxNum}";
        leagueCondition.Text = IncClass.getLeagueCondition(data.leagueCondition);
        // The name is another player's and is escaped, so that signs in it are not read as text
        // markup.
        tipsInfoLab.Text = IncClass.Inter(Say.InvitesYouToLeague, MarkedText.Escape(data.userName));
        noteLab.Text = data.info;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        cancelBt.Click = clickCloseWin;
        confirmBt.Click = sendJoinGuild;
    }

    private void sendJoinGuild(Node go)
    {
        // sendAs puts AcceptInvitation in place of the body's own number; a plain send would make
        // this an ordinary application.
        Net.sendAs(AcceptInvitation, new send_app_join_guild { user_guild_id = dataVo.leagueId });
        closeWin();
    }
}
