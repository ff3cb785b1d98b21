/*
 * Shows one player's plunder in the table that getResourceInfo fills, split into three resources.
 * PlunderOf gives the total that sets the order there, and initData writes the rank it is handed
 * and the separate amounts.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What a player has carried off from a city.</summary>
public sealed class ItemBattleReportWinResourceList : Component
{
    [Child("rankNumLab")] private readonly Label rankNumLab = null!;
    [Child("userNameLab")] private readonly Label userNameLab = null!;
    [Child("leagueNameLab")] private readonly Label leagueNameLab = null!;
    [Child("metalNumLab")] private readonly Label metalNumLab = null!;
    [Child("particleNumLab")] private readonly Label particleNumLab = null!;
    [Child("gameMoneyNumLab")] private readonly Label gameMoneyNumLab = null!;

    /// <summary>
    /// The three resources count alike: 100, 50 and 20 make 170. Other goods in the list are left
    /// out, and the long cast keeps the sum from overflowing an int.
    /// </summary>
    public static long PlunderOf(proto_user_report_info user) => user.plunder_list
        .Where(goods => goods.goods_sort_id is GoodsSort.Metal or GoodsSort.Particle or GoodsSort.GameMoney).Sum(goods => (long)goods.num);

    public void initData(proto_user_report_info user, int rank)
    {
        // Looks up the amount of one resource in the player's plunder and formats it.
        string Taken(sbyte sort) => Figures.Whole(IncClass.getGoodsNum(user.plunder_list, sort));
        rankNumLab.Text = $"{rank}";
        userNameLab.Text = IncClass.getUserName(user.short_user_name);
        leagueNameLab.Text = ReportTexts.LeagueOf(user);
        metalNumLab.Text = Taken(GoodsSort.Metal);
        particleNumLab.Text = Taken(GoodsSort.Particle);
        gameMoneyNumLab.Text = Taken(GoodsSort.GameMoney);
    }
}
