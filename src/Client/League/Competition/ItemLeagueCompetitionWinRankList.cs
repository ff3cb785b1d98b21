/*
 * Draws one line of the ranking with place, name and score, leaving the look of the place and its
 * background to RankRow.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A member in the competition's ranking.</summary>
public sealed class ItemLeagueCompetitionWinRankList : Component
{
    [Child("rankImg")] private readonly Sprite rankImg = null!;
    [Child("rankNum")] private readonly Label rankNum = null!;
    [Child("rankBg")] private readonly Sprite rankBg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("scoreLab")] private readonly Label scoreLab = null!;

    public void initData(proto_guild_task_user_score_info entry)
    {
        RankRow.ShowPlace(rankImg, rankNum, entry.rank);
        rankBg.PictureName = RankRow.GroundOf(entry.rank);
        nameLab.Text = IncClass.getUserName(entry.short_user_name);
        scoreLab.Text = Figures.Whole(entry.score);
        // The player's own name stands out. Others get their colour set as well, so that a row
        // filled again does not keep the cyan.
        nameLab.Colour = entry.user_id == Common.userId ? Colours.Cyan : ColorType.NoColor;
    }
}
