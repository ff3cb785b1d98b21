/*
 * Answers the requests for leaderboards. The player boards each hand a scoring function to Rank,
 * which scores everybody in the world, sorts them and returns the viewer's own place with the top
 * entries; the league board sorts its own list. The fleet board first gathers strongest fleets
 * through FindStrongestFleets, since scoring one is costly. Kill counts come from the world's
 * KillBook, which AddKills raises, plus a share reckoned from a commander's career.
 */
using Voidrim.Protocol;

namespace Voidrim.LocalServer;

/// <summary>The rankings, counted anew for each request. Among equals, who came to the world first stands higher.</summary>
public sealed class Rankings : Module
{
    private const int MostListed = 50, MostFleetsListed = 20;

    private Dictionary<long, int> Kills => World.Get<KillBook>().Kills;

    public recv_get_rank_info Handle(Player player, send_get_rank_info request)
    {
        var (own, top) = Rank(player, other => other.Info.fire_power, MostListed);
        return new() { my_rank = own, user_list = top };
    }

    public recv_get_kill_rank_info Handle(Player player, send_get_kill_rank_info request)
    {
        var (own, top) = Rank(player, KillsOf, MostListed);
        return new() { my_rank = own, my_value = KillsOf(player), user_list = top };
    }

    /// <summary>By the honour earned in leagues.</summary>
    public recv_get_honor_rank_info Handle(Player player, send_get_honor_rank_info request)
    {
        var (own, top) = Rank(player, other => other.Info.guild_honor, MostListed);
        return new() { my_rank = own, my_value = player.Info.guild_honor, user_list = top };
    }

    /// <summary>
    /// The place is sent as 0 beyond the listed fleets, because the search stops early and later
    /// places would miss players who were not looked at.
    /// </summary>
    public recv_get_team_power_rank_list Handle(Player player, send_get_team_power_rank_list request)
    {
        var fleets = FindStrongestFleets();
        // A player without an entry gets the default tuple, so a power of 0, and Rank drops him.
        // Whoever is listed therefore has a fleet to look up below.
        var (own, top) = Rank(player, other => fleets.GetValueOrDefault(other.Id).Power, MostFleetsListed);
        foreach (var entry in top)
        {
            // Rank has filled in the power of all the player's ships; this board shows that of the
            // one fleet.
            entry.power = entry.value;
            entry.hero_list = new FleetRecords(World.Find(entry.user_id)!).WholeCaptainsOf(fleets[entry.user_id].Fleet);
        }

        return new() { my_rank = own <= MostFleetsListed ? own : 0, user_list = top };
    }

    public recv_get_guild_rank_info Handle(Player player, send_get_guild_rank_info request)
    {
        // The list must be built before the loop numbers it: a lazy query would make new,
        // unnumbered entries when read again.
        var entries = World.Module<Leagues>().All.Select(league => new proto_guild_rank_info
        {
            short_guild_info = league.Card(), short_user_name = World.Find(league.Head.Id)!.ShortName(), user_id = league.Head.Id,
            lv = league.Level, power = LeagueRecords.PowerOf(league, World), user_num = league.Members.Count,
            user_max_num = League.MostMembersAt(league.Level),
        }).OrderByDescending(entry => entry.power).Take(MostListed).ToList();
        foreach (var (index, entry) in entries.Index())
        {
            entry.rank = index + 1;
        }

        return new() { guild_list = entries };
    }

    /// <summary>
    /// Kills from the world left behind are added to those already counted here, not put in their
    /// place.
    /// </summary>
    public override void OnArrive(Player player, Player before) =>
        AddKills(player, before.World.Get<KillBook>().Kills.GetValueOrDefault(player.Id));

    internal void AddKills(Player player, int kills) => Kills[player.Id] = Kills.GetValueOrDefault(player.Id) + kills;

    /// <summary>Lining up a fleet is slow. None is stronger than all its owner's ships, so most players need not be looked at.</summary>
    private Dictionary<long, (Fleet Fleet, int Power)> FindStrongestFleets()
    {
        Dictionary<long, (Fleet Fleet, int Power)> fleets = [];
        foreach (var player in World.Everybody.OrderByDescending(player => player.Info.fire_power))
        {
            // With twenty fleets found above 5000, a player whose ships come to 5000 in all can't
            // reach the list, nor can anyone after him. An equal power doesn't count as stronger,
            // so ties are still looked at.
            if (fleets.Values.Count(found => found.Power > player.Info.fire_power) >= MostFleetsListed)
            {
                break;
            }

            var fleet = Fleets.Strongest(player);
            fleets[player.Id] = (fleet, Fleets.WholePowerOf(player, fleet));
        }

        return fleets;
    }

    /// <summary>Nobody simulates a commander's past: it follows from the career, and some are more warlike than others.</summary>
    private int KillsOf(Player player)
    {
        var level = World.Get<Population>().Careers.GetValueOrDefault(player.Id)?.Level ?? 0;
        // The factor runs from 10 to 40, in tenths. For id 5 and level 10 it is 10 + 35 % 31 = 14,
        // which gives 100 * 14 / 10 = 140 kills. Without a career the level is 0 and just the
        // recorded kills remain.
        return Kills.GetValueOrDefault(player.Id) + (level * level * (int)(10 + (player.Id * 7 % 31)) / 10);
    }

    /// <summary>A player who has nothing to count has no place.</summary>
    private (int Own, List<proto_rank_info> Top) Rank(Player viewer, Func<Player, int> valueOf, int most)
    {
        var all = World.Everybody.Select(player => (Player: player, Value: valueOf(player))).Where(entry => entry.Value > 0)
            .OrderByDescending(entry => entry.Value).ThenBy(entry => entry.Player.Info.reg_time).ToList();
        var top = all.Take(most).Select((entry, index) => new proto_rank_info
        {
            rank = index + 1, value = entry.Value, user_id = entry.Player.Id, short_user_name = entry.Player.ShortName(),
            short_guild_name = World.Module<Leagues>().Of(entry.Player)?.ShortName() ?? new(),
            power = entry.Player.Info.fire_power, wanted_num = entry.Player.Info.wanted_num,
        });
        // The place is sought in the whole list, so it can lie beyond the entries shown. Who isn't
        // in it gets -1 + 1 = 0, meaning no place.
        return (all.FindIndex(entry => entry.Player == viewer) + 1, [.. top]);
    }
}

[Saved("kills")]
internal sealed class KillBook
{
    /// <summary>Ships destroyed, by player.</summary>
    public Dictionary<long, int> Kills { get; set; } = [];
}
