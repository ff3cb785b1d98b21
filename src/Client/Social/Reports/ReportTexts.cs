using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>How a battle is named wherever its report is shown.</summary>
public static class ReportTexts
{
    public static string LeagueOf(proto_user_report_info user) =>
        user.short_guild_info.guild_id > 0 ? IncClass.getGuildName(user.short_guild_info) : IncClass.Inter(Say.NoLeague);

    public static string ResultOf(proto_report_info report, bool isWin) =>
        IncClass.Inter(report.is_draw ? Say.Draw : isWin ? Say.Victory : Say.Defeat);

    /// <summary>"Battle for the city of Orla Venn"</summary>
    public static string TitleOf(proto_report_info report) => IncClass.stringFormat(
        battle_type_config.GetObj(report.battle_type).Type_Title, [.. IncClass.getParameterList(report.parameter_list)]);
}
