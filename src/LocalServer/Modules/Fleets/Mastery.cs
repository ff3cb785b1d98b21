using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Practice in rolling lines, of captains and of cores alike: each level lifts the worst roll.</summary>
internal static class Mastery
{
    private const int PercentPerLevel = 10;

    public static List<proto_master_info> Records() =>
        [.. magic_master_config.GetList()
            .Select(row => new proto_master_info { lv = row.Id, min_exp = row.Min_Exp, max_exp = row.Max_Exp })];

    public static magic_master_config LevelAt(int practice) => magic_master_config.GetList().Last(row => row.Min_Exp <= practice);

    public static SkillLine Roll(short skill, int practice, Random random) =>
        new(skill, SkillLine.Best * random.Next(Math.Max(1, PercentPerLevel * (LevelAt(practice).Lv - 1)), 101) / 100);
}
