/*
 * Lets league members invite other players, by two paths. A commander gets no stored invitation,
 * only a GuestJoins timer that admits it seconds later. For anybody else the invitation is stored
 * with the guest, and Deliver shows it at once if the guest is online, or else when Friends
 * handles the guest's request for asks after the login. Accepting needs an invitation that has not
 * lapsed; reading them through Of drops the lapsed ones first.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>A member invites somebody into the league, who may then join for a day without applying. A commander always does.</summary>
public sealed class Invitations : Module
{
    private const ushort AcceptInvitation = 12203;
    private const int SecondsToJoin = 4, ValidSeconds = Calendar.Day;

    private Leagues Leagues => World.Module<Leagues>();

    public void Handle(Player player, send_guild_ask request)
    {
        // Require comes first, so somebody without a league is turned away before the guest is
        // looked up.
        var (league, guest) = (Leagues.Require(player), World.Module<Friends>().Other(player, request.t_user_id));
        Friends.CheckWelcome(player, guest);
        if (league.IsFull || Leagues.Of(guest) is not null)
        {
            throw new Refusal(league.IsFull ? Say.LeagueFull : Say.InLeagueAlready);
        }

        player.Tell(Say.InvitationSent);
        if (guest.IsCommander)
        {
            World.Plan(Clock.Now + SecondsToJoin, new GuestJoins(guest.Id, league.Id));
            return;
        }

        // A new invitation replaces the same league's earlier one, which renews its end and lets
        // it be shown again. Those of other leagues stay.
        Of(guest).RemoveAll(earlier => earlier.League == league.Id);
        Of(guest).Add(new() { League = league.Id, Host = player.Id, Ends = Clock.Now + ValidSeconds });
        Deliver(guest);
    }

    [SentAs(AcceptInvitation)]
    public void Handle(Player player, send_app_join_guild request)
    {
        var league = Leagues.Find(request.user_guild_id);
        if (league is null || !Of(player).Exists(invitation => invitation.League == league.Id))
        {
            throw new Refusal(Say.InvitationOver);
        }

        World.Module<LeagueSearch>().Admit(player, league);
        // Clears the invitations of all leagues, and only after Admit: if that refuses, they
        // remain usable.
        Of(player).Clear();
    }

    /// <summary>Shows each invitation once: a client does not say when one is turned down.</summary>
    internal void Deliver(Player guest)
    {
        foreach (var invitation in Of(guest).Where(invitation => guest.IsOnline && !invitation.IsDelivered))
        {
            // Set before the host is checked, so an invitation whose host has left the league is
            // not tried again.
            invitation.IsDelivered = true;
            if (World.Find(invitation.Host) is { } host && Leagues.Of(host) is { } league && league.Id == invitation.League)
            {
                guest.Push(new recv_guild_ask
                {
                    user_ask_info = World.Module<Friends>().AskOf(host), guild_info = LeagueRecords.Of(league, guest),
                });
            }
        }
    }

    internal void OnTime(GuestJoins timer)
    {
        // The league may have ceased to exist during the delay; then nothing happens.
        if (Leagues.Find(timer.League) is { } league)
        {
            World.Try(() => World.Module<LeagueSearch>().Admit(World.Find(timer.Commander)!, league));
        }
    }

    /// <summary>Without those that have lapsed.</summary>
    private List<Invitation> Of(Player guest)
    {
        var invitations = guest.Get<OpenInvitations>().Invitations;
        // Works on the stored list, which is why callers can add to the result or clear it. An
        // invitation has lapsed in the very second of Ends.
        invitations.RemoveAll(invitation => invitation.Ends <= Clock.Now);
        return invitations;
    }
}

[Saved("invitations")]
internal sealed class OpenInvitations
{
    public List<Invitation> Invitations { get; set; } = [];
}

internal sealed class Invitation
{
    public long League { get; set; }

    /// <summary>
    /// The member whose card the guest sees; accepting looks only at League.
    /// </summary>
    public long Host { get; set; }

    public int Ends { get; set; }

    public bool IsDelivered { get; set; }
}

[Saved("guest-joins")]
internal sealed record GuestJoins(long Commander, long League);
