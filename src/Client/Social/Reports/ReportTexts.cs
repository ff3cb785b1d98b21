using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>How a battle is named wherever its report is shown.</summary>
public static class ReportTexts
{
    public const int Draw = 9250;

    /// <summary>"Battle for the city of Orla Venn"</summary>
    public static string TitleOf(proto_report_info report) => IncClass.stringFormat(
        battle_type_config.GetObj(report.battle_type).Type_Title, [.. IncClass.getParameterList(report.parameter_list)]);
}
