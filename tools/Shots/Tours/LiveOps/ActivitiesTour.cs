/*
 * Opens the activity window, the event calendar and the battle pass, each from its own button on
 * the overlay. OpenTab finds an activity by its kind, so the order of the tabs does not matter.
 * The battle pass scenes form a chain: Honour prepares the pass on the server and opens it, Levels
 * closes the box in front, and LevelOffers and PassTasks continue from there.
 */
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class ActivitiesTour : Tour
{
    private const string TabView = "Main/ActivityWin/AnchorCenter/activityBtBox/activityBtGridBox";
    private const string Events = "Main/ActiveCenterWin/AnchorCenter/activeCenterListBox/activeCenterGridBox/activeCenterList";
    private const string Pass = "Main/BattlePassWin/AnchorCenter";

    public void SignIn() => OpenTab(ActivityKind.SignIn);

    public void MonthCards() => OpenTab(ActivityKind.MonthCards);

    public void PowerGift() => OpenTab(ActivityKind.PowerGift);

    public void Welcome() => OpenTab(ActivityKind.OnceGifts);

    public void DailyPack() => OpenTab(ActivityKind.DailyGift);

    public void Surprise()
    {
        DailyPack();
        Click("Main/ActivityWin/AnchorCenter/dailyGiftBox/lookBt");
    }

    public void Progress() => OpenTab(ActivityKind.LogIn);

    public void Ranking() => OpenTab(ActivityKind.PowerRank);

    public void Ship() => OpenTab(ActivityKind.Ship);

    public void Captain() => OpenTab(ActivityKind.Hero);

    public void Barter() => OpenTab(ActivityKind.Exchange);

    public void Sale() => OpenTab(ActivityKind.CrystalSale);

    public void Packs() => OpenTab(ActivityKind.MoneySale);

    public void Showcase() => OpenTab(ActivityKind.Showcase);

    public void Calendar() => FromOverlay("activeOpenBt");

    public void Comets()
    {
        Calendar();
        // The event is chosen by its type, so the scene holds when the calendar lists its events
        // in another order.
        Show(() => Driver.Get<Grid<ItemActiveCenterList>>(Events).Choose(row => row.dataVo.type == EventKind.Comets));
    }

    public void Passes() => FromOverlay("battlePassBt");

    public void Honour()
    {
        Enter();
        OnServer((world, player) =>
        {
            // These steps depend on their order: the pass is opened before goods are claimed from
            // it, and the money is raised before the purchase. The window is opened only after all
            // of them, so it shows the finished state.
            world.Module<BattlePass>().Handle(player, new send_open_war_order { war_order_id = 1 });
            player.Info.money += 700;
            world.Module<Shops>().Handle(player, new send_buy_shop { id = 102, num = 1 });
            world.Module<BattlePass>().Handle(player, new send_receive_war_order_goods { war_order_id = 1, goods_lv = 5 });
            player.Did(TaskSort.Trade, times: 4);
        });
        FromOverlay("battlePassBt");
    }

    public void Levels()
    {
        Honour();
        // Honour ends with the purchase box still open; it has to be closed before the buttons in
        // the head box are used.
        Click($"{Pass}/buyPassBox/closeBt");
    }

    public void LevelOffers()
    {
        Levels();
        Click($"{Pass}/headBox/buyLvBt");
    }

    public void PassTasks()
    {
        Levels();
        Click($"{Pass}/headBox/taskBt");
    }

    private void OpenTab(int kind)
    {
        FromOverlay("activityBt");
        // A child without an ItemActivityBt yields null, which equals no kind, so it is passed
        // over. First throws if no tab of that kind is on show.
        var tab = Driver.Get($"{TabView}/activityBtList").Children.First(tab => tab.Get<ItemActivityBt>()?._activityTypeId == kind);
        Click(tab);
    }
}
