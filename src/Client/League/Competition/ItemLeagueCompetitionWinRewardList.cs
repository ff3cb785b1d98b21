/*
 * Draws one reward tier: its box, the score it needs, whether the league has reached it, and the
 * goods it brings.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A score that the league can reach, and what it brings.</summary>
public sealed class ItemLeagueCompetitionWinRewardList : Component
{
    [Child("boxImg")] private readonly Sprite boxImg = null!;
    [Child("scoreLab")] private readonly Label scoreLab = null!;
    [Child("stateLab")] private readonly Label stateLab = null!;
    [Child("goodsList")] private readonly Grid<ItemGoods> goodsList = null!;

    /// <param name="position">Among the tiers, from 1.</param>
    public void initData(proto_guild_task_reward_info tier, int position, int leagueScore)
    {
        // An equal score counts as reached: for a need of 500, 500 is enough and 499 is not.
        var isReached = leagueScore >= tier.need_score;
        // The position is part of the picture's name, so the third tier shows BoxIcon3.
        boxImg.PictureName = $"BoxIcon{position}";
        scoreLab.Text = Figures.Whole(tier.need_score);
        (stateLab.Text, stateLab.Colour) = isReached
            ? (IncClass.Inter(Say.StepReached), Colours.Good)
            : (IncClass.Inter(Say.StepNotReached), Colours.Muted);
        goodsList.Fill(tier.goods_list);
    }
}
