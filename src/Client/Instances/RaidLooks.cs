using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>How all raid windows show a difficulty, a share and a fleet.</summary>
internal static class RaidLooks
{
    /// <param name="hard">From 1; one without a name is empty.</param>
    public static string NameOf(int hard) => IncClass.Inter(Say.RaidDifficulties).Split(',').ElementAtOrDefault(hard - 1) ?? "";

    public static string IconOf(int hard) => $"RankIcon_{hard}";

    /// <summary>A player's part of the team's score: "12.50%".</summary>
    public static string ShareOf(int score, int total) => string.Create(Figures.Signs, $"{score * 100.0 / Math.Max(1, total):0.00}%");

    public static long PowerOf(IEnumerable<proto_hero_info?> fleet) => fleet.Sum(captain => (long)(captain?.user_rig_info?.power ?? 0));

    /// <summary>Ships fight whole in raids and in the arena, whatever their state at home.</summary>
    public static void ShowWhole(ItemRigHero card, proto_hero_info captain)
    {
        card.initData(captain);
        card._nowHp = card._maxHp;
        card.refreshData();
    }
}
