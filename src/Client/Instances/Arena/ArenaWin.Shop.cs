/*
 * Sells goods for arena coins and keeps coins and goods current. A click shows the box and asks
 * through the poll; getShopList fills the rows and starts the countdown, whose end asks again for
 * new goods. A purchase replaces only its own row.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The shop in which arena coins are spent.</summary>
public sealed partial class ArenaWin
{
    [Child("shopBox")] private readonly Node shopBox = null!;
    [Child("shopBox/haveArenaMoneyNumLab")] private readonly Label haveArenaMoneyNumLab = null!;
    [Child("shopBox/reTimeLab")] private readonly Countdown shopTimeLab = null!;
    [Child("shopBox/shopListBox/shopGridBox/arenaShopList")] private readonly Grid<ItemArenaWinShopList> arenaShopList = null!;

    private Poll shop = null!;

    public void refreshData()
    {
        Array.ForEach(ModeBoxes, box => box.ShowCoins());
        haveArenaMoneyNumLab.Text = Figures.Whole(Common.userVo.arena_money);
        // Rows are drawn again from the wares they already hold, without asking the server.
        foreach (var row in arenaShopList.Rows)
        {
            row.initData(row.dataVo);
        }

        // Only an open ranking is asked for again, and only for the tab in view.
        if (arenaRankBox.Active)
        {
            chooseRankType(rankTabs.Index);
        }
    }

    private void BindShop()
    {
        shop = new Poll(this, () => Net.send(send_get_arena_server_shop_list.Id));
        shopTimeLab.Write = seconds => seconds > 0 ? IncClass.Inter(Say.NewArenaGoodsIn, IncClass.secondToTime(seconds)) : Countdown.NoTime;
        shopTimeLab.Ended = shop.Again;
    }

    /// <summary>The click shows the box, not the reply: new goods must not bring back a shop that was closed.</summary>
    private void showShopBox()
    {
        shopBox.Active = true;
        shop.Now();
    }

    private void getShopList(recv_get_arena_server_shop_list reply)
    {
        arenaShopList.Fill(reply.shop_list, (row, ware) => row.initData(ware), ware => ware.id);
        // A negative remaining time counts as zero.
        shopTimeLab.For(Math.Max(0, reply.last_time));
    }

    private void buyItemBack(recv_buy_arena_server_shop reply)
    {
        if (IncClass.getBackResult(reply.result) && reply.shop_info is { } ware)
        {
            // A ware no longer in the list changes nothing.
            arenaShopList.Rows.FirstOrDefault(row => row.dataVo.id == ware.id)?.initData(ware);
        }
    }
}
