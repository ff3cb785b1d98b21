using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>How a battle is named wherever its report is shown, and who is friend and foe in it.</summary>
public static class ReportTexts
{
    public static string LeagueOf(proto_user_report_info user) =>
        user.short_guild_info.guild_id > 0 ? IncClass.getGuildName(user.short_guild_info) : IncClass.Inter(Say.NoLeague);

    /// <summary>Whether somebody fought against the player or, where he was not there himself, against his league.</summary>
    public static bool IsFoe(proto_user_report_info user, proto_report_info report) =>
        (report.user_list.Find(one => one.user_id == Common.userId) ?? report.user_list.Find(one => one.short_guild_info.IsOwn))
            is { } friend && friend.user_camps != user.user_camps;

    /// <summary>Whether beaten ships are whole again after the battle. On the board and the expedition they stay out to its end.</summary>
    public static bool LeavesShipsWhole(ServerBattleType kind) => Common.battleType != BattleType.Chess
        && kind.Has(ServerBattleTrait.LeavesShipsWhole);

    public static string ResultOf(proto_report_info report, bool isWin) =>
        IncClass.Inter(report.is_draw ? Say.Draw : isWin ? Say.Victory : Say.Defeat);

    /// <summary>
    /// What stands in place of gains. A city's station fights only for whoever lives there, and a side that is numbered like a league for
    /// what that league holds.
    /// </summary>
    public static string WithoutGains(proto_user_report_info user) => Game.WordsOf(
        user is { is_win: false } or { is_draw: true } ? "@Nothing was won"
        : user.rig_list.Exists(ship => ship.rig_id == rig_config.Station) ? "@Your city has held"
        : user.short_guild_info.guild_id == user.user_camps ? "@A victory for your league"
        : "@Nothing was won");

    /// <summary>"Battle for the city of Orla Venn"; whoever lives there reads who came.</summary>
    public static string TitleOf(proto_report_info report)
    {
        string[] names = [.. IncClass.getParameterList(report.parameter_list)];
        var isAtHome = report.battle_type == (int)ServerBattleType.Server_MapCity
            && report.user_list.Exists(user => user.user_id == Common.userId && names.Contains(IncClass.getUserName(user.short_user_name)));
        return isAtHome && report.user_list.Find(user => IsFoe(user, report)) is { } foe
            ? IncClass.stringFormat(Game.WordsOf("@{0} attacked your city"), IncClass.getUserName(foe.short_user_name))
            : IncClass.stringFormat(battle_type_config.GetObj(report.battle_type).Type_Title, names);
    }
}
