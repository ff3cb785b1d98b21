/*
 * Fills one player's card on the end screen of a raid. RaidEndWin calls initData for each entry of
 * its report and passes the team's score along, because the player's record holds only the
 * player's own score and the share needs both.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>What a member has done and won.</summary>
public sealed class ItemRaidEndWinPlayerList : Component
{
    [Child("")] private readonly Sprite card = null!;
    [Child("headImg")] private readonly Sprite headImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("leagueNameLab")] private readonly Label leagueNameLab = null!;
    [Child("leagueNameLab/iconImg")] private readonly Sprite iconImg = null!;
    [Child("scoreBox/numLab")] private readonly Label scoreNumLab = null!;
    [Child("ratioBox/numLab")] private readonly Label ratioNumLab = null!;
    [Child("raidMoneyBox/numLab")] private readonly Label raidMoneyNumLab = null!;

    public void initData(proto_mystery_user_info player, int teamScore)
    {
        // The name comes from num_code, the value by which RaidEndWin also orders the cards; a
        // code of 2 gives playerBox2.
        Node.Name = $"playerBox{player.num_code}";
        card.PictureName = player.user_id == Common.userId ? "CardChosen" : "Card";
        headImg.PictureName = player.head_pic;
        nameLab.Text = IncClass.getUserName(player.short_user_name);
        LeagueSign.Show(player.short_guild_info, leagueNameLab, iconImg);
        scoreNumLab.Text = Figures.Whole(player.now_score);
        ratioNumLab.Text = RaidLooks.ShareOf(player.now_score, teamScore);
        raidMoneyNumLab.Text = Figures.Whole(player.raid_money);
    }
}
