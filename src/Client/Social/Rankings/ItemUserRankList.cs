/*
 * Adds power to the common row, either from a ranking entry or, in ShowOwn, from the player's own
 * account data.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A player in the ranking by power.</summary>
public sealed class ItemUserRankList : RankRow
{
    [Child("userBattlePoint")] private readonly Label userBattlePoint = null!;

    public void initData(proto_rank_info entry)
    {
        ShowPlayer(entry);
        ShowGround(entry.rank);
        userBattlePoint.Text = Figures.Whole(entry.power);
    }

    /// <summary>
    /// The caller passes just the rank; the ground is left as it is.
    /// </summary>
    public void ShowOwn(int rank)
    {
        ShowOwnPlayer(rank);
        userBattlePoint.Text = Figures.Whole(Common.userVo.fire_power);
    }
}
