using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A player in the ranking by honour, which has no tab in <see cref="UserRankWin"/>.</summary>
public sealed class ItemUserRankWinHonorRankList : RankRow
{
    [Child("honorNum")] private readonly Label honorNum = null!;

    public void initData(proto_rank_info entry)
    {
        ShowPlayer(entry);
        ShowGround(entry.rank);
        honorNum.Text = Figures.Whole(entry.value);
    }
}
