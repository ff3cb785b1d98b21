using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A player's place in a ranking of tasks.</summary>
public sealed class ItemTaskWinRankList : Component
{
    [Child("rankImg")] private readonly Sprite rankImg = null!;
    [Child("rankNumLab")] private readonly Label rankNumLab = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("numLab")] private readonly Label numLab = null!;

    public void initData(proto_rank_info dataVo)
    {
        RankRow.ShowPlace(rankImg, rankNumLab, dataVo.rank, $"{dataVo.rank}");
        nameLab.Text = IncClass.getUserName(dataVo.short_user_name);
        numLab.Text = Figures.Whole(dataVo.value);
        nameLab.Colour = dataVo.user_id == Common.userId ? ColorType.GreenColor : ColorType.NoColor;
    }
}
