/*
 * Shows the raid coin shop inside the hall. Opening it redraws what is known and asks for the
 * wares, which getShopList puts into the grid; a countdown asks again when it ends. The reply to a
 * purchase fills only the row of its ware, while refreshData redraws the coins and the rows
 * together.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The shop in which raid coins are spent.</summary>
public sealed partial class RaidTeamWin : IRefreshable
{
    [Child("AnchorCenter/shopBt")] private readonly Button shopBt = null!;
    [Child("AnchorCenter/shopBox")] private readonly Node shopBox = null!;
    [Child("AnchorCenter/shopBox/haveRaidMoneyNumLab")] private readonly Label haveRaidMoneyNumLab = null!;
    [Child("AnchorCenter/shopBox/retimeLab")] private readonly Countdown retimeLab = null!;
    [Child("AnchorCenter/shopBox/shopListBox/shopListGridBox/shopList")] private readonly Grid<ItemRaidTeamWinShopList> shopList = null!;

    private Poll shop = null!;

    public Shown Shows => Shown.Marks;

    public void refreshData()
    {
        haveRaidMoneyNumLab.Text = Figures.Whole(Common.userVo.raid_money);
        foreach (var row in shopList.Rows)
        {
            // Each row gets its own ware again, so that it is redrawn along with the coins.
            row.initData(row.dataVo);
        }
    }

    private void BindShop()
    {
        // Built first, because retimeLab takes shop.Again below.
        shop = new Poll(this, () => Net.send(send_get_room_shop_list.Id));
        shopBt.Click = _ => showHelpShopBox();
        retimeLab.Ended = shop.Again;
    }

    private void showHelpShopBox()
    {
        shopBox.Active = true;
        refreshData();
        shop.Now();
    }

    private void getShopList(recv_get_room_shop_list reply)
    {
        shopList.Fill(reply.shop_list, (row, ware) => row.initData(ware), ware => ware.id);
        // last_time is a span, not a moment: 60 at a system_time of 5000 ends at 5060.
        retimeLab.Until(reply.last_time > 0 ? Common.userVo.system_time + reply.last_time : 0);
    }

    private void buyItemBack(recv_buy_room_shop reply)
    {
        if (IncClass.getBackResult(reply.result) && reply.shop_info is { } ware)
        {
            // A ware that is no longer listed finds no row and is skipped.
            shopList.Rows.FirstOrDefault(row => row.dataVo.id == ware.id)?.initData(ware);
        }
    }
}
