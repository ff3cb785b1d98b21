/*
 * Keeps the member list, the post dialog and the applications of the league window in step with
 * the server. loadMemberList sorts the member ids into awaitedRows, and OnFrame turns them into
 * rows through ShowMember. A push goes through refreshLeagueMemberList and Merge, which change
 * member_list in myLeagueInfoVo first and draw the rows after that. To give a post, showJobSetBox
 * must run first, then chooseSetJob, because sendSetJob reads the chosenMember and nowSetJobBtItem
 * they leave behind. Applications live in a list of their own, which a reply replaces or shortens
 * before ShowApplications draws it.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The members, their posts, and those who apply.</summary>
public sealed partial class LeagueWin
{
    private const string Posts = "AnchorCenter/jobSetBox", Applications = "AnchorCenter/memberApplyListBox";

    [Child("AnchorTop/memberBox/memberListBox/memberGridListBox")] private readonly ScrollView memberView = null!;
    [Child("AnchorTop/memberBox/memberListBox/memberGridListBox/memberList")] private readonly Grid memberList = null!;
    [Child(Posts)] private readonly Node jobSetBox = null!;
    [Child(Posts + "/jobChooseBox/setBt_{1..5}")] private readonly ItemLeagueWinSetJobBt[] setBts = null!;
    [Child($"{Posts}/nowJobNameLab")] private readonly Label nowJobNameLab = null!;
    [Child($"{Posts}/infoBox/headImg")] private readonly Sprite jobHeadImg = null!;
    [Child($"{Posts}/infoBox/nameLab")] private readonly Label jobNameLab = null!;
    [Child($"{Posts}/infoBox/weekHonorNumLab")] private readonly Label weekHonorNumLab = null!;
    [Child($"{Posts}/infoBox/allHonorNumLab")] private readonly Label allHonorNumLab = null!;
    [Child($"{Posts}/infoBox/infoListBox/infoListGridBox")] private readonly ScrollView jobInfoView = null!;
    [Child($"{Posts}/infoBox/infoListBox/infoListGridBox/infoLab")] private readonly Label jobInfoLab = null!;
    [Child($"{Posts}/infoBox/confirmBt")] private readonly Button jobConfirmBt = null!;
    [Child($"{Posts}/infoBox/tipsLab")] private readonly Node jobTipsLab = null!;
    [Child(Applications)] private readonly Node memberApplyListBox = null!;
    [Child($"{Applications}/noTipsLab")] private readonly Node noTipsLab = null!;
    [Child($"{Applications}/memberApplyBox/memberApplyGridListBox/memberApplyList")]
    private readonly Grid<ItemLeagueWinMemberApplyList> memberApplyList = null!;

    /// <summary>
    /// Rows by user_id, so that a push redraws the row a member has instead of making a second one.
    /// loadMemberList empties it together with the grid, and Merge takes out those who have left.
    /// </summary>
    private readonly Dictionary<long, ItemLeagueWinMemberList> memberRows = [];

    /// <summary>The members who have yet to get their rows.</summary>
    private Queue<long> awaitedRows = [];
    private List<proto_guild_app_info> applications = [];
    private proto_guild_member_info? chosenMember;
    private ItemLeagueWinSetJobBt? nowSetJobBtItem;

    /// <summary>
    /// Opens the dialog for the member behind a row. The confirm button stays hidden until
    /// chooseSetJob shows it, so a post has been chosen by the time sendSetJob can run. The league
    /// must have arrived, as the buttons are given myLeagueInfoVo.
    /// </summary>
    public void showJobSetBox(ItemLeagueWinMemberList row)
    {
        var member = chosenMember = row.dataVo;
        jobSetBox.Active = true;
        foreach (var (index, button) in setBts.Index())
        {
            // Posts are looked up from 1 while the buttons are counted from 0: setBts[0] gets post
            // 1 and setBts[4] gets post 5.
            button.initData(guild_post_config.GetObj(index + 1), myLeagueInfoVo!);
        }

        jobConfirmBt.Node.Active = false;
        jobTipsLab.Active = true;
        jobInfoLab.Text = "";
        nowJobNameLab.Text = row.guildPostConfigVo.Name;
        jobHeadImg.PictureName = member.user_pic;
        jobNameLab.Text = IncClass.getUserName(member.short_user_name);
        (weekHonorNumLab.Text, allHonorNumLab.Text) = ItemLeagueWinMemberList.HonourOf(member);
    }

    /// <summary>One row a frame, so that a full league does not stall the window.</summary>
    protected override void OnFrame()
    {
        // The order of the tests matters: while the page is hidden, nothing is taken from the
        // queue. An id whose member has left in the meantime is taken out and yields no row.
        if (memberBox.Active && awaitedRows.TryDequeue(out var id) && FindMember(id) is { } member)
        {
            ShowMember(member);
        }
    }

    /// <summary>Nobody has a say over an equal or a higher post, and should hear so before a question.</summary>
    internal static bool MayDecideOver(int post)
    {
        // The comparison is strict: with an own Order of 3, a post of Order 2 passes, while 3 and
        // 4 bring the tip and false.
        var isBelow = guild_post_config.GetObj(post).Order < guild_post_config.GetObj(Common.userVo.guild_post).Order;
        if (!isBelow)
        {
            IncClass.tipTextWin(Say.PostNotBelowYours);
        }

        return isBelow;
    }

    private static void resignationBack(recv_quit_planet_head reply)
    {
        if (IncClass.getBackResult(reply.result))
        {
            IncClass.tipTextWin(Say.PostGivenUp, TipKind.Success);
        }
    }

    private void BindMembers()
    {
        Array.ForEach(setBts, button => button.Click = _ => chooseSetJob(button));
        jobConfirmBt.Click = _ => sendSetJob();
        memberApplyList.EmptyHint = noTipsLab;
    }

    /// <summary>
    /// Null both before the league has arrived and when nobody in it has this id.
    /// </summary>
    private proto_guild_member_info? FindMember(long id) => myLeagueInfoVo?.member_list.Find(member => member.user_id == id);

    /// <summary>
    /// Starts the list anew. It needs myLeagueInfoVo, which the tabs ensure by not opening this
    /// page without it.
    /// </summary>
    private void loadMemberList()
    {
        memberList.Node.Clear();
        memberRows.Clear();
        memberView.Reset();
        // The highest post comes first, then those online, then the most honour. Ids are queued
        // rather than members, because Merge may replace an entry before its row is made, and
        // OnFrame then finds the newer one.
        awaitedRows = new(myLeagueInfoVo!.member_list.OrderByDescending(member => guild_post_config.GetObj(member.post).Order)
            .ThenByDescending(member => member.is_online).ThenByDescending(member => member.guild_honor).Select(member => member.user_id));
    }

    private void ShowMember(proto_guild_member_info member)
    {
        if (!memberRows.TryGetValue(member.user_id, out var row))
        {
            row = memberRows[member.user_id] = Stage.Layouts.Create<ItemLeagueWinMemberList>(memberList.Node);
            memberList.Relay();
        }

        row.initData(member);
    }

    /// <summary>
    /// Takes in changed members. All are merged before any row is drawn, since the player's own
    /// entry may stand anywhere in the push and the buttons of the other rows depend on it. Members
    /// still in awaitedRows are left to OnFrame, and on a hidden page nothing is drawn, as
    /// loadMemberList rebuilds it on opening.
    /// </summary>
    private void refreshLeagueMemberList(recv_ref_guild_member_list push)
    {
        if (myLeagueInfoVo is not { } league)
        {
            return;
        }

        league.now_num = (short)push.now_num;
        league.max_num = (short)push.max_num;
        push.member_list.ForEach(member => Merge(member, league));

        // All rows, because their buttons follow the player's own post.
        foreach (var member in league.member_list.Where(member => memberBox.Active && !awaitedRows.Contains(member.user_id)))
        {
            ShowMember(member);
        }

        // Merge may have changed the leader's name or the player's own post, on which the header
        // and the buttons depend.
        refreshData();
        if (wagesBox.Active)
        {
            showWagesBox();
        }
    }

    /// <summary>A member without a post has left.</summary>
    private void Merge(proto_guild_member_info member, proto_user_guild_info league)
    {
        // The place is taken before the removal, so that a known member returns to the same index:
        // one found at 3 is put back at 3. A new one gives -1 and goes to the end.
        var place = league.member_list.FindIndex(known => known.user_id == member.user_id);
        league.member_list.RemoveAll(known => known.user_id == member.user_id);
        if (member.post < LeaguePost.Member)
        {
            if (memberRows.Remove(member.user_id, out var row))
            {
                row.Node.Active = false;
                row.Node.Destroy();
                memberList.Relay();
                memberView.KeepWithin();
            }

            return;
        }

        league.member_list.Insert(place < 0 ? league.member_list.Count : place, member);
        // A new leader shows by a name other than the one stored. The area of the leader is then
        // out of date too and is asked for again.
        if (member.post == LeaguePost.Head && member.short_user_name.user_name != league.short_user_name.user_name)
        {
            league.short_user_name = member.short_user_name;
            Net.send(send_get_guild_head_area_info.Id);
        }

        // May reads the post from Common.userVo, so the player's rights change from here on.
        if (member.user_id == Common.userId)
        {
            Common.userVo.guild_post = member.post;
        }
    }

    private void chooseSetJob(ItemLeagueWinSetJobBt button)
    {
        // The old button is unmarked before the new one is marked, so choosing the same button
        // twice leaves it chosen.
        nowSetJobBtItem?.choose(false);
        (nowSetJobBtItem = button).choose(true);
        jobConfirmBt.Node.Active = true;
        jobTipsLab.Active = false;
        jobInfoView.Reset();
        jobInfoLab.Text = button.guildPostConfigVo.Job_Info;
    }

    private void sendSetJob()
    {
        // Both are read before the question is asked, so a later choice in the dialog cannot
        // change what the answer sends.
        var (member, post) = (chosenMember!, nowSetJobBtItem!.guildPostConfigVo);
        void Send(sbyte type)
        {
            Net.send(new send_update_guild_post { user_id = member.user_id, type = type, post_id = post.Id });
            jobSetBox.Active = false;
        }

        // Handing over the lead has a branch of its own, because MayDecideOver would refuse it to
        // the leader, whose own post is not below itself.
        if (post.Id == LeaguePost.Head)
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskHandOverLead), Deed.Loss("@Hand over"), _ => Send(PostChange.HandOver));
        }
        else if (MayDecideOver(post.Id))
        {
            IncClass.confirmWin(
                IncClass.Inter(Say.AskAppoint, MarkedText.Escape(jobNameLab.Text), post.Name), "@Appoint", _ => Send(PostChange.Give));
        }
    }

    private void getUserCityInfo(recv_get_user_city_info reply)
    {
        // Without both the user and the city there is nothing to open, and the league window
        // stays.
        if (reply is { user_info: not null, map_info: { } city })
        {
            Main.Open<UserInfoWin>().dataVo = city;
            closeWin();
        }
    }

    private void showApplyList()
    {
        Net.send(send_get_user_guild_app_list.Id);
        memberApplyListBox.Active = true;
    }

    private void getMemberApplyList(recv_get_user_guild_app_list reply)
    {
        applications = reply.app_list;
        ShowApplications();
    }

    private void refreshApplyList(recv_update_user_guild_app reply)
    {
        IncClass.askAgainIfRefused(reply.result, send_get_user_guild_app_list.Id);
        // Only an accepted decision takes the application off the list, so a refused one remains
        // visible.
        if (reply.result == 0)
        {
            applications.RemoveAll(application => application.id == reply.user_guild_appid);
            ShowApplications();
        }
    }

    private void ShowApplications() => memberApplyList.Fill(
        applications, (row, application) => row.initData(application), application => application.id);
}
