using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A league or a player in the report of a whole battle.</summary>
/// <param name="Face">The player's portrait; empty where the league's sign stands for the side.</param>
/// <param name="IsOurs">The player, or of the player's league.</param>
public sealed record ReportSide(string Name, string Face, int LeagueIcon, bool IsOurs, bool IsWin, int Ships, int Kills, int Losses)
{
    /// <summary>The player, where the side goes by the league's name.</summary>
    public string Member { get; private init; } = "";

    public static ReportSide Of(proto_guild_report_rig_info side, proto_report_info report)
    {
        var league = side.short_guild_info;
        return new(
            IncClass.getGuildName(league), "", league.guild_icon_id, league.IsOwn, league.guild_id == report.win_camps,
            side.rig_num, side.kill_rig_num, side.loss_rig_num);
    }

    /// <summary>A player goes by the league's name, except where everybody fights for themselves.</summary>
    public static ReportSide Of(proto_user_report_info user, proto_report_info report)
    {
        var league = user.short_guild_info;
        var isAlone = league.guild_id == 0 || ((ServerBattleType)report.battle_type).Has(ServerBattleTrait.IsPersonal);
        return new(
            isAlone ? IncClass.getUserName(user.short_user_name) : IncClass.getGuildName(league), user.user_pic, league.guild_icon_id,
            isAlone ? user.user_id == Common.userId : league.IsOwn, user.user_camps == report.win_camps,
            user.rig_num, user.kill_rig_num, user.loss_rig_num) { Member = isAlone ? "" : IncClass.getUserName(user.short_user_name) };
    }
}
