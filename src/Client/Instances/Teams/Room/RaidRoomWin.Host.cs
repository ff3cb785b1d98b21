/*
 * Holds the host's tools of the room: lock, needed score, invitations and the public call.
 * BindHostTools wires them once from OnCreate. A changed setting goes through Change, which shows
 * it at once and sends it; the reply reaches setLockRoomBack by way of requestData. For
 * invitations, AskWhoIsOnline sends the request and getOnlineUser fills the list from the answer.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What only the host does: lock the room, ask for a score, invite, and call for players.</summary>
public sealed partial class RaidRoomWin
{
    private const int ScoreStep = 10, LeagueTab = 1;

    /// <summary>In a request and its reply: this setting stays as it is.</summary>
    private const int Unchanged = -1;

    [Child("AnchorCenter/lockRoomBt")] private readonly Button lockRoomBt = null!;
    [Child("AnchorCenter/settingBt")] private readonly Button settingBt = null!;
    [Child("AnchorCenter/inviteBt")] private readonly Button inviteBt = null!;
    [Child("AnchorCenter/raidInfoBox/scoreNumLab")] private readonly Label scoreNumLab = null!;
    [Child("AnchorCenter/settingBox")] private readonly Node settingBox = null!;
    [Child("AnchorCenter/settingBox/scoreNumLab")] private readonly Label settingScoreLab = null!;
    [Child("AnchorCenter/settingBox/reduceBt")] private readonly Button reduceBt = null!;
    [Child("AnchorCenter/settingBox/addBt")] private readonly Button addBt = null!;
    [Child("AnchorCenter/inviteBox")] private readonly Node inviteBox = null!;
    [Child("AnchorCenter/inviteBox/inviteFriendBt")] private readonly Button inviteFriendBt = null!;
    [Child("AnchorCenter/inviteBox/inviteLeagueBt")] private readonly Button inviteLeagueBt = null!;
    [Child("AnchorCenter/inviteBox/inviteTeamBt")] private readonly Button inviteTeamBt = null!;
    [Child("AnchorCenter/inviteBox/inviteTeamBt/btLab")] private readonly Node callLab = null!;
    [Child("AnchorCenter/inviteBox/inviteTeamBt/timeLab")] private readonly Countdown callTimeLab = null!;
    [Child("AnchorCenter/inviteBox/inviteListBox/inviteListGridBox/inviteList")]
    private readonly Grid<ItemRaidRoomWinInviteList> inviteList = null!;
    [Child("AnchorCenter/inviteBox/noTipsLab")] private readonly Node noTipsLab = null!;

    private Tabs inviteTabs = null!;
    /// <summary>
    /// Zero means that the room is open; a positive value is the code of a locked room.
    /// </summary>
    private int pwd;
    private int _needScore;

    /// <summary>
    /// A guild_id below 1 means that the player has no league; the league tab then stays shut and a
    /// tip tells why.
    /// </summary>
    private static bool MayOpenTab(int tab)
    {
        var lacksLeague = tab == LeagueTab && Common.userVo.short_guild_info.guild_id < 1;
        if (lacksLeague)
        {
            IncClass.tipTextWin(Say.JoinLeagueFirst);
        }

        return !lacksLeague;
    }

    private void BindHostTools()
    {
        inviteTabs = new Tabs([inviteFriendBt, inviteLeagueBt], ShowInviteTab) { MayOpen = MayOpenTab };
        // The button toggles: a locked room goes back to 0, an open one draws a code. Next leaves
        // out its upper bound, hence the + 1, and the draw starts at 1 because 0 stands for an
        // open room.
        lockRoomBt.Click = _ => Change(pwd > 0 ? 0 : Common.random.Next(1, RoomRules.MostCode + 1), Unchanged);
        settingBt.Click = _ => settingBox.Active = true;
        // The score is kept from falling below 0: from 5, a step of 10 gives 0.
        reduceBt.Click = _ => Change(Unchanged, Math.Max(0, _needScore - ScoreStep));
        addBt.Click = _ => Change(Unchanged, Math.Min(RoomRules.MostNeededScore, _needScore + ScoreStep));
        inviteTeamBt.Click = _ => sendPush();
        callTimeLab.Ended = () => ShowCallTime(0);
        inviteList.EmptyHint = noTipsLab;
        inviteBt.Click = _ =>
        {
            inviteBox.Active = true;
            inviteTabs.Choose(0);
        };
    }

    /// <summary>
    /// The request carries both settings, so a caller that changes one passes Unchanged for the
    /// other.
    /// </summary>
    private void Change(int code, int score)
    {
        ShowSettings(code, score);
        Net.send(new send_set_room_pwd { room_id = roomId, pwd = code, need_socre = score });
    }

    private void setLockRoomBack(recv_set_room_pwd reply)
    {
        if (IncClass.getBackResult(reply.result))
        {
            ShowSettings(reply.pwd, reply.need_socre);
        }
    }

    /// <summary>
    /// A negative value keeps what is stored: (-1, 30) leaves the code alone and sets the score to
    /// 30, while a code of 0 is taken over and unlocks the room.
    /// </summary>
    private void ShowSettings(int code, int score)
    {
        pwd = code < 0 ? pwd : code;
        _needScore = score < 0 ? _needScore : score;
        lockRoomBt.PictureName = SpriteName.Tick(pwd > 0);
        scoreNumLab.Text = settingScoreLab.Text = $"{_needScore}";
    }

    /// <summary>
    /// The list is reset before asking, so that rows of the previous tab do not stand in for the
    /// new one while the answer is under way.
    /// </summary>
    private void ShowInviteTab(int tab)
    {
        inviteList.Reset();
        AskWhoIsOnline();
    }

    private void AskWhoIsOnline() =>
        Net.send(new send_get_room_please_user_list { is_guild = inviteTabs.Index == LeagueTab, fb_id = raidVo.id });

    /// <summary>
    /// The player's own entry is left out. The room, code and raid are read at the click, so an
    /// invitation carries the code that holds then, even if the lock has changed since the list was
    /// filled.
    /// </summary>
    private void getOnlineUser(List<proto_user_convey_info> players) =>
        inviteList.Fill(players.Where(player => player.user_id != Common.userId), (row, player) => row.initData(player, () =>
            Net.send(new send_room_please { user_id_list = [player.user_id], room_id = roomId, pwd = pwd, fb_id = raidVo.id })),
            player => player.user_id);

    /// <summary>
    /// The wait starts with the sending, without a reply from the server.
    /// </summary>
    private void sendPush()
    {
        Net.send(new send_room_team_chat { room_id = roomId });
        ShowCallTime(RoomRules.CallSeconds);
        IncClass.tipTextWin(Say.CallForPlayersOut, TipKind.Success);
    }

    /// <summary>
    /// Above 0 the button is disabled and the countdown replaces its caption; 0 brings the caption
    /// back. The seconds come from sendPush, from the room's data on entry, or as 0 when the
    /// countdown ends.
    /// </summary>
    private void ShowCallTime(int seconds)
    {
        inviteTeamBt.Disabled = seconds > 0;
        callTimeLab.Node.Active = seconds > 0;
        callLab.Active = seconds < 1;
        callTimeLab.For(seconds);
    }
}
