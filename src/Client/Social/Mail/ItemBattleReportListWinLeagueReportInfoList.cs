/*
 * Fills one league's side of a battle report with its name, result, strength and goods. initData
 * first gathers the users who count for that league, then derives the power, the number of ships
 * and the goods from that one group.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A league in a report: what its members won or, if nothing, what they brought.</summary>
public sealed class ItemBattleReportListWinLeagueReportInfoList : Component
{
    [Child("friendlyImg")] private readonly Node friendlyImg = null!;
    [Child("enemyImg")] private readonly Node enemyImg = null!;
    [Child("leagueIcon")] private readonly Sprite leagueIcon = null!;
    [Child("leagueNameLab")] private readonly Label leagueNameLab = null!;
    [Child("battleStateImg")] private readonly Sprite battleStateImg = null!;
    [Child("baseInfoBox")] private readonly Node baseInfoBox = null!;
    [Child("baseInfoBox/allBattlePointNumLab")] private readonly Label allBattlePointNumLab = null!;
    [Child("baseInfoBox/rigNumLab")] private readonly Label rigNumLab = null!;
    [Child("goodsBox")] private readonly Node goodsBox = null!;
    [Child("goodsBox/goodsListBox/goodsListGridBox/goodsList")] private readonly Grid<ItemReportGoods> goodsList = null!;

    public void initData(proto_short_guild_info league, proto_report_info report)
    {
        friendlyImg.Active = league.IsOwn;
        enemyImg.Active = !league.IsOwn;
        LeagueSign.Show(league, leagueNameLab, leagueIcon);
        // Whatever differs from the winning camp is shown as a loss, so there is no third state.
        battleStateImg.PictureName = report.win_camps == league.guild_id ? "WIN" : "LOSS";

        // Allies whose league has no side of its own count for the one on which they fought.
        bool HasSide(long id) => report.guild_list.Exists(side => side.short_guild_info.guild_id == id);
        // With sides 10 and 20, a user of league 35 with user_camps 20 counts for 20, while a user
        // of league 10 counts for 10 whatever user_camps says. Each user thus counts for one
        // league and no ship is added twice.
        var members = report.user_list.FindAll(user => user.short_guild_info.guild_id is var own
            && (HasSide(own) ? own : user.user_camps) == league.guild_id);
        var ships = members.SelectMany(user => user.rig_list).ToList();
        // Summed as long, since adding many ships as int could exceed its range, at which Sum
        // throws.
        allBattlePointNumLab.Text = Figures.Whole(ships.Sum(ship => (long)ship.power));
        rigNumLab.Text = Figures.Whole(ships.Count);
        // Goods and basic figures take each other's place: the figures are the hint for an empty
        // goods list. They are filled in either way.
        goodsList.Details = goodsBox;
        goodsList.EmptyHint = baseInfoBox;
        goodsList.Fill(members.SelectMany(user => user.goods_list), (cell, goods) => cell.initData(goods), GoodsGrid.KeyOf);
    }
}
