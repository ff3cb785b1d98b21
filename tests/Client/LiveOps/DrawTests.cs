/*
 * Plays the supply draws, the cargo, the travelling merchant and the pond through real windows
 * against a server in the same process. A test calls Start first, which builds the driver on the
 * test's folder, and then Give to put the stock at a known number. Clicks go through the driver,
 * while messages sent straight through Net try what the buttons would not allow. Results are read
 * from the client's user data and window texts, and from the server where the client shows
 * nothing. A second Start on the same folder continues the same world.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>A newcomer's errands at the draws, the merchant and the pond.</summary>
public sealed class DrawTests : Errand
{
    private const string Box = "Main/BoxWin/AnchorCenter", Cargo = "Main/AutoShopWin/AnchorCenter";
    private const string Merchant = "Main/SpecialShopWin/AnchorCenter", Pond = "Main/EtherGiftWin/AnchorCenter";

    private const string Attacks = "Main/WormholeBattleWin/AnchorCenter/enterBox/dailyNumLab";

    private static proto_user_info Me => Common.userVo;

    [Fact]
    public void Supply_draws_are_closed_to_a_city_of_the_first_level()
    {
        // Without the unlocking in Start the window has to refuse to open, even when asked for by
        // name.
        Start(isOpen: false);
        GameDriver.Main.OpenWindow(WinName.BoxWin);
        Driver.Run(1);
        Assert.False(Windows.IsOpen(WinName.BoxWin));
    }

    [Fact]
    public void Cards_are_drawn_free_and_by_tens_and_their_points_buy_goods()
    {
        Start();
        Driver.OpenWindow<BoxWin>();
        Driver.ClickAndWait($"{Box}/freeBt");
        CloseShips();
        Driver.ClickAndWait($"{Box}/cardBox/pickCardBt");
        Assert.StartsWith("Free in 0", Driver.Text($"{Box}/countTime"));

        // Seven of the ten cards are missing.
        Give(GoodsSort.Item, GoodsIdEum.Card, 3 - IncClass.getCardNum());
        // Gives the difference, so the balance is exactly 840 whatever was there before. That is
        // the price of the seven missing cards, 120 for each, and the draw must leave zero.
        Give(GoodsSort.Money, 0, 840 - Me.money);
        Assert.Equal("840", Driver.Text($"{Box}/tenBt/priceNumLab"));
        Driver.ClickAndWait($"{Box}/tenBt");
        Driver.ClickAndWait(GameDriver.Yes);
        Driver.Run(0.5);
        var cards = Driver.Get($"{Box}/cardBox").AllBelow<ItemBoxWinMiniBox>().ToList();
        Driver.Click(cards[4].Node);
        // Of the ten cards just the clicked one may be open; Single also fails if a second one has
        // turned.
        Assert.Equal((10, cards[4]), (cards.Count, cards.Single(card => card.IsOpen)));
        CloseShips();
        Driver.ClickAndWait($"{Box}/cardBox/openAllBt");
        CloseShips();
        Assert.Equal("Draw 10 more", Driver.Text($"{Box}/cardBox/againBt/btLab"));
        Driver.ClickAndWait($"{Box}/cardBox/pickCardBt");
        // One free draw and ten more make 11 draws, which count 11 of 40 towards the gift and
        // bring 10 points each, 110 in all. The money is gone, as 840 was paid.
        Assert.Equal((0, 110, "11/40"), (Me.money, Me.score, Driver.Text($"{Box}/giftBox/numLab")));

        Driver.ClickAndWait($"{Box}/cardShopBt");
        Driver.ClickAndWait($"{Box}/cardShopBox/cardShopListBox/cardShopGridBox/cardShopList/ItemCardShopList/buyBt");
        Driver.ClickAndWait($"{Box}/buyInfoBox/addBt");
        Driver.ClickAndWait($"{Box}/buyInfoBox/buyBt");
        // addBt has raised the number to two, which 110 points cannot pay, so nothing is taken.
        // Back at one the purchase costs 100 and leaves 10.
        Assert.Equal(110, Me.score);
        Driver.ClickAndWait($"{Box}/buyInfoBox/reduceBt");
        // A plain click, as the flying card has to be caught in the list by the next wait.
        Driver.Click($"{Box}/buyInfoBox/buyBt");
        Driver.WaitUntil(() => GameDriver.Main.getGoodsMovieList.Exists(gain => gain._goodsId == GoodsIdEum.Card), "the card to fly in");
        Assert.Equal((10, 1), (Me.score, IncClass.getCardNum()));
        Driver.ClickAndWait($"{Box}/cardShopBox/closeBt");

        var ships = Ships();
        // The gift takes 40 of the progress, so starting from 43 shows that the surplus of 3 is
        // carried over and not reset.
        Driver.OnServer(me => me.Info.prize_speed = 43);
        Driver.Run(0.5);
        Driver.ClickAndWait($"{Box}/giftBox/openBt");
        Assert.Equal((true, ships + 1, 3), (Windows.IsOpen(WinName.NewItemWin), Ships(), Me.prize_speed));
        CloseShips();

        Driver.Server.Advance(8 * Calendar.Hour);
        Driver.WaitUntil(() => Driver.Get($"{Box}/freeBt").Active, "the next free draw");
    }

    [Fact]
    public void A_double_click_draws_only_one_more()
    {
        Start();
        Driver.OpenWindow<BoxWin>();
        Driver.ClickAndWait($"{Box}/freeBt");
        CloseShips();
        Give(GoodsSort.Item, GoodsIdEum.Card, 3 - IncClass.getCardNum());
        // From three cards the first click leaves 2. The second comes a tenth of a second later
        // and must change nothing. The third, after half a second's pause, leaves 1.
        foreach (var (pause, left) in new[] { (0.5, 2), (0, 2), (0.5, 1) })
        {
            Driver.Run(pause);
            Driver.Click($"{Box}/cardBox/againBt");
            Driver.Run(0.1);
            Assert.Equal(left, IncClass.getCardNum());
        }
    }

    [Fact]
    public void What_is_drawn_after_the_window_has_closed_flies_in()
    {
        Start();
        Give(GoodsSort.Item, GoodsIdEum.Card, 10);
        // Sent without any BoxWin open, so the reply finds no window to show the cards, and the
        // gains must go to the main window's flying list instead.
        Net.send(new send_lottery_prize { state = SupplyDraw.Paid, num = SupplyDraw.Many });
        Driver.Run(0.2);
        Assert.NotEmpty(GameDriver.Main.getGoodsMovieList);
    }

    [Fact]
    public void The_light_stops_on_the_cargo_that_is_won_also_while_the_card_window_is_open()
    {
        Start();
        Give(GoodsSort.GameMoney, 0, 1_000_000);
        Driver.OpenWindow<BoxWin>();
        Driver.OpenWindow<AutoShopWin>();
        var slots = Driver.Get(Cargo).AllBelow<PrizeSlot>().ToList();
        var money = Me.game_money;
        Driver.ClickAndWait($"{Cargo}/freeGotoBt");
        // Clicked while the light still rolls from the free draw. The unchanged money below shows
        // that this second click neither draws nor pays.
        Driver.ClickAndWait($"{Cargo}/gotoBt");
        Driver.WaitUntil(() => !Driver.Get($"{Cargo}/skipBt").Active, "the end of the roll");
        var won = slots.Single(slot => slot.IsLit).itemGoods.goodsVo;
        // The goods in the slot still carry the number held before the win, so that number and the
        // amount won must add up to what is held now.
        Assert.Equal((won._nowNum + won._num, money), (Held(won), Me.game_money));
        Assert.Equal(won, Driver.Get<ItemGoods>($"{Cargo}/autoGoodsBox/prizeBox/itemGoods").goodsVo);

        for (var draw = 0; draw < 10; draw++)
        {
            // The price is read before the click that pays it, because the reply may already bring
            // the price of the next draw.
            money -= Me.card_game_money;
            Driver.ClickAndWait($"{Cargo}/gotoBt");
            // Ends the roll at once; otherwise the next click would fall into it and draw nothing.
            Driver.Click($"{Cargo}/skipBt");
        }

        // The eleventh paid draw of the day is refused, and the money stays where ten payments
        // left it.
        Driver.ClickAndWait($"{Cargo}/gotoBt");
        Assert.Contains("No draws left today.", Driver.Texts());
        Assert.Equal((money, "0/10"), (Me.game_money, Driver.Text($"{Cargo}/nowNum")));
    }

    [Fact]
    public void Midnight_renews_the_merchant_the_cargo_and_the_wormhole_in_their_open_windows()
    {
        Start();
        Give(GoodsSort.GameMoney, 0, 100_000);
        // The reply carries the list of red points, which the check of the merchant's gift needs.
        Net.send(send_get_button_list.Id);
        Driver.OpenWindow<AutoShopWin>();
        Driver.ClickAndWait($"{Cargo}/freeGotoBt");
        Driver.Click($"{Cargo}/skipBt");
        Driver.ClickAndWait($"{Cargo}/gotoBt");
        Driver.Click($"{Cargo}/skipBt");
        // Stops thirty seconds before the day ends. The windows are then opened on the old day,
        // and the forty seconds run below carry them over midnight while they stay open.
        Driver.SleepFor(Driver.Server.Clock.TodayEnds - Driver.Server.Clock.Now - 30);
        // Uses up the day's attacks directly on the server, which saves fighting five battles.
        OnServer(player => player.Get<WormholesToday>().Attacks = Wormholes.AttacksPerDay);
        Driver.OpenWindow<WormholeBattleWin>();
        Driver.WaitUntil(() => Driver.Text(Attacks).EndsWith("0/5", StringComparison.Ordinal), "the day's last attack");
        Driver.OpenWindow<SpecialShopWin>();
        Driver.ClickAndWait($"{Merchant}/giftBt/redPoint");
        var offer = Driver.Get<ItemSpecialShopList>($"{Merchant}/specialShopListBox/itemSpecialShopList1");
        var id = offer._id;
        // The free draw does not count: one free and one paid draw leave nine of ten.
        Assert.Equal("9/10", Driver.Text($"{Cargo}/nowNum"));

        Driver.Run(40);
        Assert.EndsWith("5/5", Driver.Text(Attacks));
        // The cell is the same object as before midnight; its id has changed because new goods
        // were put into it.
        Assert.NotEqual(id, offer._id);
        Assert.True(Driver.Get($"{Merchant}/giftBt/redPoint").Active);
        Assert.Equal(("10/10", true), (Driver.Text($"{Cargo}/nowNum"), Driver.Get($"{Cargo}/freeGotoBt").Active));
    }

    [Fact]
    public void The_merchant_sells_each_offer_once_and_brings_new_ones()
    {
        const string Offer = $"{Merchant}/specialShopListBox/itemSpecialShopList1";
        Start();
        Give(GoodsSort.GameMoney, 0, 1_000_000);
        Net.send(send_get_button_list.Id);
        Driver.OpenWindow<SpecialShopWin>();
        // Taken before the purchase, so goods keeps the number held until then, and id names an
        // offer that will be sold out.
        var (goods, id) = (Driver.Get<ItemGoods>($"{Offer}/itemGoods").goodsVo, Driver.Get<ItemSpecialShopList>(Offer)._id);
        // What must be left after one purchase. The price is read from the button, without its
        // thousands separators.
        var money = Me.game_money - int.Parse(Driver.Text($"{Offer}/moneyBuyBt/costMoney").Replace(",", ""));
        Driver.ClickAndWait($"{Offer}/moneyBuyBt");
        BuyAgain();
        Assert.True(Driver.Get($"{Offer}/haveBuyImg").Active);

        var crystals = Me.money;
        Driver.ClickAndWait($"{Merchant}/refreshBt");
        Driver.ClickAndWait(GameDriver.Yes);
        // The old id is tried once more after the refresh: an offer that was sold must not become
        // buyable again by being replaced.
        BuyAgain();
        Assert.Equal((crystals - 10, true), (Me.money, Driver.Get($"{Offer}/moneyBuyBt").Active));
        Assert.EndsWith("4/5", Driver.Text($"{Merchant}/refreshTip"));

        // The second click would pay for goods that take away those nobody has seen yet.
        Driver.Stage.Preferences.Set(PrefsName.IsNoTipRefreshShopUseMoney_ + Common.userId, 1);
        // With the preference set no question has to be answered. Two clicks a tenth of a second
        // apart take one refresh, from 4 to 3, and a click after a pause takes the next, to 2.
        Driver.Click($"{Merchant}/refreshBt");
        Driver.Run(0.1);
        Driver.Click($"{Merchant}/refreshBt");
        Driver.Run(0.5);
        Assert.EndsWith("3/5", Driver.Text($"{Merchant}/refreshTip"));
        Driver.ClickAndWait($"{Merchant}/refreshBt");
        Assert.EndsWith("2/5", Driver.Text($"{Merchant}/refreshTip"));

        var hands = IncClass.getGoodsVo(GoodsSort.Item, 200);
        Driver.ClickAndWait($"{Merchant}/giftBt/redPoint");
        // Asks for the gift a second time, past the button. Both claims together may add no more
        // than 2.
        Net.send(send_receive_mystery_shop_gift_goods.Id);
        Driver.Run(0.5);
        Assert.Equal(hands._nowNum + 2, Held(hands));

        // Sends the first offer's id without its button, which would be hidden by now, and checks
        // that neither money nor goods have moved since the one purchase.
        void BuyAgain()
        {
            Net.send(new send_mystery_buy_shop { shop_id = id });
            Driver.Run(0.5);
            Assert.Equal((money, goods._nowNum + goods._num), (Me.game_money, Held(goods)));
        }
    }

    [Fact]
    public void A_gift_of_the_pond_is_emptied_with_keys_across_a_restart()
    {
        const string Log = $"{Pond}/showBox/showListBox/showListGridBox/showInfoLab";
        Start();
        Give(GoodsSort.Item, GoodsIdEum.EtherGift, 1);
        // Brings the balance to exactly 1080, so that the zero at the end proves what the eight
        // takes cost beyond the keys already held.
        Give(GoodsSort.Money, 0, (18 * 60) - Me.money);
        Driver.OpenWindow<EtherGiftWin>();
        Driver.ClickAndWait($"{Pond}/giftBt");
        Driver.ClickAndWait($"{Pond}/readyBox/lookBt");
        var before = Driver.Text(Log);
        Driver.ClickAndWait($"{Pond}/openBox/openBt");
        // The log must not betray the prize while the take is still rolling; the line is added
        // when skipBt disappears.
        Assert.Equal(before, Driver.Text(Log));
        Driver.WaitUntil(() => !Driver.Get($"{Pond}/openBox/skipBt").Active, "the end of the take");
        var won = Assert.Single(Taken());
        Assert.Contains($"{Me.my_user_name} won {won._name} × {won._num}!", Driver.Text(Log));
        before = Driver.Text(Log);
        Driver.WaitUntil(() => Driver.Text(Log) != before, "a commander's prize", 20);
        // New lines are put on top, so the earlier text has to remain as the end of the new one.
        Assert.EndsWith(before, Driver.Text(Log));

        // The first driver must let go of the folder before a second one starts on it. What was
        // taken and the claimed free keys then have to come from the files.
        Driver.Dispose();
        Start();
        Driver.OpenWindow<EtherGiftWin>();
        Assert.Equal((won._name, true), (Assert.Single(Taken())._name, Driver.Get<Button>($"{Pond}/giftBt").Disabled));
        for (var take = 2; take <= 8; take++)
        {
            Driver.ClickAndWait($"{Pond}/openBox/openBt");
            // From the third take on a question is asked before money is spent; the second one
            // goes ahead without it.
            if (take > 2)
            {
                Driver.ClickAndWait(GameDriver.Yes);
            }

            Driver.ClickAndWait($"{Pond}/openBox/skipBt");
        }

        // Compared with at least, not equal, since a commander may have held some of the goods
        // before.
        Assert.Equal((8, 0), (Taken().Count(goods => Held(goods) >= goods._num), Me.money));
        Driver.ClickAndWait($"{Pond}/openBox/doneBt");
        Assert.True(Driver.Get($"{Pond}/readyBox/getWayBt").IsShown);
    }

    [Fact]
    public void A_gift_that_is_given_up_or_runs_out_is_gone()
    {
        Start();
        Give(GoodsSort.Item, GoodsIdEum.EtherGift, 2);
        Give(GoodsSort.Item, GoodsIdEum.EtherGiftKey, 1);
        Driver.OpenWindow<EtherGiftWin>();
        Driver.ClickAndWait($"{Pond}/readyBox/lookBt");
        Driver.ClickAndWait($"{Pond}/openBox/giveUpBt");
        Driver.ClickAndWait(GameDriver.Yes);
        Driver.ClickAndWait($"{Pond}/readyBox/lookBt");
        // Names the first gift, which was given up, while the second one lies open; the server
        // must refuse it and not open the other instead.
        Net.send(new send_open_pond_item { id = 1 });
        Driver.Run(0.5);
        Assert.Contains("This gift is gone.", Driver.Texts());

        Driver.Server.Advance(3 * Calendar.Day);
        // The client counts with a time of its own, so it is moved by the same three days as the
        // server's clock.
        Me.system_time += 3 * Calendar.Day;
        Driver.WaitUntil(() => Driver.Get($"{Pond}/readyBox").Active, "the end of the gift");
    }

    [Fact]
    public void A_grown_city_is_led_to_the_free_keys_by_red_points()
    {
        const string Ship = "Main/CityWin/buildPanel/movePanel/specialShopBt";
        const string PondButton = "Main/CityWin/buildPanel/movePanel/buildButtonList/buildButtonGrid/etherBoxBt";
        Start(isOpen: false);
        Driver.OpenWindow<SysWin>();
        Driver.OpenWindow<CityWin>();
        // Takes the merchant's gift beforehand. The ship's red point then depends on the pond
        // alone, and has to go out together with the pond's when the keys are claimed.
        Net.send(send_receive_mystery_shop_gift_goods.Id);
        Driver.Run(0.5);
        Assert.Equal((false, false), Points());

        // The buildings are changed behind the client's back, so it has to be told to fetch the
        // list again.
        Driver.OnServer(me =>
        {
            me.World.Module<Buildings>().Fill(me, 8);
            me.Refetch(send_get_build_list.Id);
        });
        Driver.Run(1);
        Assert.Equal((true, true), Points());

        // Growing unlocks several features, whose windows come one after another; the pause after
        // closing one lets the next appear before the loop looks again.
        while (Windows.IsOpen(WinName.UnlockFunWin))
        {
            Windows.Close(WinName.UnlockFunWin);
            Driver.Run(2);
        }

        Windows.Find<CityWin>()!.openBuildButtonGroup2(Driver.Get(Ship));
        Driver.Run(1);
        Driver.ClickAndWait(PondButton);
        Driver.ClickAndWait($"{Pond}/giftBt");
        Assert.Equal((false, false), Points());

        // By then a raiders' battle hides the city.
        Driver.Server.Advance(8 * Calendar.Hour);
        // The module is therefore asked directly for the points it would send: after eight hours
        // the keys are ready again.
        Driver.OnServer(me => Assert.Contains(
            me.World.Module<RedPoints>().Handle(me, new send_get_button_list()).button_list,
            point => point is { id: RedPointId.PondKeys, num: 1 }));

        (bool, bool) Points() => (Driver.Get($"{Ship}/redPoint").Active, Driver.Get($"{PondButton}/redPoint").Active);
    }

    [Fact]
    public void Draws_whose_replies_are_lost_with_the_line_leave_no_window_locked()
    {
        Start();
        Give(GoodsSort.Item, GoodsIdEum.EtherGift, 1);
        Driver.OpenWindow<BoxWin>();
        Driver.OpenWindow<EtherGiftWin>();
        Button[] buttons = [Driver.Get<Button>($"{Box}/freeBt"), Driver.Get<Button>($"{Pond}/readyBox/lookBt")];
        Driver.Server.Cut();
        // The handlers are called directly after the cut, with no frame in between, so both
        // requests go out on a dead line. The buttons must lock first and come back without any
        // reply.
        Array.ForEach(buttons, button => button.Click!(button.Node));
        Assert.All(buttons, button => Assert.True(button.Disabled));
        Driver.WaitUntil(() => !buttons.Any(button => button.Disabled), "the buttons to come back", 30);
    }

    [Fact]
    public void The_cargo_can_be_drawn_after_a_draw_was_lost_with_the_line()
    {
        Start();
        Driver.OpenWindow<AutoShopWin>();
        var free = Driver.Get<Button>($"{Cargo}/freeGotoBt");
        Driver.Server.Cut();
        free.Click!(free.Node);
        Driver.Run(15);

        // The lost draw must not have used up the free one, nor left the window waiting for its
        // end.
        Driver.Click(free.Node);
        Driver.WaitUntil(() => !free.IsShown, "the free draw to be used");
    }

    /// <summary>
    /// Looks the number up anew, because a Goods taken from a cell may hold the number of an
    /// earlier moment.
    /// </summary>
    private static int Held(Goods goods) => IncClass.getGoodsVo(goods._goodsSortId, goods._goodsId)._nowNum;

    private List<Goods> Taken() => [.. Driver.Get(Pond).AllBelow<ItemGoods>().Where(cell => cell._isGet).Select(cell => cell.goodsVo)];

    /// <summary>
    /// Opens or continues the world in Folder. The draws are unlocked on both sides: the server
    /// would otherwise refuse them, and the client, which has already entered, would keep its
    /// window shut.
    /// </summary>
    private void Start(bool isOpen = true)
    {
        Driver = new GameDriver(Game.MakeStage(new Desktop(), Path.Combine(Folder, "client")), new() { Folder = Folder });
        Driver.Enter();
        if (isOpen)
        {
            Driver.OnServer(me => me.Info.fun_list.Find(feature => feature.fun_id == FunId.isOpenCard)!.state = 1);
            Common.unlockFun[FunId.isOpenCard] = true;
        }
    }

    /// <summary>
    /// Changes the stock on the server, then runs half a second so that the client's numbers
    /// follow. Callers pass a difference to reach an exact amount.
    /// </summary>
    private void Give(sbyte sort, int id, int num)
    {
        Driver.OnServer(me => me.Give(sort, id, num));
        Driver.Run(0.5);
    }

    private int Ships()
    {
        var ships = 0;
        Driver.OnServer(me => ships = me.Get<Hangar>().Ships.Count);
        return ships;
    }

    /// <summary>
    /// The waiting ships are cleared first; otherwise dismissing the news could bring up the next
    /// of them over the window under test.
    /// </summary>
    private void CloseShips()
    {
        Common.newRigList.Clear();
        Driver.DismissNews();
    }
}
