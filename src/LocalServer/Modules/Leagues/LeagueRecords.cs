/*
 * Turns a league and its members into the protocol records that clients read, working out the
 * figures from the world's present state and keeping nothing between calls. The league record
 * depends on the viewer: it looks up the viewer's own membership, ranks the league by the summed
 * strength of its members, and converts the members one by one only for somebody who belongs to
 * it. LeagueSearch builds one per league for the whole list, and one per viewer when a single
 * league changes.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Leagues as clients read them. Donations, gifts and wages are for their own modules to fill in.</summary>
public static class LeagueRecords
{
    /// <summary>An entry of the list of leagues; the viewer's own has its notice and its members too.</summary>
    public static proto_user_guild_info Of(League league, Player viewer)
    {
        var world = viewer.World;
        // For an outsider own is null, which leads to post 0, an empty notice, no end time and no
        // members. The head has to be found in the world; LeagueSearch.OnLeave skips a league that
        // has no members left.
        var (head, own) = (world.Find(league.Head.Id)!, league.Find(viewer.Id));
        // At the top level next equals the present level, so the next_ figures repeat the current
        // ones.
        var (power, next) = (PowerOf(league, world), Math.Min(League.TopLevel, league.Level + 1));
        // Where SeatsAt gives null the client gets 0, while Leagues.Appoint takes null as no
        // limit.
        var cabinet = guild_post_config.GetObj(LeaguePost.Cabinet);
        // The rank counts leagues that are strictly stronger, so equals share a place: powers of
        // 900, 700, 700 and 500 rank 1, 2, 2 and 4. Each record sums every league's members anew
        // for this.
        return new()
        {
            id = league.Id,
            short_guild_name = league.ShortName(),
            icon_id = league.Icon,
            short_user_name = head.ShortName(),
            user_pic = head.Info.user_pic,
            info = own is null ? "" : AsReadBy(viewer, league.Notice),
            info_des = AsReadBy(viewer, league.Recruiting),
            condition = league.IsOpen ? LeagueCondition.OpenToAll : LeagueCondition.ByApplication,
            is_doing = league.Applicants.Contains(viewer.Id),
            now_post = own?.Post ?? 0,
            power = power,
            rank = 1 + world.Module<Leagues>().All.Count(other => PowerOf(other, world) > power),
            lv = league.Level,
            now_active = league.Activity,
            need_active = League.ActivityAt(league.Level),
            now_league_money = league.Money,
            max_league_money = League.MostMoneyAt(league.Level),
            next_max_league_money = League.MostMoneyAt(next),
            now_num = (short)league.Members.Count,
            max_num = (short)League.MostMembersAt(league.Level),
            next_max_num = (short)League.MostMembersAt(next),
            max_deputy_head_num = (short)(cabinet.SeatsAt(league.Level) ?? 0),
            next_deputy_head_num = (short)(cabinet.SeatsAt(next) ?? 0),
            planet_num = (short)league.Holdings.Count(holding => holding.Sort == MapItemSort.Planet),
            planet_limit_num = (short)League.MostPlanetsAt(league.Level),
            star_num = (short)league.Holdings.Count(holding => holding.Sort == MapItemSort.StarGate),
            guild_battle_fort_end_time = own is null ? 0 : world.Module<LeagueBases>().EndTimeOf(league),
            member_list = own is null ? [] : league.Members.ConvertAll(member => Of(member, world)),
        };
    }

    public static proto_guild_member_info Of(LeagueMember member, World world)
    {
        var player = world.Find(member.Id)!;
        // Zero means online; otherwise login_time carries the seconds of absence, not a point in
        // time.
        var away = world.Module<Commanders>().SecondsAway(player);
        return new()
        {
            user_id = player.Id,
            short_user_name = player.ShortName(),
            user_pic = player.Info.user_pic,
            battle_num = player.Info.fire_power,
            map_area_id = player.Info.map_area_id,
            planet_line_id = player.Info.planet_line_id,
            post = member.Post,
            guild_honor = member.Honour,
            week_honor = member.HonourIn(world.Calendar.ThisWeek),
            is_online = away == 0,
            login_time = away,
        };
    }

    /// <summary>What commanders have written, everybody reads in their own language.</summary>
    internal static string AsReadBy(Player reader, string text) => Chat.FindLine(text)?.In(reader.Language) ?? text;

    /// <summary>
    /// Summed on each call, so a change in a member's strength shows at the next read. Without
    /// members it is 0, and Sum throws on int overflow instead of wrapping.
    /// </summary>
    public static int PowerOf(League league, World world) =>
        world.Module<Leagues>().MembersOf(league).Sum(member => member.Info.fire_power);
}
