/*
 * Tests the chat window, the chat plate on the main screen and the chat box in battle, with the
 * local server between two clients. SocialErrand supplies the driver and the helpers for clicking,
 * writing and reading rows, while SecondClient plays another person whose received messages can be
 * taken and compared. Lines therefore come in three ways: typed through the interface, sent by the
 * second client, or handled or pushed inside the server. The tests check who receives a line, how
 * it is displayed and what the channel filters keep off the plate.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class ChatWindowTests : SocialErrand
{
    [Fact]
    public void Two_players_talk_to_the_world_with_the_keyboard_and_no_code_of_theirs_is_live()
    {
        // Contains a link, a colour and the <ls> and <le> marks, all of which would change the
        // display if a player's text were read as markup.
        const string Forged = "[url=1][FF2525]System[-][/url] <ls>[1,2]<le>";
        using var other = new SecondClient(Driver);
        Click(Plate);
        // The number of lines already there is kept, so that Skip(history) below leaves only those
        // of this test.
        var (history, send) = (Lines().Count, Driver.Get<Button>($"{ChatBox}/sendChatBt"));
        Assert.True(send.Disabled);

        // Return among the input method's words only chooses one.
        Driver.Stage.Input.TextEdited("nihao", 5);
        Driver.Press(Key.Return);
        Write("你好");
        // Written straight after the first line, this one is refused. Its text must stay in the
        // input, as the check below for "too soon" shows.
        Write("too soon");
        AssertTip(Say.NotSoFast);
        other.Send(new send_send_chat_info { content = Forged });

        Assert.Equal(["你好", "[url=1][FF2525]System[-][/url] [1,2]"], Lines().Skip(history));
        // Reading the label must give a single piece with the default format, so the forged tags
        // are shown as letters and do not act as a link or a colour.
        Assert.Equal(default, Assert.Single(MarkedText.Read(Rows()[^1].Find<Label>("userChatBox/chatTxt")!.Text).Pieces).Format);
        // The other client receives the forged line exactly as it was sent, so the change to its
        // brackets is made where the line is displayed.
        Assert.Equal(["你好", Forged], other.Take<recv_world_chat>().SelectMany(push => push.content_list).Select(line => line.content));
        Assert.Equal(("too soon", false), (Driver.Text($"{ChatBox}/inputChatTxt"), send.Disabled));

        Driver.Press(Key.Escape);
        Assert.Null(ChatWin.Instance);
        Assert.Contains(other.Info.my_user_name, Driver.Text($"{Plate}/chatTxt"));
    }

    [Fact]
    public void The_leagues_channel_is_its_members_own_and_stays_marked_until_it_is_visited()
    {
        using var stranger = new SecondClient(Driver);
        Click(Plate, $"{ChatBox}/leagueChatBt");
        AssertTip(Say.JoinLeagueFirst);

        // Picks the league with the fewest members, the one likeliest to have a place free.
        OnServer((world, player) => world.Module<Leagues>()
            .Join(player, world.Module<Leagues>().All.MinBy(league => league.Members.Count)!));
        Click(Welcome);
        // Handled on the server in the player's name, this line arrives while another channel is
        // open, which is what sets the red point.
        OnServer((world, player) => world.Module<Chat>()
            .Handle(player, new send_send_chat_info { content = "first", chat_sort = ChatChannel.League }));
        stranger.Send(new send_send_chat_info { content = "to the world" });
        // The sender belongs to no league, so this line must appear neither among the league's
        // lines nor anywhere else.
        stranger.Send(new send_send_chat_info { content = "an intruder", chat_sort = ChatChannel.League });
        Assert.True(Driver.Get($"{ChatBox}/leagueChatBt/redPoint").Active);

        Click($"{ChatBox}/leagueChatBt");
        Write("second");
        Assert.False(Driver.Get($"{ChatBox}/leagueChatBt/redPoint").Active);
        Assert.Equal(["first", "second"], Lines("league"));
        // The stranger has received only the world line, so neither of the league's two lines went
        // outside its members.
        Assert.Equal(["to the world"], stranger.Take<recv_world_chat>().SelectMany(push => push.content_list).Select(line => line.content));

        // Closing and opening the window again must lead back to the system channel, where there
        // is no input to write in.
        Click($"{ChatBox}/systemChatBt", $"{ChatBox}/closeBt", Plate);
        Assert.Contains(Common.userName, Lines("system")[0]);
        Assert.False(Driver.Get($"{ChatBox}/inputChatTxt").IsShown);
    }

    [Fact]
    public void The_commanders_fill_the_plate_unless_their_channel_is_hidden()
    {
        Assert.True(Driver.Get($"{Plate}/hintLab").IsShown);
        Driver.WaitUntil(() => Driver.Text($"{Plate}/chatTxt").Length > 0, "somebody to speak", 30);
        var shown = Driver.Text($"{Plate}/chatTxt");

        Click($"{Plate}/setBt", "Main/ChatFilterWin/worldChatBt", "Main/ChatFilterWin/closeBt");
        OnServer((world, _) => world.Module<Chat>().Handle(world.Commanders.First(), new send_send_chat_info { content = "hidden" }));
        // With the world channel hidden, a commander's new line must leave the plate's text as it
        // was.
        Assert.Equal(shown, Driver.Text($"{Plate}/chatTxt"));

        using var newcomer = new SecondClient(Driver);
        // The newcomer's arrival still reaches the plate, so hiding the world channel does not
        // silence the others.
        Assert.Contains(newcomer.Info.my_user_name, Driver.Text($"{Plate}/chatTxt"));
    }

    [Fact]
    public void The_teams_latest_line_stands_on_the_plate_unless_it_is_hidden()
    {
        const long Room = 7;
        using var other = new SecondClient(Driver);
        // Both other sources are hidden first, so that the plate can change only through the
        // team's line.
        Click($"{Plate}/setBt", "Main/ChatFilterWin/worldChatBt", "Main/ChatFilterWin/systemChatBt");
        OnServer((world, _) => world.Module<RoomChat>().Seat(Room, world.Players));
        other.Send(new send_send_index_chat_info { room_id = Room, content = "Ready?" });
        Assert.Contains("Ready?", Driver.Text($"{Plate}/chatTxt"));

        Click("Main/ChatFilterWin/battleChatBt");
        other.Send(new send_send_index_chat_info { room_id = Room, content = "Hello?" });
        // Hiding the channel keeps the line already shown: "Ready?" stays and "Hello?" does not
        // replace it.
        Assert.Contains("Ready?", Driver.Text($"{Plate}/chatTxt"));
    }

    [Fact]
    public void The_worlds_news_pass_over_a_battle()
    {
        var battle = new StagedBattle(Driver);
        battle.Ship(StagedBattle.Own, 3011, -300, 0);
        battle.Begin();
        OnServer((_, player) => player.Push(new recv_cctv_move { notice_info = "A gate has fallen" }));
        Assert.Contains("A gate has fallen", Driver.Texts());
    }

    [Fact]
    public void A_reader_who_has_scrolled_back_is_left_there_and_old_calls_to_battle_are_dropped()
    {
        // The server keeps none of these lines.
        Driver.Auditor.Rests = true;
        // Pushes a line straight to the player without the Chat module, so that the test can
        // choose its sender, channel and time freely.
        void Push(proto_chat_info line) => OnServer((_, player) => player.Push(new recv_world_chat { content_list = [line] }));
        OnServer((world, player) => world.Module<Leagues>()
            .Join(player, world.Module<Leagues>().All.MinBy(league => league.Members.Count)!));
        Click(Welcome, Plate);
        // The scroll view is two levels above a row: first the list, then the view around it.
        var view = Rows()[0].Parent!.Parent!.Get<ScrollView>()!;
        Enumerable.Range(0, 5).ToList().ForEach(i => Push(new() { user_id = 5, content = $"{i}" }));
        // A reader at the end of the list is taken along, so the newest of the five lines must be
        // in sight.
        Assert.True(view.Covers(Rows()[^1].WorldPosition));

        // Takes the view away from the end. If the unseen line scrolled it down again, the second
        // row would no longer be covered.
        view.Reset();
        Push(new() { user_id = 5, content = "unseen" });
        Assert.True(view.Covers(Rows()[1].WorldPosition));

        Click($"{ChatBox}/leagueChatBt");
        // Two calls with the same notice, 200 and 100 old by the server's clock, of which only one
        // row may remain.
        Push(new() { chat_sort = ChatChannel.League, notice_id = 20, time = Common.userVo.system_time - 200 });
        Push(new() { chat_sort = ChatChannel.League, notice_id = 20, time = Common.userVo.system_time - 100 });
        // Without an active battle the remaining call leads nowhere, so looking at it must give
        // the tip.
        Common.activeList.Clear();
        Click(Assert.Single(Rows("league")).Find("userChatBox/lookBt")!);
        AssertTip(Say.NoFortBattleNow);
    }

    [Fact]
    public void A_team_talks_in_its_room_and_nobody_else_does()
    {
        const string Panel = "Main/Battle/BattleWin/BottomLeft/chatBox";
        const long Room = 7;
        using var other = new SecondClient(Driver);
        // Only the player is seated at first, so the other client's first line comes from outside
        // the room and must be dropped. Seating everyone then lets the same kind of message
        // through.
        OnServer((world, player) => world.Module<RoomChat>().Seat(Room, [player]));
        other.Send(new send_send_index_chat_info { room_id = Room, content = "from outside" });
        OnServer((world, _) => world.Module<RoomChat>().Seat(Room, world.Players));
        other.Send(new send_send_index_chat_info { room_id = Room, content = "Ready?" });
        // The room and the battle's type are set before the battle is staged, so that its chat box
        // belongs to this team.
        Common.roomId = Room;
        Common.battleType = BattleType.Chess;
        var battle = new StagedBattle(Driver);
        battle.Ship(StagedBattle.Own, 3011, -300, 0);
        battle.Begin();

        Click($"{Panel}/inputChatTxt");
        // Blanks alone must not be sent: both checks at the end find two lines, not three.
        Write("  ");
        Click($"{Panel}/inputChatTxt");
        Write("Ready.");

        // "Ready?" was sent before the battle began and must still stand in its chat box, ahead of
        // the player's own line.
        Assert.Equal(
            $"{other.Info.my_user_name}: Ready?\n{Common.userName}: Ready.", Read(Driver.Get<Label>($"{Panel}/chatNormalBox/chatLab")));
        Assert.Equal(["Ready?", "Ready."], other.Take<recv_index_world_chat>().Select(push => push.content_list.Single().content));
    }
}
