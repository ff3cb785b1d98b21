/*
 * Handles the ascension of a whole league within the window. ShowLeagueButtons decides by league
 * and rank who sees the buttons for signing up, for the members and for the leader. Signing up, or
 * asking for the list, sends a request whose reply requestData passes on to joinUpBack or
 * getMemberList. The latter keeps members and _isGuildFree, which guildUp tests before it lets its
 * own request go out, so its conditions are as old as the last list.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A league ascends together: members sign up, and the leader starts when all are ready.</summary>
public sealed partial class CivilizationWin
{
    [Child("AnchorCenter/nextBox/leagueBox/goBt")] private readonly Button leagueGoBt = null!;
    [Child("AnchorCenter/nextBox/leagueBox/joinBt")] private readonly Button joinBt = null!;
    [Child("AnchorCenter/nextBox/leagueBox/memberBt")] private readonly Button memberBt = null!;
    [Child("AnchorCenter/nextBox/leagueBox/noLeagueLab")] private readonly Node noLeagueLab = null!;
    [Child("AnchorCenter/memberBox")] private readonly Node memberBox = null!;
    [Child("AnchorCenter/memberBox/startGoBt")] private readonly Button startGoBt = null!;
    [Child("AnchorCenter/memberBox/memberListBox/memberListGridBox/memberList")]
    private readonly Grid<ItemCivilizationWinMemberList> memberList = null!;

    private List<proto_guild_up_member_info> members = [];
    private bool _isLeader;
    private bool _isGuildFree;

    public Shown Shows => Shown.League;

    public void refreshData() => ShowLeagueButtons();

    /// <summary>The same request of a leader, whom he may become meanwhile, lets the league ascend.</summary>
    private void joinUp(Node go) => IncClass.confirmWin(
        Game.WordsOf("@Your leader may start at once, and there is no way back."),
        Deed.Loss("@Sign up"), _ => Net.send(send_guild_up_civilization.Id)).IsMoot = () => _isLeader;

    private static void showMemberBox(Node go) => Net.send(send_look_guild_up_info.Id);

    private static void joinUpBack(recv_guild_up_civilization reply)
    {
        IncClass.hideWaitWin();
        // The head of the league gets neither the message nor the list; for others the new list
        // also opens memberBox, by way of getMemberList.
        if (IncClass.getBackResult(reply.result) && Common.userVo.guild_post != LeaguePost.Head)
        {
            IncClass.tipTextWin(Say.SignedUpForAscension, TipKind.Success);
            Net.send(send_look_guild_up_info.Id);
        }
    }

    private void ShowLeagueButtons()
    {
        var isInLeague = LeagueId > guild_config.NobodysLeague;
        _isLeader = IncClass.checkLeaguePower(Common.userVo.guild_post, LeaguePower.Civilization_Promotion, isTip: false);
        leagueGoBt.Node.Active = isInLeague && _isLeader;
        joinBt.Node.Active = isInLeague && !_isLeader;
        memberBt.Node.Active = isInLeague;
        noLeagueLab.Active = !isInLeague;
        singleGoBt.Kind = isInLeague ? ButtonKind.Quiet : ButtonKind.Main;
    }

    private void getMemberList(recv_look_guild_up_info reply)
    {
        _isGuildFree = !reply.is_set;
        memberBox.Active = startGoBt.Node.Active = true;
        // True sorts before false here, and the first part that differs decides: members with
        // ships away, then those signed up, then the player's own row. A busy member who has not
        // signed up thus stands above a free one who has.
        members =
        [
            .. reply.user_list.OrderByDescending(member =>
                (member.state == ItemCivilizationWinMemberList.Busy, member.is_sign, member.user_id == Common.userId)),
        ];
        ShowMembers();
    }

    private void ShowMembers() => memberList.Fill(
        members, (row, member) => row.initData(member, _upNeedExp, _isLeader), member => member.user_id);

    private void kickOutBack(recv_guild_kick_user reply)
    {
        if (IncClass.getBackResult(reply.result))
        {
            members.RemoveAll(member => member.user_id == reply.user_id);
        }

        // Done after a refusal too, since the row disabled its expel button when it sent the
        // request, and initData enables it again.
        ShowMembers();
    }

    private void guildUp(Node go) => Offer(
        [
            (Say.EveryoneSignedUp, members.TrueForAll(member => member.is_sign)),
            (Say.EveryonesExperienceFull, members.TrueForAll(member => member.now_exp >= member.max_exp)),
            (Say.EveryonesFleetsHome, members.TrueForAll(member => member.state != ItemCivilizationWinMemberList.Busy)),
            (Say.NobodyInExile, members.TrueForAll(member => !member.is_red_area)),
            (Say.LeagueAtPeace, _isGuildFree),
        ],
        () =>
        {
            // Set before sending, since requestData opens the transfer window for a
            // recv_up_civilization only while this is true.
            isAscending = true;
            IncClass.showWaitWin();
            Net.send(send_guild_up_civilization.Id);
        });
}
