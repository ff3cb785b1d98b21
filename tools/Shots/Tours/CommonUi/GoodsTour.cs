/*
 * Shows the windows about single goods: their details, ways to get them, and the display of new
 * ships and captains. Some are opened by a direct call with made-up goods, while others empty the
 * player's stock on the server and then try to pay, which brings up the window about what is
 * lacking.
 */
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class GoodsTour : Tour
{
    public void Item() => Show(() => IncClass.showItemInfo(IncClass.getGoodsVo(GoodsSort.Item, 13), true));

    public void Reward()
    {
        FromOverlay("activeOpenBt");
        Click(Rows<ItemGoods>(WinName.ActiveCenterWin).First().Node);
    }

    public void Ship() => Show(() => IncClass.showItemInfo(IncClass.getGoodsVo(GoodsSort.Rig, 1), true));

    public void Ways()
    {
        Enter();
        // Metal is gone before the upgrade is pressed, so the cost cannot be met and the ways to
        // get more come up.
        OnServer((_, player) => player.Info.metal = 0);
        FromBuilding("coreBox", "lvUpBt");
        Click("Main/BuildInfoWin/lvUpBox/buildLvUpBt");
    }

    public void ShipWays() => Show(() => IncClass.showWaysToGet(GoodsSort.Rig, true));

    public void Crystals()
    {
        Enter();
        OnServer((_, player) => player.Info.money = 0);
        FromBuilding("coreBox", "buyResBt");
        Click(Control(WinName.BuyResWin, "buyBt"));
    }

    public void NewShip()
    {
        Enter();
        var ship = IncClass.getGoodsVo(GoodsSort.Rig, 1);
        Show(() => IncClass.showNewItemWin(ship._name, ship._bigPic, 1));
    }

    /// <summary>
    /// Takes the first captain of rank 4 in the table, so the choice follows the order of the rows.
    /// </summary>
    public void NewCaptain() =>
        Show(() => IncClass.getItemMovie(IncClass.getGoodsVo(GoodsSort.Hero, hero_config.GetList().First(row => row.Rank == 4).Id)));

    public void Unlock()
    {
        FromLogin(new());
        OnServer((world, player) =>
        {
            world.Module<Buildings>().Fill(player, 4);
            // Fill alone changes the server's state. The client, already past login, hears of the
            // new levels through this call and can show what they unlock.
            world.Module<Buildings>().TellAll(player);
        });
        Driver.Run(1);
    }
}
