using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>A newcomer's errands at the draws, the merchant and the pond.</summary>
public sealed class DrawTests : IDisposable
{
    private const string Box = "Main/BoxWin/AnchorCenter", Cargo = "Main/AutoShopWin/AnchorCenter";
    private const string Merchant = "Main/SpecialShopWin/AnchorCenter", Pond = "Main/EtherGiftWin/AnchorCenter";

    private readonly string folder = Directory.CreateTempSubdirectory("voidrim").FullName;
    private GameDriver driver = null!;

    private static proto_user_info Me => Common.userVo;

    public void Dispose()
    {
        driver.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Supply_draws_are_closed_to_a_city_of_the_first_level()
    {
        Start(isOpen: false);
        GameDriver.Main.OpenWindow(WinName.BoxWin);
        driver.Run(1);
        Assert.False(Windows.IsOpen(WinName.BoxWin));
    }

    [Fact]
    public void Cards_are_drawn_free_and_by_tens_and_their_points_buy_goods()
    {
        Start();
        driver.OpenWindow<BoxWin>();
        driver.ClickAndWait($"{Box}/freeBt");
        CloseShips();
        driver.ClickAndWait($"{Box}/cardBox/pickCardBt");
        Assert.StartsWith("Free in 0", driver.Text($"{Box}/countTime"));

        // Seven of the ten cards are missing.
        Give(GoodsSort.Item, GoodsIdEum.Card, 3 - IncClass.getCardNum());
        Give(GoodsSort.Money, 0, 840 - Me.money);
        Assert.Equal("840", driver.Text($"{Box}/tenBt/priceNumLab"));
        driver.ClickAndWait($"{Box}/tenBt");
        driver.ClickAndWait(GameDriver.Yes);
        driver.Run(0.5);
        var cards = driver.Get($"{Box}/cardBox").AllBelow<ItemBoxWinMiniBox>().ToList();
        driver.Click(cards[4].Node);
        Assert.Equal((10, cards[4]), (cards.Count, cards.Single(card => card.IsOpen)));
        CloseShips();
        driver.ClickAndWait($"{Box}/cardBox/openAllBt");
        CloseShips();
        Assert.Equal("Draw 10 more", driver.Text($"{Box}/cardBox/againBt/btLab"));
        driver.ClickAndWait($"{Box}/cardBox/pickCardBt");
        Assert.Equal((0, 110, "11/40"), (Me.money, Me.score, driver.Text($"{Box}/giftBox/numLab")));

        driver.ClickAndWait($"{Box}/cardShopBt");
        driver.ClickAndWait($"{Box}/cardShopBox/cardShopListBox/cardShopGridBox/cardShopList/ItemCardShopList/buyBt");
        driver.ClickAndWait($"{Box}/buyInfoBox/addBt");
        driver.ClickAndWait($"{Box}/buyInfoBox/buyBt");
        Assert.Equal(110, Me.score);
        driver.ClickAndWait($"{Box}/buyInfoBox/reduceBt");
        driver.ClickAndWait($"{Box}/buyInfoBox/buyBt");
        Assert.Equal((10, 1), (Me.score, IncClass.getCardNum()));
        driver.ClickAndWait($"{Box}/cardShopBox/closeBt");

        var ships = Ships();
        driver.OnServer(me => me.Info.prize_speed = 43);
        driver.Run(0.5);
        driver.ClickAndWait($"{Box}/giftBox/openBt");
        Assert.Equal((true, ships + 1, 3), (Windows.IsOpen(WinName.NewItemWin), Ships(), Me.prize_speed));

        driver.Server.Advance(8 * Calendar.Hour);
        driver.WaitUntil(() => driver.Get($"{Box}/freeBt").Active, "the next free draw");
    }

    [Fact]
    public void What_is_drawn_after_the_window_has_closed_flies_in()
    {
        Start();
        Give(GoodsSort.Item, GoodsIdEum.Card, 10);
        Net.send(new send_lottery_prize { state = SupplyDraw.Paid, num = SupplyDraw.Many });
        driver.Run(0.2);
        Assert.NotEmpty(GameDriver.Main.getGoodsMovieList);
    }

    [Fact]
    public void The_light_stops_on_the_cargo_that_is_won_also_while_the_card_window_is_open()
    {
        Start();
        Give(GoodsSort.GameMoney, 0, 1_000_000);
        driver.OpenWindow<BoxWin>();
        driver.OpenWindow<AutoShopWin>();
        var slots = driver.Get(Cargo).AllBelow<PrizeSlot>().ToList();
        var money = Me.game_money;
        driver.ClickAndWait($"{Cargo}/freeGotoBt");
        driver.ClickAndWait($"{Cargo}/gotoBt");
        driver.WaitUntil(() => !driver.Get($"{Cargo}/skipBt").Active, "the end of the roll");
        var won = slots.Single(slot => slot.IsLit).itemGoods.goodsVo;
        Assert.Equal((won._nowNum + won._num, money), (Held(won), Me.game_money));
        Assert.Equal(won, driver.Get<ItemGoods>($"{Cargo}/autoGoodsBox/prizeBox/itemGoods").goodsVo);

        for (var draw = 0; draw < 10; draw++)
        {
            money -= Me.card_game_money;
            driver.ClickAndWait($"{Cargo}/gotoBt");
            driver.Click($"{Cargo}/skipBt");
        }

        driver.ClickAndWait($"{Cargo}/gotoBt");
        Assert.Contains("No draws left today.", driver.Texts());
        Assert.Equal((money, "0/10"), (Me.game_money, driver.Text($"{Cargo}/nowNum")));
    }

    [Fact]
    public void Midnight_renews_the_merchant_and_the_cargo_in_their_open_windows()
    {
        Start();
        Give(GoodsSort.GameMoney, 0, 100_000);
        Net.send(send_get_button_list.Id);
        driver.OpenWindow<AutoShopWin>();
        driver.ClickAndWait($"{Cargo}/freeGotoBt");
        driver.Click($"{Cargo}/skipBt");
        driver.ClickAndWait($"{Cargo}/gotoBt");
        driver.Click($"{Cargo}/skipBt");
        driver.SleepFor(driver.Server.Clock.TodayEnds - driver.Server.Clock.Now - 30);
        driver.OpenWindow<SpecialShopWin>();
        driver.ClickAndWait($"{Merchant}/giftBt/redPoint");
        var offer = driver.Get<ItemSpecialShopList>($"{Merchant}/specialShopListBox/itemSpecialShopList1");
        var id = offer._id;
        Assert.Equal("9/10", driver.Text($"{Cargo}/nowNum"));

        driver.Run(40);
        Assert.NotEqual(id, offer._id);
        Assert.True(driver.Get($"{Merchant}/giftBt/redPoint").Active);
        Assert.Equal(("10/10", true), (driver.Text($"{Cargo}/nowNum"), driver.Get($"{Cargo}/freeGotoBt").Active));
    }

    [Fact]
    public void The_merchant_sells_each_offer_once_and_brings_new_ones()
    {
        const string Offer = $"{Merchant}/specialShopListBox/itemSpecialShopList1";
        Start();
        Give(GoodsSort.GameMoney, 0, 1_000_000);
        Net.send(send_get_button_list.Id);
        driver.OpenWindow<SpecialShopWin>();
        var (goods, id) = (driver.Get<ItemGoods>($"{Offer}/itemGoods").goodsVo, driver.Get<ItemSpecialShopList>(Offer)._id);
        var money = Me.game_money - int.Parse(driver.Text($"{Offer}/moneyBuyBt/costMoney").Replace(",", ""));
        driver.ClickAndWait($"{Offer}/moneyBuyBt");
        BuyAgain();
        Assert.True(driver.Get($"{Offer}/haveBuyImg").Active);

        var crystals = Me.money;
        driver.ClickAndWait($"{Merchant}/refreshBt");
        driver.ClickAndWait(GameDriver.Yes);
        BuyAgain();
        Assert.Equal((crystals - 10, true), (Me.money, driver.Get($"{Offer}/moneyBuyBt").Active));
        Assert.EndsWith("4/5", driver.Text($"{Merchant}/refreshTip"));

        var hands = IncClass.getGoodsVo(GoodsSort.Item, 200);
        driver.ClickAndWait($"{Merchant}/giftBt/redPoint");
        Net.send(send_receive_mystery_shop_gift_goods.Id);
        driver.Run(0.5);
        Assert.Equal(hands._nowNum + 2, Held(hands));

        void BuyAgain()
        {
            Net.send(new send_mystery_buy_shop { shop_id = id });
            driver.Run(0.5);
            Assert.Equal((money, goods._nowNum + goods._num), (Me.game_money, Held(goods)));
        }
    }

    [Fact]
    public void A_gift_of_the_pond_is_emptied_with_keys_across_a_restart()
    {
        const string Log = $"{Pond}/showBox/showListBox/showListGridBox/showInfoLab";
        Start();
        Give(GoodsSort.Item, GoodsIdEum.EtherGift, 1);
        Give(GoodsSort.Money, 0, (18 * 60) - Me.money);
        driver.OpenWindow<EtherGiftWin>();
        driver.ClickAndWait($"{Pond}/giftBt");
        driver.ClickAndWait($"{Pond}/readyBox/lookBt");
        var before = driver.Text(Log);
        driver.ClickAndWait($"{Pond}/openBox/openBt");
        Assert.Equal(before, driver.Text(Log));
        driver.WaitUntil(() => !driver.Get($"{Pond}/openBox/skipBt").Active, "the end of the take");
        var won = Assert.Single(Taken());
        Assert.Contains($"{Me.my_user_name} won {won._name} × {won._num}!", driver.Text(Log));
        before = driver.Text(Log);
        driver.WaitUntil(() => driver.Text(Log) != before, "a commander's prize", 20);
        Assert.EndsWith(before, driver.Text(Log));

        driver.Dispose();
        Start();
        driver.OpenWindow<EtherGiftWin>();
        Assert.Equal((won._name, true), (Assert.Single(Taken())._name, driver.Get<Button>($"{Pond}/giftBt").Disabled));
        for (var take = 2; take <= 8; take++)
        {
            driver.ClickAndWait($"{Pond}/openBox/openBt");
            if (take > 2)
            {
                driver.ClickAndWait(GameDriver.Yes);
            }

            driver.ClickAndWait($"{Pond}/openBox/skipBt");
        }

        Assert.Equal((8, 0), (Taken().Count(goods => Held(goods) >= goods._num), Me.money));
        driver.ClickAndWait($"{Pond}/openBox/doneBt");
        Assert.True(driver.Get($"{Pond}/readyBox/getWayBt").IsShown);
    }

    [Fact]
    public void A_gift_that_is_given_up_or_runs_out_is_gone()
    {
        Start();
        Give(GoodsSort.Item, GoodsIdEum.EtherGift, 2);
        Give(GoodsSort.Item, GoodsIdEum.EtherGiftKey, 1);
        driver.OpenWindow<EtherGiftWin>();
        driver.ClickAndWait($"{Pond}/readyBox/lookBt");
        driver.ClickAndWait($"{Pond}/openBox/giveUpBt");
        driver.ClickAndWait(GameDriver.Yes);
        driver.ClickAndWait($"{Pond}/readyBox/lookBt");
        Net.send(new send_open_pond_item { id = 1 });
        driver.Run(0.5);
        Assert.Contains("This gift is gone.", driver.Texts());

        driver.Server.Advance(3 * Calendar.Day);
        Me.system_time += 3 * Calendar.Day;
        driver.WaitUntil(() => driver.Get($"{Pond}/readyBox").Active, "the end of the gift");
    }

    [Fact]
    public void A_grown_city_is_led_to_the_free_keys_by_red_points()
    {
        const string Ship = "Main/CityWin/buildPanel/movePanel/specialShopBt";
        const string PondButton = "Main/CityWin/buildPanel/movePanel/buildButtonList/buildButtonGrid/etherBoxBt";
        Start(isOpen: false);
        driver.OpenWindow<SysWin>();
        driver.OpenWindow<CityWin>();
        Net.send(send_receive_mystery_shop_gift_goods.Id);
        driver.Run(0.5);
        Assert.Equal((false, false), Points());

        driver.OnServer(me =>
        {
            me.World.Module<Buildings>().Fill(me, 8);
            me.Refetch(send_get_build_list.Id);
        });
        driver.Run(1);
        Assert.Equal((true, true), Points());

        while (Windows.IsOpen(WinName.UnlockFunWin))
        {
            Windows.Close(WinName.UnlockFunWin);
            driver.Run(2);
        }

        Windows.Find<CityWin>()!.openBuildButtonGroup2(driver.Get(Ship));
        driver.Run(1);
        driver.ClickAndWait(PondButton);
        driver.ClickAndWait($"{Pond}/giftBt");
        Assert.Equal((false, false), Points());

        // By then a raiders' battle hides the city.
        driver.Server.Advance(8 * Calendar.Hour);
        driver.OnServer(me => Assert.Contains(
            me.World.Module<RedPoints>().Handle(me, new send_get_button_list()).button_list,
            point => point is { id: RedPointId.PondKeys, num: 1 }));

        (bool, bool) Points() => (driver.Get($"{Ship}/redPoint").Active, driver.Get($"{PondButton}/redPoint").Active);
    }

    [Fact]
    public void Draws_whose_replies_are_lost_with_the_line_leave_no_window_locked()
    {
        Start();
        Give(GoodsSort.Item, GoodsIdEum.EtherGift, 1);
        driver.OpenWindow<BoxWin>();
        driver.OpenWindow<EtherGiftWin>();
        Button[] buttons = [driver.Get<Button>($"{Box}/freeBt"), driver.Get<Button>($"{Pond}/readyBox/lookBt")];
        driver.Server.Cut();
        Array.ForEach(buttons, button => button.Click!(button.Node));
        Assert.All(buttons, button => Assert.True(button.Disabled));
        driver.WaitUntil(() => !buttons.Any(button => button.Disabled), "the buttons to come back", 30);
    }

    [Fact]
    public void The_cargo_can_be_drawn_after_a_draw_was_lost_with_the_line()
    {
        Start();
        driver.OpenWindow<AutoShopWin>();
        var free = driver.Get<Button>($"{Cargo}/freeGotoBt");
        driver.Server.Cut();
        free.Click!(free.Node);
        driver.Run(15);

        driver.Click(free.Node);
        driver.WaitUntil(() => !free.IsShown, "the free draw to be used");
    }

    private static int Held(Goods goods) => IncClass.getGoodsVo(goods._goodsSortId, goods._goodsId)._nowNum;

    private List<Goods> Taken() => [.. driver.Get(Pond).AllBelow<ItemGoods>().Where(cell => cell._isGet).Select(cell => cell.goodsVo)];

    private void Start(bool isOpen = true)
    {
        driver = new GameDriver(Game.MakeStage(new Desktop(), Path.Combine(folder, "client")), new() { Folder = folder });
        driver.Enter();
        if (isOpen)
        {
            driver.OnServer(me => me.Info.fun_list.Find(feature => feature.fun_id == FunId.isOpenCard)!.state = 1);
            Common.unlockFun[FunId.isOpenCard] = true;
        }
    }

    private void Give(sbyte sort, int id, int num)
    {
        driver.OnServer(me => me.Give(sort, id, num));
        driver.Run(0.5);
    }

    private int Ships()
    {
        var ships = 0;
        driver.OnServer(me => ships = me.Get<Hangar>().Ships.Count);
        return ships;
    }

    private void CloseShips()
    {
        Common.newRigList.Clear();
        driver.DismissNews();
    }
}
