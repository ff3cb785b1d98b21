/*
 * Fills a league's row in one call. It does not derive from RankRow, whose labels are made for a
 * player, but borrows the static ShowPlace and GroundOf, so places look alike in both kinds of
 * ranking.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A league in the ranking by power.</summary>
public sealed class ItemRankWinLeagueRankList : Component
{
    [Child("leagueRankImg")] private readonly Sprite leagueRankImg = null!;
    [Child("leagueRank")] private readonly Label leagueRank = null!;
    [Child("rankBg")] private readonly Sprite rankBg = null!;
    [Child("leagueIcon")] private readonly Sprite leagueIcon = null!;
    [Child("leagueName")] private readonly Label leagueName = null!;
    [Child("leaderName")] private readonly Label leaderName = null!;
    [Child("leagueLv")] private readonly Label leagueLv = null!;
    [Child("leaguePower")] private readonly Label leaguePower = null!;

    public void initData(proto_guild_rank_info entry)
    {
        // Rank 2 shows the medal "Rank2" and hides the number, rank 4 shows the number 4, and rank
        // 0 shows neither.
        RankRow.ShowPlace(leagueRankImg, leagueRank, entry.rank);
        // Ranks 1 to 3 have a ground of their own; any other rank gets "rankBg4".
        rankBg.PictureName = RankRow.GroundOf(entry.rank);
        leagueIcon.PictureName = $"league{entry.short_guild_info.guild_icon_id}";
        leagueName.Text = IncClass.getGuildName(entry.short_guild_info);
        leaderName.Text = IncClass.getUserName(entry.short_user_name);
        leagueLv.Text = $"Lv.{entry.lv}";
        leaguePower.Text = Figures.Whole(entry.power);
    }
}
