using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What each level of a battle pass brings, on the free line and on the paid one.</summary>
internal static class PassRewards
{
    private const int BetweenPasses = 1000;

    public static int TopLevel => pass_reward_config.GetList().Max(row => row.Level);

    public static IReadOnlyList<Drop> Of(int pass, int level, bool isHonor)
    {
        var row = pass_reward_config.GetObj((BetweenPasses * pass) + level);
        return isHonor ? row.Paid : row.Free;
    }
}
