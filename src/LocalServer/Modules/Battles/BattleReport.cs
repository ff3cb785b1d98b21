using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// An outcome as the report windows read it. Who has won is told in several places, for players and for leagues; all of them follow from
/// the camp here.
/// </summary>
internal static class BattleReport
{
    /// <param name="leagueOf">Names a camp that is a league.</param>
    public static proto_report_info Of(Battle battle, Outcome outcome, Dictionary<FleetOutcome, List<proto_report_hero_info>> captains,
        int now, Func<long, League?> leagueOf)
    {
        var setup = battle.Setup;
        var users = outcome.Fleets.GroupBy(fleet => (fleet.Fleet.Side, fleet.UserId)).OrderBy(same => same.Key.Side)
            .Select(same => PartOf([.. same], setup, outcome, captains)).ToList();
        var winner = outcome.Winner is { } side ? setup.CampOf(side) : 0;
        return new()
        {
            battle_id = battle.Id, battle_type = (sbyte)setup.Kind, time = now, need_time = outcome.Seconds, is_video = true,
            is_draw = outcome.Winner is null, win_camps = winner, user_list = users,
            win_guild_id = IsOfLeagues(setup) ? winner : users.Find(user => user.is_win)?.short_guild_info.guild_id ?? 0,
            parameter_list = [battle.Title ?? EnemyOf(setup, Side.Attackers)],
            guild_list = IsOfLeagues(setup) ? [.. users.GroupBy(user => user.user_camps).Select(side => SideOf(side, leagueOf))] : [],
        };
    }

    /// <summary>The name of whoever leads the other side.</summary>
    public static proto_parameter_info EnemyOf(FightSetup setup, Side side) =>
        NameOf(setup.Fleets.FirstOrDefault(fleet => fleet.Side != side)?.Owner.short_user_name ?? new());

    /// <summary>A value that is the same in all languages.</summary>
    public static proto_parameter_info Plain(string text) =>
        new() { is_no_key = true, name = text, nickname_info = text, server_language = GameServers.Language };

    public static proto_parameter_info NameOf(proto_short_user_name name) =>
        new()
        {
            is_no_key = name.is_no_key, name = name.user_name, nickname_info = name.user_nickname, server_language = name.server_language,
        };

    private static bool IsOfLeagues(FightSetup setup) => setup.Kind.Has(ServerBattleTrait.IsOfLeagues);

    private static proto_user_report_info PartOf(
        List<FleetOutcome> fleets, FightSetup setup, Outcome outcome, Dictionary<FleetOutcome, List<proto_report_hero_info>> captains)
    {
        var (owner, side) = (fleets[0].Fleet.Owner, fleets[0].Fleet.Side);
        var all = fleets.SelectMany(fleet => fleet.Ships).ToList();

        // Towers have no row among the ships, by which a window could show them, so they count with the building that they guard.
        var ships = all.FindAll(ship => ship.Ship.Stats.RigId > 0);
        var towers = all.FindAll(ship => ship.Ship.Stats.RigId == 0);
        List<ShipOutcome> WithTowers(ShipOutcome ship) => ship.Ship.IsMain ? [ship, .. towers] : [ship];
        var kills = all.SelectMany(ship => ship.Kills).Where(kill => kill.Stats.RigId > 0).ToList();
        var dealt = Math.Max(1, all.Sum(ship => (float)ship.Dealt));
        return new()
        {
            user_id = owner.user_id, user_pic = owner.user_pic, short_user_name = owner.short_user_name,
            short_guild_info = IsOfLeagues(setup) ? LeagueFor(owner, setup.CampOf(side)) : owner.short_guild_info,
            user_camps = setup.CampOf(side), is_win = outcome.Winner == side, is_draw = outcome.Winner is null,
            rig_num = ships.Count(ship => IsShip(ship.Ship)), kill_rig_num = kills.Count(IsShip),
            loss_rig_num = ships.Count(ship => ship.Hull == 0 && IsShip(ship.Ship)),
            rig_list = ships.ConvertAll(ship => CardOf(ship, PowerOf(WithTowers(ship)))),
            harm_list = ships.ConvertAll(ship => HarmOf(ship, WithTowers(ship), dealt)),
            hit_list =
            [
                .. kills.Where(IsShip).GroupBy(kill => kill.Stats.RigId)
                    .Select(same => new proto_report_rig_info { rig_id = same.Key, rig_rank = same.First().Rank, hit_num = same.Count() }),
            ],
            goods_list = Drop.Sum(fleets.SelectMany(fleet => fleet.Gains.Concat(fleet.Paid))),
            plunder_list = Drop.Sum(fleets.SelectMany(fleet => fleet.Plunder.ToDrops())),
            hero_list = [.. fleets.SelectMany(fleet => captains.GetValueOrDefault(fleet, []))],
        };
    }

    /// <summary>A city's station has a card like a ship, but nobody counts it as one.</summary>
    private static bool IsShip(FightShip ship) => ship.Stats.RigId != rig_config.Station;

    private static int PowerOf(List<ShipOutcome> ships) => FieldPower.Of(ships.Select(ship => ship.Ship));

    private static proto_report_rig_info HarmOf(ShipOutcome ship, List<ShipOutcome> all, float dealtBySide) => new()
    {
        rig_id = ship.Ship.Stats.RigId, rig_rank = ship.Ship.Rank, power = PowerOf(all), hit_num = all.Sum(one => one.Kills.Count),
        atk_harm = all.Sum(one => one.Dealt), def_harm = all.Sum(one => one.Taken),
        atk_rate = 100 * all.Sum(one => (float)one.Dealt) / dealtBySide,
    };

    private static proto_rig_info CardOf(ShipOutcome tally, int power) => new()
    {
        rig_id = tally.Ship.Stats.RigId, rig_rank = (sbyte)tally.Ship.Rank, power = power, now_hp = tally.Hull,
        is_kill = tally.Hull == 0, base_info = new() { pick_num = tally.Ship.Stats.Cargo },
        hero_info = hero_config.Find(tally.Ship.HeroId) is { } hero
            ? new() { hero_id = hero.Id, hero_pic = hero.Pic, hero_rank = (short)hero.Rank } : null,
    };

    /// <summary>Clients know a side by the number of its league, so ships that belong to nobody's go by that of their camp.</summary>
    private static proto_short_guild_info LeagueFor(proto_short_user_info owner, long camp) =>
        owner.short_guild_info is { guild_id: 0 } nobodys
            ? new()
            {
                is_no_key = nobodys.is_no_key, guild_id = camp, guild_name = nobodys.guild_name, guild_nickname = nobodys.guild_nickname,
                guild_icon_id = nobodys.guild_icon_id, server_language = nobodys.server_language,
            }
            : owner.short_guild_info;

    /// <summary>Allies of other leagues may fight on its side, even alone.</summary>
    private static proto_guild_report_rig_info SideOf(IGrouping<long, proto_user_report_info> users, Func<long, League?> leagueOf) => new()
    {
        short_guild_info = users.FirstOrDefault(user => user.short_guild_info.guild_id == users.Key)?.short_guild_info
            ?? leagueOf(users.Key)?.Card() ?? users.First().short_guild_info,
        rig_num = users.Sum(user => user.rig_num),
        kill_rig_num = users.Sum(user => user.kill_rig_num), loss_rig_num = users.Sum(user => user.loss_rig_num),
    };
}
