using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The list of leagues, and the ways into one: at once if it is open, else by an application that its officers answer.</summary>
public sealed class LeagueSearch : Module
{
    public const int SecondsAfterLeaving = 5 * Calendar.Minute, SecondsToAnswer = 15;

    internal static int FoundingPrice => price_config.Of("LeagueFounding");

    private Leagues Leagues => World.Module<Leagues>();

    /// <summary>The leagues to choose from. Those that anybody can join come first, the strongest on top.</summary>
    public recv_get_guild_list Handle(Player player, send_get_guild_list request) => new()
    {
        guild_list =
        [
            .. Leagues.All.Select(league => LeagueRecords.Of(league, player))
                .OrderBy(league => league.now_num >= league.max_num).ThenBy(league => league.condition)
                .ThenByDescending(league => league.power),
        ],
        need_game_money = FoundingPrice,
        icon_list = [.. Leagues.All.Select(league => league.Icon)],
        last_time = Math.Max(0, player.Get<LeaverState>().WaitsUntil - Clock.Now),
    };

    /// <summary>Says that the list is open. Its changes go to everybody without a league anyway.</summary>
    public void Handle(Player player, send_watch_guild_list request)
    {
    }

    public recv_app_join_guild Handle(Player player, send_app_join_guild request)
    {
        RequireFree(player);
        var league = Leagues.Find(request.user_guild_id) ?? throw new Refusal(Say.TargetGone);
        if (league.IsFull)
        {
            throw new Refusal(Say.LeagueFull);
        }

        if (league.IsOpen)
        {
            Admit(player, league);
        }
        else if (!league.Applicants.Contains(player.Id))
        {
            Apply(player, league);
            World.Plan(Clock.Now + SecondsToAnswer, new ApplicationRead(player.Id, league.Id));
            player.Tell(Say.ApplicationSent);
        }

        return new();
    }

    public override void OnJoin(Player player, League league) => ShowInLists(league);

    public override void OnLeave(Player player, League league)
    {
        player.Get<LeaverState>().WaitsUntil = Clock.Now + SecondsAfterLeaving;
        if (league.Members.Count > 0)
        {
            ShowInLists(league);
        }
    }

    /// <summary>Refuses whoever may neither join nor found a league now.</summary>
    internal void RequireFree(Player player)
    {
        Features.Require(player, FunId.isOpenLeague);
        var reason = Leagues.Of(player) is not null ? Say.NotPossibleNow
            : Camps.IsNewcomer(player) ? Say.LeaguesBeyondStarterSystem
            : !Clock.HasCome(player.Get<LeaverState>().WaitsUntil) ? Say.LeftLeagueLately
            : 0;
        if (reason > 0)
        {
            throw new Refusal(reason);
        }
    }

    internal void Apply(Player player, League league)
    {
        league.Applicants.Add(player.Id);
        ShowApplicants(league);
    }

    /// <summary>An open list of applications shows them as they are now.</summary>
    internal void ShowApplicants(League league)
    {
        foreach (var member in Leagues.MembersOf(league))
        {
            member.Refetch(send_get_user_guild_app_list.Id);
        }
    }

    /// <summary>The playground's commander got a league in the starter system, where no other could be found.</summary>
    internal void LetSearchAgain(Player player)
    {
        var area = map_area_config.GetList().First(row => row.Area_Sort == AreaSort.Camp);
        if (World.Server.Settings.IsPlayground && Camps.IsNewcomer(player)
            && World.Try(() => World.Module<Cities>().Resettle(player, area.Id)))
        {
            // The way there leads through the choice of a camp.
            player.Get<CampState>().Camp = area.World_Camp_Id;
            player.Tell(Say.CityMovedToOthers);
        }
    }

    /// <summary>Takes a player in, and tells the league's chat.</summary>
    internal void Admit(Player player, League league)
    {
        Leagues.Join(player, league);
        World.Module<Chat>().Announce(NoticeId.MemberJoined, player, league);
        player.Tell(Say.JoinedLeague, league.Name);
    }

    /// <summary>The letter also reaches who is away.</summary>
    internal void TurnDown(Player player, League league)
    {
        league.Applicants.Remove(player.Id);
        ShowApplicants(league);
        ShowInLists(league);
        World.Module<Mails>().Send(player, MailKind.ApplicationDeclined, null, league.Name);
    }

    /// <summary>
    /// A commander who leads a league takes whoever is half as strong as its weakest member. Players answer for themselves.
    /// </summary>
    internal void OnTime(ApplicationRead timer)
    {
        if (Leagues.Find(timer.League) is not { } league || !World.Find(league.Head.Id)!.IsCommander
            || !league.Applicants.Contains(timer.Player))
        {
            return;
        }

        var player = World.Find(timer.Player)!;
        var needed = Leagues.MembersOf(league).Min(member => member.Info.fire_power) / 2;
        if (player.Info.fire_power < needed)
        {
            player.Tell(Say.TurnedDown, league.Name, $"{needed}");
        }
        else if (World.Try(() => Admit(player, league)))
        {
            World.Module<Mails>().Send(player, MailKind.LeagueJoined, null, league.Name);
            return;
        }
        else
        {
            player.Tell(Say.LeagueFull);
        }

        TurnDown(player, league);
    }

    /// <summary>The open lists of those who look for a league show it as it is now.</summary>
    internal void ShowInLists(League league)
    {
        foreach (var viewer in World.Online.Where(viewer => Leagues.Of(viewer) is null))
        {
            viewer.Push(new recv_ref_guild_list { guild_list = [LeagueRecords.Of(league, viewer)] });
        }
    }
}

[Saved("league-leaver")]
internal sealed class LeaverState
{
    public int WaitsUntil { get; set; }
}

[Saved("application-read")]
internal sealed record ApplicationRead(long Player, long League);
