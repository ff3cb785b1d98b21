/*
 * Fills one row of the reward steps in two stages. initData keeps the step and its number and
 * writes the coins, which stay the same; ShowScore then measures a team score against the kept
 * step and can run again whenever that score changes. initData has to come first, since ShowScore
 * takes both the needed score and the number from what it stored.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>One step of an invasion's rewards: its coins, and how far the team's score has come towards it.</summary>
public sealed class ItemBattleWinRaidToolList : Component
{
    [Child("itemGoods")] private readonly ItemGoods itemGoods = null!;
    [Child("moneyNumLab")] private readonly Label moneyNumLab = null!;
    [Child("taskLab")] private readonly Label taskLab = null!;
    [Child("lineImg")] private readonly ProgressBar lineImg = null!;
    [Child("getImg")] private readonly Node getImg = null!;

    private proto_fb_score_info dataVo = new();
    private int numCode;

    /// <param name="place">From 1.</param>
    public void initData(proto_fb_score_info step, int place)
    {
        dataVo = step;
        numCode = place;
        moneyNumLab.Text = Figures.Whole(step.raid_money);
        itemGoods.initData(new proto_goods_info { goods_sort_id = GoodsSort.RaidMoney, num = step.raid_money });
    }

    public void ShowScore(int userAllScore)
    {
        // Meeting the need exactly already counts as reached.
        var isReached = getImg.Active = userAllScore >= dataVo.need_score;
        taskLab.Text = IncClass.Inter(Say.ScoreStep, numCode, Figures.OutOf(userAllScore, dataVo.need_score));
        taskLab.Colour = isReached ? ColorType.GreenColor : ColorType.BigWhiteGrayColor;
        // The bar is full at 1, so a score past the need is held there.
        lineImg.Value = Math.Min(1, Ratio.Of(userAllScore, dataVo.need_score));
        lineImg.BarColour = isReached ? Colours.Good : Colours.Cyan;
    }
}
