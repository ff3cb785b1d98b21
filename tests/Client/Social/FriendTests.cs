/*
 * Tests friendship, private talk, blocking, complaints and questions to the support, mostly
 * through the social window and the menu opened from a chat line. A second client or one of the
 * server's commanders plays the other side, and OnServer changes the world where no click could.
 * Most tests therefore compare two views: what the player's windows show, and what the other
 * client has received or the server has counted. The rows of the lists are looked up anew at each
 * use, because they change while a test runs.
 */
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class FriendTests : SocialErrand
{
    private const string SocialButton = "Main/SysWin/AnchorBottomRight/functionBox/functionList/socialBt";
    private const string Social = "Main/SocialWin";
    private const string Contacts = $"{Social}/chatBox";
    private const string Questions = $"{Social}/questionBox";

    /// <summary>
    /// Read from the tree at each access, so an index such as ContactRows[0] refers to the present
    /// list and not to a row kept from before.
    /// </summary>
    private IReadOnlyList<Node> ContactRows => Driver.Get($"{Contacts}/playerListBox/playerListGridBox/playerList").Children;

    /// <summary>
    /// Gives the messages as a player would read them, by passing each label through Read instead
    /// of taking its marked text.
    /// </summary>
    private List<string> Messages =>
        [.. Driver.Get($"{Contacts}/chatInfoBox/chatInfoListBox/chatListGridBox/chatList").Children.Select(row =>
            Read(row.Find<Label>("chatTxt")!))];

    [Fact]
    public void Two_players_become_friends_and_talk_in_private()
    {
        using var other = new SecondClient(Driver);
        other.Send(new send_add_friend { user_id = Common.userId });
        Driver.Run(0.5);
        Click($"{Requests}/pushFriend{other.Info.user_id}", "Main/ApplyFriendWin/confirmBt");
        // The acceptance must reach the one who asked, as a list with exactly the player's id.
        Assert.Equal([Common.userId], other.Take<recv_ref_friend_back>().Single().friend_id_list);

        other.Send(new send_private_chat { user_id = Common.userId, content = "Hello" });
        // The message counts as unread on the server until the conversation is opened. The red
        // point on the contact must agree with that.
        Assert.Equal(1, UnreadOnServer());
        Click(SocialButton);
        Assert.True(Assert.Single(ContactRows).Find("redPoint")!.Active);
        Click(ContactRows[0]);
        Write("[b]Hi");
        // Arrives while the conversation is open, so it is read at once and the count below is 0,
        // not 1.
        other.Send(new send_private_chat { user_id = Common.userId, content = "Bye" });

        Assert.Equal(["Hello", "[b]Hi", "Bye"], Messages);
        Assert.Equal("[b]Hi", other.Take<recv_ref_private_chat_info>().Single().chat_info!.content);
        Assert.Equal((0, "1/50"), (UnreadOnServer(), Driver.Text($"{Contacts}/friendNumLab")));

        OnServer((world, _) => world.Module<Leagues>().Join(world.Find(other.Info.user_id)!, world.Module<Leagues>().All[0]));
        Driver.WaitUntil(
            () => ContactRows[0].Get<ItemSocialWinPlayerList>()!.dataVo.short_guild_info.guild_id > 0, "the friend's new league");
        // Only the name is to change: the league's head gets the item for renaming, and the
        // present code name and icon are sent back as they are.
        OnServer((world, _) =>
        {
            var league = world.Module<Leagues>().All[0];
            var head = world.Find(league.Members.Find(member => member.Post == LeaguePost.Head)!.Id)!;
            head.Give(GoodsSort.Item, GoodsIdEum.ChangeLeagueName, 1);
            world.Module<LeagueCharters>().Handle(
                head, new send_update_guild_name { guild_name = "Renamed", guild_nickname = league.CodeName, icon_id = league.Icon });
        });
        // The row must follow a change that concerned the friend's league and not the friend, with
        // no click in between.
        Driver.WaitUntil(
            () => ContactRows[0].Get<ItemSocialWinPlayerList>()!.dataVo.short_guild_info.guild_name == "Renamed", "its new name");

        // Deleting the conversation removes the contact but not the friendship, so the friend must
        // still be found on the friends' page and be deleted there.
        Click($"{Contacts}/chatInfoBox/deleteInfoBt");
        Assert.Empty(ContactRows);
        Click($"{Social}/friendBt");
        Click(ContactRows[0].Find("functionBt")!);
        Click($"{Menu}/delFriendBt");
        Assert.Empty(ContactRows);
        // Single can hold only because the earlier Take has already removed the first list. What
        // is left is the one sent after the deletion, which is empty.
        Assert.Empty(other.Take<recv_ref_friend_back>().Single().friend_id_list);
    }

    [Fact]
    public void A_request_reaches_the_other_player_and_only_a_real_one_can_be_accepted()
    {
        using var other = new SecondClient(Driver);
        // An agreement to a request that was not made must change nothing. The same message is
        // sent again below, after a real request, and then counts.
        other.Send(new send_agree_user_friend_ask { t_user_id = Common.userId, is_ok = true });
        Assert.Empty(Common.myFriendVos);

        Click(SocialButton);
        Click($"{Contacts}/addFriendBt");
        // The name is written in capitals to show that the search ignores case.
        Write(other.Info.my_user_name.ToUpperInvariant());
        Click(Driver.Get($"{Contacts}/addFriendBox/findPlayerListBox/findPlayerListGridBox/findPlayerList").Children[0].Find("addBt")!);
        Assert.Equal(Common.userId, other.Take<recv_friend_ask>().Single().ask_list.Single().user_id);
        other.Send(new send_agree_user_friend_ask { t_user_id = Common.userId, is_ok = true });

        // One friend of at most 50 is shown, the one who agreed to the real request.
        Assert.Equal("1/50", Driver.Text($"{Contacts}/friendNumLab"));
    }

    [Fact]
    public void A_commander_from_the_chat_agrees_and_answers_and_another_players_word_stays_out_of_it()
    {
        using var other = new SecondClient(Driver);
        Click(Plate);
        // The commander's id is kept from the chat row, so that the test can later recognise that
        // very player among the friends.
        var commander = Rows()[^1].Get<ItemChatWinChatList>()!.dataVo.user_id;
        OpenMenu();
        Assert.False(Driver.Get($"{Menu}/inviteLeagueBt").Active);
        Click($"{Menu}/addFriendBt");
        // A commander agrees by himself after a while, so the test has to wait where a second
        // client would answer with a message.
        Driver.WaitUntil(() => Common.myFriendVos.Contains(commander), "the commander to agree");

        OpenMenu();
        Click($"{Menu}/sendChatBt");
        Assert.Null(ChatWin.Instance);
        Write("How goes it?");
        other.Send(new send_private_chat { user_id = Common.userId, content = "Psst" });
        other.Send(new send_private_chat { user_id = Common.userId, content = "Psst!" });
        // Three lines are one that stands before the player's own, the player's own at index 1,
        // and the answer.
        Driver.WaitUntil(() => Messages.Count >= 3, "an answer");

        Assert.Equal("How goes it?", Messages[1]);
        // The other player's words arrive during this conversation and must open a contact of
        // their own, hence two rows below.
        Assert.DoesNotContain(Messages, message => message.StartsWith("Psst"));
        Assert.Equal(2, ContactRows.Count);
        // Only the contact whose conversation is not open carries the red point.
        Assert.Equal(
            other.Info.user_id, ContactRows.Single(row => row.Find("redPoint")!.Active).Get<ItemSocialWinPlayerList>()!.dataVo.user_id);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_is_addressed_from_an_old_line_in_the_chat_shows_the_present_league_once_either_has_written(bool isAnswer)
    {
        using var other = new SecondClient(Driver);
        other.Send(new send_send_chat_info { content = "Hello" });
        // The league is joined after the line was sent, so what the chat knows of the sender is
        // out of date when the menu is opened from it.
        OnServer((world, _) => world.Module<Leagues>().Join(world.Find(other.Info.user_id)!, world.Module<Leagues>().All[0]));
        Click(Plate);
        OpenMenu();
        Click($"{Menu}/sendChatBt");
        if (isAnswer)
        {
            Write("Welcome");
        }
        else
        {
            other.Send(new send_private_chat { user_id = Common.userId, content = "Are you there?" });
        }

        Driver.Run(0.5);
        Assert.Single(Messages);
        // The label for players without a league must be off, whichever of the two wrote first, so
        // the message itself has brought the present league.
        Assert.False(ContactRows.Single().Find("noLeagueTipsLab")!.Active);
    }

    [Fact]
    public void A_blocked_player_is_neither_read_nor_heard_until_unblocked()
    {
        using var other = new SecondClient(Driver);
        other.Send(new send_send_chat_info { content = "rude" });
        Click(Plate);
        OpenMenu();
        Click($"{Menu}/addBlackBt");
        other.Send(new send_send_chat_info { content = "ruder" });
        other.Send(new send_private_chat { user_id = Common.userId, content = "rudest" });
        other.Send(new send_add_friend { user_id = Common.userId });
        // "rude" is also the beginning of "ruder", so this covers both the line from before the
        // block and the one after it.
        Assert.DoesNotContain(Lines(), line => line.StartsWith("rude"));
        // The blocked player is told so for both the private message and the friend request. The
        // world line brings no such answer.
        Assert.Equal((Say.OnTheirBlackList, Say.OnTheirBlackList),
            (other.Take<recv_private_chat>().Single().result, other.Take<recv_add_friend>().Single().result));

        Click($"{ChatBox}/closeBt");
        Click(SocialButton);
        Click($"{Contacts}/blackListBt");
        Click(Driver.Get($"{Contacts}/blackListBox/blackListBox/blackListGridBox/blackList").Children.Single().Find("deleteBt")!);
        other.Send(new send_private_chat { user_id = Common.userId, content = "sorry" });

        Assert.True(Driver.Get($"{Contacts}/blackListBox/noInfoTips").IsShown);
        // The message sent after the unblocking gets through and brings its sender into the
        // contacts.
        Assert.Single(ContactRows);
    }

    [Fact]
    public void Now_and_then_a_commander_asks_to_be_friends()
    {
        // Tries up to 40 times and stops at the first request. Each round moves the server's clock
        // on by 55, which makes 2200 at most.
        for (var minute = 0; minute < 40 && Driver.Get(Requests).Children.Count == 0; minute++)
        {
            Driver.Server.Advance(55);
            // The heartbeat follows each jump of the clock, so that the server hears from the
            // client and any request has time to arrive in the half second after it.
            Net.send(send_heart_beat.Id);
            Driver.Run(0.5);
        }

        Assert.StartsWith("pushFriend", Driver.Get(Requests).Children.Single().Name);
    }

    [Fact]
    public void A_message_to_a_friend_who_has_ascended_is_refused()
    {
        // The friendship is made and the friend dismissed in one step on the server, leaving the
        // player with a friend who no longer exists in the world.
        OnServer((world, player) =>
        {
            var friend = world.Commanders.First();
            world.Module<Friends>().Unite(player, friend);
            world.Dismiss(friend);
        });
        Click(SocialButton, $"{Social}/friendBt");
        Click(ContactRows[0]);
        Write("Come back");
        AssertTip(Say.PlayerHasAscended);
        // The refused line must not stay in the conversation as if it had been delivered.
        Assert.Empty(Messages);
    }

    [Fact]
    public void A_complaint_needs_a_reason_and_is_filed_once()
    {
        const string Window = "Main/ReportWin";
        Click(Plate);
        OpenMenu();
        Click($"{Menu}/reportBt", $"{Window}/confirmBt");
        AssertTip(Say.ChooseReason);
        // The fourth reason needs a text as well, so choosing it alone is not enough. The first,
        // used further down, needs none.
        Click($"{Window}/chooseBt4", $"{Window}/confirmBt");
        AssertTip(Say.TellWhatHappened);
        // Unless escaped, the & and = in this text would be read as a further field that overrides
        // the chosen reason.
        Driver.Type($"{Window}/chooseBt4/inputTxt", "spam&report_type=9");
        Click($"{Window}/confirmBt");
        AssertTip(Say.ComplaintThanks);
        Assert.False(Windows.IsOpen(WinName.ReportWin));

        OpenMenu();
        Click($"{Menu}/reportBt", $"{Window}/chooseBt1", $"{Window}/confirmBt");
        // A second complaint about the same player is refused even with another reason.
        AssertTip(Say.ComplainedAlready);
    }

    [Fact]
    public void The_support_is_reached_from_the_exit_dialog_and_answers_nobody_else_in_the_players_name()
    {
        // The title holds characters with a meaning in addresses, and the text a colour code and
        // Cyrillic letters. Both must come back unchanged from the support's page.
        const string Title = "A & B = #1?", Text = "Где [FF2525]флот?";
        Driver.OpenWindow<ExitGameWin>();
        Click(Driver.Get("Main/ExitGameWin").Search("badBt")!);
        Click($"{Questions}/addQuestionBt", $"{Questions}/addQuestionBox/addQuestionBt");
        AssertTip(Say.FillEveryField);
        Driver.Type($"{Questions}/addQuestionBox/inputTitleLab", Title);
        Driver.Type($"{Questions}/addQuestionBox/inputInfoLab", Text);
        Click($"{Questions}/addQuestionBox/addQuestionBt");
        Driver.Click(Driver.Get(Questions).GetBelow<Grid<ItemSocialWinQuestionList>>()!.Rows.Single().Node);
        Write("Thanks");

        // Splits the conversation into four lines: the question, the support's reply, "Me: Thanks"
        // and a second reply.
        var lines = Read(Driver.Get<Label>($"{Questions}/questionInfoBox/questionInfoGridBox/questionInfo")).Split('\n');
        Assert.Equal((Title, Text, "Me: Thanks"), (Driver.Text($"{Questions}/titleLab"), lines[0], lines[2]));
        Assert.All([lines[1], lines[3]], line => Assert.StartsWith("Support: ", line));

        // Asks for the player's answers first with no time_rub and then with the other client's.
        // Knowing the user's id is not enough: both must be met with SessionEnded.
        var page = $"ServerData/get_answer?server_id={Common.serverId}&user_id={Common.userId}";
        using var other = new SecondClient(Driver);
        Assert.All([page, $"{page}&time_rub={other.Info.timerub}"], posed => Assert.Equal($"{Say.SessionEnded}", SecondClient.Page(posed)));
    }

    [Fact]
    public void A_list_of_questions_that_cannot_be_read_is_given_up()
    {
        // The help page answers, but not with a list of questions, so the window receives
        // something that it cannot read and must say so.
        Common.GetProblemListUrl = Common.GetHelpUrl;
        Click(SocialButton);
        Click($"{Social}/questionBt");

        Driver.WaitUntil(() => Driver.Texts().Contains(IncClass.Inter(Say.SupportUnreachable)), "the window to give up");
    }

    /// <summary>
    /// Asks the server's RedPoints module directly for the number beside Friends, independently of
    /// what the client displays. The result leaves the lambda through the captured variable.
    /// </summary>
    private int UnreadOnServer()
    {
        var unread = 0;
        OnServer((world, player) => unread = world.Module<RedPoints>()
            .Handle(player, new send_get_button_list()).button_list.Single(point => point.id == RedPointId.Friends).num);
        return unread;
    }
}
