/*
 * Spends the arena's and the team's coins, camp goods, league honour, card points and crystals,
 * and hurries the builder. GoShopping opens each shop through Visit and leaves the buying to one
 * method per currency. IsForFleet decides which wares are worth having and StockOf which come
 * first, both by asking the server, while prices and balances come from the client. SpareCrystals
 * holds back a reserve from supplies and card draws.
 */
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client.Tests;

/// <summary>What the newcomer spends crystals and coins on, once a day.</summary>
public sealed partial class WeekTests
{
    /// <summary>For rally signals.</summary>
    private const int CrystalsKept = 400;

    /// <summary>
    /// The highest price for one purchase. The spare crystals limit it too: with 430 crystals 30
    /// are spare, so an offer at 35 is left.
    /// </summary>
    private const int MostForSupplies = 40;
    private const short SupplyCard = 1;

    /// <summary>
    /// Falls below zero when less than the reserve is there: 350 crystals give -50, and then no
    /// price passes.
    /// </summary>
    private static int SpareCrystals => Common.userVo.money - CrystalsKept;

    private void GoShopping()
    {
        if (IsOpen(FunId.isOpenArena))
        {
            Visit(BuildId.Arena, null, () =>
            {
                _ = Tap("enterBt") || Tap("chooseBt");
                Tap("confirmBt");
                Press("shopBt");
                BuyForCoins();
            });
        }

        Visit("teamBt", () =>
        {
            Press("shopBt");
            BuyForCoins();
        });
        Visit("worldCampBt", () =>
        {
            Press("shopBt");
            foreach (var camp in world_camp_config.GetList())
            {
                // The purchase below is made inside the condition: Exists stops at the first row
                // bought, and the loop starts over with a new list until a pass buys nothing.
                Tap($"campShopBt{camp.Id}");

                // The shop lists its wares anew after each purchase.
                while (Shown<ItemWorldCampWinShopList>().Exists(row => row.Node.GetBelow<ItemGoods>()!.goodsVo is var ware
                    && IsForFleet(Goals.GoodsOf(ware._goodsSortId, ware._goodsId, 1)) && Tap("buyBt", row.Node)))
                {
                }
            }
        });
        if (IsInLeague)
        {
            Visit("leagueBt", BuyForHonour);
        }

        Visit(BuildId.Core, "buyResBt", BuySupplies);
        Visit("cardBt", BuyCardsForPoints);
        Visit("cardBt", DrawCards);
    }

    /// <summary>What there is least of comes first.</summary>
    private void BuyForCoins()
    {
        // ToList fixes the order before the first purchase, since buying changes the very stock it
        // is sorted by.
        foreach (var row in Shown<CoinWareRow>().Where(row => IsForFleet(row.dataVo.goods_info!))
            .OrderBy(row => StockOf(row.dataVo.goods_info!)).ToList())
        {
            TapWhileOffered("buyBt", row.Node);
        }
    }

    private void BuyForHonour()
    {
        Press("shopBt");
        var wares = Shown<ItemLeagueShopList>()
            .Where(row => row.dataVo.price <= Common.userVo.guild_honor && IsForFleet(row.dataVo.goods_info!));
        foreach (var row in wares.OrderBy(row => StockOf(row.dataVo.goods_info!)).ToList())
        {
            // Checked again because each purchase lowers the honour. With 100 honour, wares at 80
            // and 60 both pass the first filter, but after 80 is spent the second has to be
            // skipped.
            if (row.dataVo.price <= Common.userVo.guild_honor && Tap("exchangeBt", row.Node))
            {
                Press("maxBt", "buyBt");
            }
        }
    }

