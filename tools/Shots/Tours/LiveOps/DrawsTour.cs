/*
 * Shows the card crates, the points shop, the merchant's ship and the pond, mostly by opening one
 * window and clicking further in. Several scenes stop partway through a draw, so the number and
 * order of their clicks decide what is seen. The newcomer scenes must enter as a newcomer before
 * they open the window.
 */
using Voidrim.Client;

namespace Voidrim.Shots;

internal sealed class DrawsTour : Tour
{
    private const string Box = "Main/BoxWin/AnchorCenter", Pond = "Main/EtherGiftWin/AnchorCenter";

    public void Cards() => FromOverlay("cardBt");

    public void CardsWithoutAny()
    {
        EnterAsNewcomer();
        Cards();
        Click($"{Box}/freeBt", $"{Box}/cardBox/pickCardBt");
    }

    public void OneCard()
    {
        Cards();
        Click($"{Box}/freeBt");
    }

    public void TenCards()
    {
        Cards();
        Click($"{Box}/tenBt");
        // At most seven cards are turned, so a draw of ten leaves three closed. ToList fixes the
        // choice before the first card opens, whatever opening does to the tree.
        foreach (var card in Driver.Get($"{Box}/cardBox").AllBelow<ItemBoxWinMiniBox>().Take(7).ToList())
        {
            card.openCard();
        }

        // The window for a new item would cover the cards, so it is removed if there is one.
        Windows.Find<NewItemWin>()?.Node.DestroyNow();
        Driver.Run(1.5);
    }

    public void FullCrate()
    {
        Cards();
        // The value is changed while the window is already open, and the second that follows lets
        // the window take it up.
        OnServer((_, me) => me.Info.prize_speed = 40);
        Driver.Run(1);
    }

    public void PointsShop()
    {
        Cards();
        Click($"{Box}/cardShopBt");
    }

    public void HowMany()
    {
        PointsShop();
        Click($"{Box}/cardShopBox/cardShopListBox/cardShopGridBox/cardShopList/ItemCardShopList/buyBt");
    }

    public void MerchantsShip()
    {
        Enter(WinName.City);
        Click("Main/CityWin/buildPanel/movePanel/specialShopBt");
    }

    public void Cargo() => FromBuilding("specialShopBt", "autoShopBt");

    public void CargoRolling()
    {
        Cargo();
        Click("Main/AutoShopWin/AnchorCenter/freeGotoBt");
    }

    public void CargoWon()
    {
        CargoRolling();
        Click("Main/AutoShopWin/AnchorCenter/skipBt");
        Driver.Run(1);
    }

    public void Merchant()
    {
        FromBuilding("specialShopBt", "specialShopBt");
        Click("Main/SpecialShopWin/AnchorCenter/specialShopListBox/itemSpecialShopList2/moneyBuyBt");
        Driver.Run(3);
    }

    public void PondWithoutGift()
    {
        EnterAsNewcomer();
        Open<EtherGiftWin>();
    }

    public void PondRing()
    {
        FromBuilding("specialShopBt", "etherBoxBt");
        // The first opening is skipped to its end, and the last click starts another that is left
        // running. PondPrize skips that one too and so arrives at its prize.
        Click($"{Pond}/giftBt", $"{Pond}/readyBox/lookBt", $"{Pond}/openBox/openBt", $"{Pond}/openBox/skipBt", $"{Pond}/openBox/openBt");
    }

    public void PondPrize()
    {
        PondRing();
        Click($"{Pond}/openBox/skipBt");
        Driver.Run(1);
    }
}
