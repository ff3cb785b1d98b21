/*
 * Opens the shop by its tabs, the payment steps behind it, and the VIP windows. Payment is a
 * chain: Crystals leads to Wallets, Wallets to Till, and VipLevel confirms the payment Till has
 * prepared. Scenes for a newcomer or another configuration set that up first, because the chain
 * itself opens the shop.
 */
using Voidrim.Client;

namespace Voidrim.Shots;

internal sealed class ShopTour : Tour
{
    private const string Shop = "Main/PromotionWin/AnchorCenter";
    private const string Cards = $"{Shop}/giftListBox/giftGridBox/giftList";

    public void Ships() => OpenTab("shipTypeBt");

    public void Captains() => OpenTab("heroTypeBt");

    public void Offers() => OpenTab("packTypeBt");

    public void LastOffers()
    {
        Offers();
        Show(Driver.Get<Engine.ScrollView>($"{Shop}/giftListBox/giftGridBox").ShowEnd);
    }

    public void Crystals() => OpenTab("crystalTypeBt");

    public void Video()
    {
        Ships();
        Click($"{Cards}/ItemPromotionWinPromotionBox1/playBt");
        Driver.Run(2);
    }

    public void Wallets()
    {
        Crystals();
        Click($"{Cards}/ItemPromotionWinPromotionBox3/buyBt");
    }

    public void Till()
    {
        Wallets();
        Click("Main/PayChooseWin/alipayBt");
        // The payment window does not have to be there right after the click, so the scene waits
        // for it before letting it settle.
        Driver.WaitFor("Main/StandInTrialWin");
        Driver.Run(1);
    }

    public void AppStore()
    {
        // The other configuration has to be loaded before Wallets opens the shop.
        Restart("config.ios.json");
        Wallets();
    }

    public void WaitingForStore() => Open<BuyRmbWin>();

    public void FirstPurchase() => FromOverlay("firstPayBt");

    public void Share() => FromOverlay("shareBt");

    public void Vip() => FromOverlay("vipBt");

    public void VipAhead()
    {
        Vip();
        // The same path is repeated nine times, which presses the button nine times in a row.
        Click([.. Enumerable.Repeat("Main/VipWin/AnchorCenter/nextVipBt", 9)]);
    }

    public void VipOfNewcomer()
    {
        EnterAsNewcomer();
        Vip();
    }

    public void VipExperience()
    {
        Vip();
        Click("Main/VipWin/AnchorCenter/getBt");
    }

    public void VipLevel()
    {
        EnterAsNewcomer();
        Till();
        Click("Main/StandInTrialWin/confirmBt");
        Driver.WaitFor("Main/VipUpgradeWin");
        Driver.Run(1);
    }

    private void OpenTab(string tab)
    {
        FromOverlay("shopBt");
        Click($"{Shop}/typeList/{tab}");
    }
}