    /// <summary>
    /// Books and building speed-ups always count. Material for a ship's rank counts only if one of
    /// the best ships needs that very material; the guarded arm settles this, so the next arm sees
    /// only the other materials.
    /// </summary>
    private bool IsForFleet(proto_goods_info goods) => goods.goods_sort_id switch
    {
        GoodsSort.Item => item_config.GetObj(goods.goods_id).Item_Sort_Id is ItemSort.ExpBook or ItemSort.AddBuildSpeed,
        GoodsSort.Material when material_config.GetObj(goods.goods_id).MaterialSortId == MaterialSort.RigRank =>
            Ask(me => BestShips(me).Exists(ship => ship.Design.UpMatId == goods.goods_id)),
        GoodsSort.Material => material_config.GetObj(goods.goods_id).MaterialSortId is MaterialSort.RigStrengthen or MaterialSort.RigSkill,
        _ => false,
    };

    private int StockOf(proto_goods_info goods) => Ask(me => me.Count(goods.goods_sort_id, goods.goods_id));

    /// <summary>Of the resource that is scarcer, while it is cheap.</summary>
    private void BuySupplies()
    {
        // Chosen once for the visit, so purchases do not make it switch. If both are equal, game
        // money is bought.
        var scarcer = Common.userVo.metal < Common.userVo.game_money ? "metalBox" : "gameMoneyBox";
        var offer = Control($"Main/BuyResWin/AnchorCenter/boxList/{scarcer}");
        // The price is read from the button each round, so a rise after a purchase ends the loop.
        while (offer.Find<Price>("buyBt/needNumLab")!.Amount <= Math.Min(MostForSupplies, SpareCrystals) && Tap("buyBt", offer))
        {
            Settle(1);
        }
    }

    private void BuyCardsForPoints()
    {
        Press("cardShopBt");
        _ = Tap("buyBt", Shown<ItemCardShopList>()[0].Node) && Tap("maxBt") && Tap("buyBt");
    }

    /// <summary>With cards, and then with the crystals that are left.</summary>
    private void DrawCards()
    {
        var card = shop_config.InPassing(GoodsSort.Item, SupplyCard)!;
        // A card in stock is enough; otherwise the crystals must cover the price without touching
        // the reserve. At a price of 50, 450 crystals allow a draw and 449 do not. The free draw
        // is tried before the other.
        while ((Ask(me => me.Count(GoodsSort.Item, SupplyCard)) > 0 || SpareCrystals >= card.Price) && (Tap("freeBt") || Tap("onceBt")))
        {
            Tap("confirmBt");
            Settle(2);
            Press(PutCardAway, "way to put the card away");
        }
    }

    private bool PutCardAway()
    {
        Tap("openAllBt");
        ReadToEnd();
        // Only this tap decides the result; the cards may already lie open when the first one is
        // tried.
        return Tap("pickCardBt");
    }

    /// <summary>Asks the league for help, and uses what the bag has to shorten the work.</summary>
    private void HurryBuilder()
    {
        // A missionId above 0 marks a building that is being worked on. Without one there is
        // nothing to hurry.
        if (Common.allBuildItemVos.Find(build => build.missionId > 0) is not { } site)
        {
            return;
        }

        GoToCity();
        // The city has to show the building before the buttons on its node are tapped.
        CityWin.Instance!.showBuilding(site.buildId);
        Settle(1);
        Tap("leagueHelpBt", site.Node);
        if (Data.userBagGoodsVos.Exists(goods => goods is { goods_sort_id: GoodsSort.Item, sort_id: ItemSort.AddBuildSpeed })
            && Tap("buildQuickUpBt", site.Node))
        {
            foreach (var row in Enumerable.Reverse(Shown<ItemBuildingSpeedUpWinChooseList>()))
            {
                // An item is used only while more than half its effect is needed: one worth 3600
                // goes with 1801 left, but not with 1800. Alive comes first, as the row may vanish
                // with its last item.
                while (row.Alive && site.nowTime > row.goodsVo._effNum / 2 && Tap("useBt", row.Node))
                {
                }
            }
        }

        ClearScreen();
    }
}
