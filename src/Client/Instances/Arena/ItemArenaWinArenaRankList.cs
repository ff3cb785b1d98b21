/*
 * Fills one row of a ranking from one server entry: RankRow turns the place into a picture or
 * number and a background, and the four texts are then set in one go.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A place in the ranking of a bracket.</summary>
public sealed class ItemArenaWinArenaRankList : Component
{
    [Child("rankImg")] private readonly Sprite rankImg = null!;
    [Child("rankNumLab")] private readonly Label rankNumLab = null!;
    [Child("rankBg")] private readonly Sprite rankBg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("guildNameLab")] private readonly Label guildNameLab = null!;
    [Child("serverNameLab")] private readonly Label serverNameLab = null!;
    [Child("cupNumLab")] private readonly Label cupNumLab = null!;

    /// <summary>
    /// A user_id of 0 stands for a place nobody holds. The place is still drawn, and "-" overwrites
    /// whatever the labels showed before.
    /// </summary>
    public void initData(proto_arena_rank_info entry)
    {
        RankRow.ShowPlace(rankImg, rankNumLab, entry.rank);
        rankBg.PictureName = RankRow.GroundOf(entry.rank);
        (nameLab.Text, guildNameLab.Text, serverNameLab.Text, cupNumLab.Text) = entry.user_id == 0
            ? ("-", "-", "-", "-")
            : (IncClass.getUserName(entry.short_user_name), IncClass.getGuildName(entry.short_guild_info),
                IncClass.getServerName(entry.server_id), Figures.Whole(entry.integral));
    }
}
