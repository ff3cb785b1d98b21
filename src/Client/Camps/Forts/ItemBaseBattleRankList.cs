/*
 * Fills one row of a fort battle's ranking, for a player or for a league. The two public methods
 * only choose which texts and which figure of the entry go into the shared columns. Both then pass
 * through Show, which fills the whole row, so a row used again takes its new entry in full.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A player or a league in the ranking of a fort battle.</summary>
public sealed class ItemBaseBattleRankList : Component
{
    [Child("rankImg")] private readonly Sprite rankImg = null!;
    [Child("rankNum")] private readonly Label rankNum = null!;
    [Child("rankBg")] private readonly Sprite rankBg = null!;
    [Child("leagueIcon")] private readonly Sprite leagueIcon = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("serverLab")] private readonly Label serverLab = null!;
    [Child("middleLab")] private readonly Label middleLab = null!;
    [Child("valueLab")] private readonly Label valueLab = null!;

    public void initUserRank(proto_guild_rank_info entry) =>
        Show(entry, IncClass.getUserName(entry.short_user_name), IncClass.getGuildName(entry.short_guild_info), entry.guild_honor);

    /// <summary>
    /// The league's name moves into the name column, the middle one counts its users, and the value
    /// is power instead of honour.
    /// </summary>
    public void initLeagueRank(proto_guild_rank_info entry) =>
        Show(entry, IncClass.getGuildName(entry.short_guild_info), Figures.Whole(entry.user_num), entry.power);

    private void Show(proto_guild_rank_info entry, string name, string middle, int value)
    {
        RankRow.ShowPlace(rankImg, rankNum, entry.rank);
        rankBg.PictureName = RankRow.GroundOf(entry.rank);
        LeagueSign.ShowEmblem(leagueIcon, entry.short_guild_info.guild_icon_id);
        nameLab.Text = name;
        serverLab.Text = IncClass.getServerName(entry.server_id);
        middleLab.Text = middle;
        valueLab.Text = Figures.Whole(value);
    }
}
