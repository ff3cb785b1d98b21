using Voidrim.Protocol;

namespace Voidrim.LocalServer;

/// <summary>A member invites somebody into the league. A commander without one comes.</summary>
public sealed class Invitations : Module
{
    private const int LeagueFull = 9010, HasLeague = 9517;
    private const int JoinedNotice = 12;
    private const int SecondsToJoin = 4;

    public void Handle(Player player, send_guild_ask request)
    {
        var (leagues, friends) = (World.Module<Leagues>(), World.Module<Friends>());
        var (league, guest) = (leagues.Require(player), friends.Other(player, request.t_user_id));
        Friends.CheckWelcome(player, guest);
        if (league.IsFull || leagues.Of(guest) is not null)
        {
            throw new Refusal(league.IsFull ? LeagueFull : HasLeague);
        }

        guest.Push(new recv_guild_ask { user_ask_info = friends.AskOf(player), guild_info = LeagueRecords.Of(league, guest) });
        if (guest.IsCommander)
        {
            World.Plan(Clock.Now + SecondsToJoin, new GuestJoins(guest.Id, league.Id));
        }
    }

    internal void OnTime(GuestJoins timer)
    {
        var (leagues, guest) = (World.Module<Leagues>(), World.Find(timer.Commander)!);
        if (leagues.Find(timer.League) is { } league && World.Try(() => leagues.Join(guest, league)))
        {
            World.Module<Chat>().Announce(JoinedNotice, guest, league);
        }
    }
}

[Saved("guest-joins")]
internal sealed record GuestJoins(long Commander, long League);
