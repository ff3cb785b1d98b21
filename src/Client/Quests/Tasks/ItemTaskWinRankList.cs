using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A player's place in a ranking of tasks.</summary>
public sealed class ItemTaskWinRankList : Component
{
    private const int Medals = 3;

    [Child("rankImg")] private readonly Sprite rankImg = null!;
    [Child("rankNumLab")] private readonly Label rankNumLab = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("numLab")] private readonly Label numLab = null!;

    public void initData(proto_rank_info dataVo)
    {
        ShowPlace(rankImg, rankNumLab, dataVo.rank, $"{dataVo.rank}");
        (nameLab.Text, numLab.Text) = (IncClass.getUserName(dataVo.short_user_name), Figures.Whole(dataVo.value));
        nameLab.Colour = dataVo.user_id == Common.userId ? ColorType.GreenColor : ColorType.NoColor;
    }

    /// <summary>The first three have a medal, all others their words.</summary>
    internal static void ShowPlace(Sprite medal, Label label, int rank, string words)
    {
        var hasMedal = rank is >= 1 and <= Medals;
        (medal.Node.Active, medal.PictureName, label.Node.Active, label.Text) = (hasMedal, hasMedal ? $"Rank{rank}" : "", !hasMedal, words);
    }
}
