/*
 * Runs the shop page of the camp window. CreateShop must come first, as it makes the tabs and the
 * poll; showShopBox then asks for the wares, getShopList keeps the reply in shopVos, and
 * clickChooseShop draws the chosen camp from it. A purchase changes shopVos in buyItemBack and
 * draws again without asking for the whole list.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A shop for each camp, priced in its marks.</summary>
public sealed partial class WorldCampWin
{
    [Child("AnchorCenter/shopBox")] private readonly Node shopBox = null!;
    [Child("AnchorCenter/shopBox/campShopBt{1..3}")] private readonly Button[] campShopBts = null!;
    [Child("AnchorCenter/shopBox/campMoneyNumLab")] private readonly Label campMoneyNumLab = null!;
    [Child("AnchorCenter/shopBox/campMoneyIcon")] private readonly Sprite campMoneyIcon = null!;
    [Child("AnchorCenter/shopBox/retimeLab")] private readonly Countdown retimeLab = null!;
    [Child("AnchorCenter/shopBox/shopListBox/shopGridBox/shopList")] private readonly Grid<ItemWorldCampWinShopList> shopList = null!;

    private List<proto_world_camp_shop_info> shopVos = [];
    private Tabs shopTabs = null!;
    private Poll shopPoll = null!;

    private void CreateShop()
    {
        shopTabs = new Tabs(campShopBts, _ => clickChooseShop());
        shopPoll = new Poll(this, () => Net.send(send_world_camp_shop_list.Id));
        // When the countdown runs out, the list is asked for again.
        retimeLab.Ended = shopPoll.Again;
        foreach (var (index, tab) in campShopBts.Index())
        {
            // Camps count from 1 and tabs from 0; clickChooseShop relies on the same shift.
            tab.Text = world_camp_config.GetObj((sbyte)(index + 1)).Name;
        }
    }

    private void showShopBox()
    {
        campInfoBox.Active = false;
        shopBox.Active = true;
        shopPoll.Now();
    }

    private void getShopList(recv_world_camp_shop_list reply)
    {
        shopVos = reply.world_shop_list;
        retimeLab.For(reply.last_time);
        clickChooseShop();
    }

    private void clickChooseShop()
    {
        var campId = shopTabs.Index + 1;
        // Needs both the shop and the player's standing with that camp. Until both are there, a
        // click leaves the page as it is.
        if (shopVos.Find(shop => shop.world_camp_id == campId) is { } shop
            && worldCampVos.Find(camp => camp.world_camp_id == campId) is { } camp)
        {
            campMoneyNumLab.Text = Figures.Whole(shop.money);
            campMoneyIcon.PictureName = $"CampMoney{campId}";
            shopList.Fill(shop.shop_list, (row, ware) => row.initData(ware, camp, shop.money), ware => ware.id);
        }
    }

    private void buyItemBack(recv_buy_world_shop reply)
    {
        // A refused purchase, or one for a camp that is not in the list, changes nothing here.
        if (IncClass.getBackResult(reply.result) && reply.shop_info is { } bought
            && shopVos.Find(shop => shop.world_camp_id == reply.world_camp_id) is { } shop)
        {
            shop.money = reply.money;
            // Swaps in the bought ware by its id, with its new count, and keeps the order of the
            // others.
            shop.shop_list = shop.shop_list.ConvertAll(ware => ware.id == bought.id ? bought : ware);
            // Draws the tab that is open now, which may be another camp than the one bought from.
            clickChooseShop();
        }
    }
}
