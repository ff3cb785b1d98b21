/*
 * Plays league invitations from both ends: the player clicks or sends in the client, while
 * OnServer arranges leagues and chat in the server's world. Where another person has to act, a
 * SecondClient sends and receives the messages itself. FoundLeague gives that person a league and
 * returns its id, which window paths and the joining message then use. Leagues are founded before
 * any invitation goes out, because the outcome depends on who belongs to one.
 */
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class InvitationTests : SocialErrand
{
    [Fact]
    public void An_invited_commander_joins_the_league()
    {
        Player guest = null!;
        OnServer((world, player) =>
        {
            var leagues = world.Module<Leagues>();
            leagues.Found(player, new() { Name = "Ours", Icon = 1 });
            // Someone without a league is needed, as a member of one would be turned down. The
            // callback fills the variable, and the wait at the end reads it.
            guest = world.Commanders.First(commander => leagues.Of(commander) is null);
            world.Module<Chat>().Handle(guest, new send_send_chat_info { content = "Looking for a league" });
        });
        Click(Welcome, Plate);
        OpenMenu();
        Click($"{Menu}/inviteLeagueBt", $"{ChatBox}/leagueChatBt");

        Driver.WaitUntil(() => Lines("league").Contains($"{guest.Info.my_user_name} joined the league."), "the guest to come");
    }

    [Fact]
    public void An_invitation_that_is_refused_is_not_called_sent()
    {
        OnServer((world, player) =>
        {
            var leagues = world.Module<Leagues>();
            leagues.Found(player, new() { Name = "Ours", Icon = 1 });
            // The speaker already belongs to a league, so inviting them has to end in the refusal
            // below.
            world.Module<Chat>()
                .Handle(world.Commanders.First(other => leagues.Of(other) is not null), new send_send_chat_info { content = "Hello" });
        });
        Click(Welcome, Plate);
        OpenMenu();
        Click($"{Menu}/inviteLeagueBt");

        AssertTip(Say.InLeagueAlready);
        Assert.DoesNotContain(IncClass.Inter(Say.InvitationSent), Driver.Texts());
    }

    [Fact]
    public void What_is_asked_during_a_battle_waits_until_it_is_over()
    {
        using var other = new SecondClient(Driver);
        var league = FoundLeague(other);
        OnServer((_, player) => Skirmish.Open(player, "4019*3", "1511*2"));
        // The requests may go out only once the battle's clock has started; sent sooner, they
        // would not show that a battle holds them back.
        Driver.WaitUntil(() => Battle.Instance is { IsShown: true, Now: > 0 }, "the battle");
        other.Send(new send_add_friend { user_id = Common.userId });
        other.Send(new send_guild_ask { t_user_id = Common.userId });
        Battle.Instance!.closeWin();
        WaitForScene();

        Click($"{Requests}/pushFriend{other.Info.user_id}", "Main/ApplyFriendWin/confirmBt");
        Click($"{Requests}/pushJoinGuild{league}", "Main/InviteLeagueWin/confirmBt");

        Assert.Equal([other.Info.user_id], Common.myFriendVos);
        Assert.Equal(league, Common.userVo.short_guild_info.guild_id);
        AssertTip(Say.JoinedLeague, "Theirs");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_joins_uninvited_or_after_a_day(bool wasInvited)
    {
        using var other = new SecondClient(Driver);
        var league = FoundLeague(other);
        if (wasInvited)
        {
            other.Send(new send_guild_ask { t_user_id = Common.userId });
            Driver.Server.Advance(Calendar.Day);
        }

        // Both cases meet the same refusal: either no invitation was sent, or a full day has
        // passed since. Calling the module directly lets the test catch the Refusal and read its
        // text.
        OnServer((world, player) =>
            Assert.Equal(Say.InvitationOver,
                Assert.Throws<Refusal>(() => world.Module<Invitations>()
                    .Handle(player, new send_app_join_guild { user_guild_id = league })).Text));
    }

    [Fact]
    public void A_player_who_was_away_gets_the_invitation_once_after_the_login()
    {
        using var before = new SecondClient(Driver);
        before.Leave();
        var guest = before.Info.user_id;
        OnServer((world, player) => world.Module<Leagues>().Found(player, new() { Name = "Ours", Icon = 1 }));
        Net.send(new send_guild_ask { t_user_id = guest });
        // The invitation has to reach the server while the guest is away, hence the pause before
        // the next login.
        Driver.Run(0.3);
        using var other = new SecondClient(Driver);
        // Asking twice is the point: Single fails if the second request delivers the invitation
        // again.
        other.Send(new send_friend_ask());
        other.Send(new send_friend_ask());

        Assert.Equal(Common.userId, other.Take<recv_guild_ask>().Single().user_ask_info!.user_id);
    }

    private long FoundLeague(SecondClient head)
    {
        long league = 0;
        OnServer((world, _) => league = world.Module<Leagues>()
            .Found(world.Find(head.Info.user_id)!, new() { Name = "Theirs", Icon = 1 }).Id);
        return league;
    }
}
