/*
 * Runs a search as a timer: the request is checked and answered at once, and the opponent is
 * chosen when the timer fires. Each search has a number stored under its player, and a timer acts
 * only if its own number is still there. Cancelling, entering again or starting another search
 * therefore disarms it without touching the clock. A successful match starts the battle, shows
 * both cards and, a little later, sends the standing with the battle's id.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Finds a player an opponent within seconds. A search costs nothing until it succeeds, and is not saved.</summary>
public sealed class ArenaMatches : Module
{
    internal static readonly OpeningHours HonorHours = new(every: Calendar.Hour, lasts: 40 * Calendar.Minute, offset: 45 * Calendar.Minute);

    /// <summary>Together less than the five seconds after which the champions' box closes.</summary>
    private const double SecondsToFind = 1.2, SecondsToFace = 2.2;

    private const int MostSecondsMoreForHonor = 6;

    /// <summary>By player, the number of the search that is under way.</summary>
    private readonly Dictionary<long, int> searches = [];

    /// <summary>
    /// Shared by all players and only ever raised, so a late timer cannot mistake a newer search
    /// for its own.
    /// </summary>
    private int lastSearch;

    private ArenaFights Fights => World.Module<ArenaFights>();

    public override void Enter(Player player) => searches.Remove(player.Id);

    public recv_arena_server_star_match Handle(Player player, send_arena_server_star_match request)
    {
        var mode = request.type;
        RequireReady(player, mode);
        if (mode == ArenaMode.Honor && !World.Calendar.Next(HonorHours).IsOpen)
        {
            throw new Refusal(Say.ArenaClosed);
        }

        var search = searches[player.Id] = ++lastSearch;
        // In the honour mode the wait is 1.2 + 1 to 1.2 + 6 seconds, so 2.2 to 7.2; in the other
        // it is 1.2.
        Clock.After(SecondsToFind + (mode == ArenaMode.Honor ? 1 + World.Random.Next(MostSecondsMoreForHonor) : 0), () =>
        {
            // The number is compared before Remove, so that an outdated timer leaves a newer
            // search in place. If Match is refused, the player is told that no opponent was found.
            if (searches.GetValueOrDefault(player.Id) == search && searches.Remove(player.Id) && player.IsOnline
                && !World.Try(() => Match(player, mode)))
            {
                player.Push(new recv_arena_server_star_match { result = Say.NoOpponentFound });
            }
        });
        return new();
    }

    public void Handle(Player player, send_arena_server_cancel_match request) => searches.Remove(player.Id);

    /// <summary>A wait runs out only if its search was lost with the line, so it earns no consolation.</summary>
    public recv_arena_server_star_match_goods Handle(Player player, send_arena_server_star_match_goods request)
    {
        searches.Remove(player.Id);
        return new() { result = Say.NoOpponentFound };
    }

    /// <summary>
    /// Only the champions' mode needs a fight left. Honour fights may go on past the day's number,
    /// but ArenaFights then pays no coins for them.
    /// </summary>
    private (ArenaEntry Entry, int Power) RequireReady(Player player, sbyte mode)
    {
        Arena.RequireMode(player, mode);
        Fights.RequireIdle(player);
        var entry = World.Module<ArenaSeasons>().Find(player.Id, mode) ?? throw new Refusal(Say.FiveShips);
        var power = Arena.RequireFit(player, entry.Team, arena_service_config.Of(mode, entry.Bracket));
        return mode == ArenaMode.Honor || Arena.FightsLeft(player, mode) > 0 ? (entry, power) : throw new Refusal(Say.NoArenaFightsLeft);
    }

    private void Match(Player player, sbyte mode)
    {
        // Checked again because the team, its ships or the fights left may have changed during the
        // wait, and Begin needs the present power.
        var (entry, power) = RequireReady(player, mode);
        var rival = Fights.Begin(player, entry, power);
        player.Push(new recv_arena_server_star_match_push { user_list = [CardOf(player), CardOf(rival)] });
        // The standing is built when the timer fires, so it shows the battle as it is then.
        Clock.After(SecondsToFace, () => player.Push(World.Module<Arena>().StandingOf(player, mode)));
    }

    private proto_user_arena_service CardOf(Player player) => new()
    {
        user_id = player.Id, short_user_name = player.ShortName(), user_pic = player.Info.user_pic,
        short_guild_info = player.Info.short_guild_info, server_id = World.Id,
    };
}
