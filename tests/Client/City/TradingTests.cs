/*
 * Runs trading trips against the local server and checks them from both ends: the labels and tips
 * of the trading window, and the mails that bring the profit. A test opens the window through
 * Open, starts a trip by clicks or by Send, lets time pass with Restart or by advancing the
 * server, and then compares Profits with the price it read before departure. The window's ship
 * counter reads free ships over owned ships, so 1/2 means one of two is out.
 */
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Selling the port's goods to a planet.</summary>
public sealed class TradingTests() : FleetErrand(WinName.TradingWin, cityLevel: 6)
{
    private const int HomePlanet = 101, FarPlanet = 1901, MoonSalt = 1, Starlight = 12;

    /// <summary>
    /// Looks the first planet row up anew on each use, so it shows the price for the goods chosen
    /// at that moment.
    /// </summary>
    private ItemTradingWinPlanetList Planet => Rows<ItemTradingWinPlanetList>()[0];

    [Fact]
    public void An_escort_takes_goods_through_a_stargate_while_the_player_is_away()
    {
        Open();
        var far = Rows<ItemTradingWinPlanetList>()[1];
        var profit = far.Node.Find<Engine.Label>("tradingPrice")!.Text;
        Send(MoonSalt, far.dataVo.id);
        // Without an escort the trip is refused with a tip, and the button for a lone trip is
        // switched off for this planet.
        Assert.Equal((IncClass.Inter(Say.TripNeedsEscort), false), (Tip, far.Node.Find("infoBox/btList/goTradingBt")!.Active));

        Click(far, "infoBox/btList/battleRigBt");
        foreach (var button in new[] { "autoRigBt", "mapWarBox/mapGotoWarBt" })
        {
            Driver.Run(0.5);
            Driver.Click($"Main/WarWin/AnchorCenter/{button}");
        }

        Driver.Run(0.5);
        Assert.Equal("1/2", Text("tradingRigNum"));
        Restart(Calendar.Hour);
        // The label holds formatted text and the mail a number, so the number goes through
        // Figures.Whole before the two are compared.
        Assert.Equal(profit, Figures.Whole(Assert.Single(Profits())));
    }

    [Fact]
    public void A_ship_alone_goes_on_after_a_restart_and_brings_its_profit_home()
    {
        Open();
        Driver.Click(Rows<ItemTradingList>()[1].Node);
        // The price under the second goods is kept to prove that choosing the first goods again
        // changes what the same planet offers.
        var other = Planet.Node.Find<Engine.Label>("tradingPrice")!.Text;
        Driver.Click(Rows<ItemTradingList>()[0].Node);
        Assert.NotEqual(other, Planet.Node.Find<Engine.Label>("tradingPrice")!.Text);
        // Price and travel time are read before departure, as the later checks and waits are built
        // on them.
        var (profit, seconds) = (Planet.Node.Find<Engine.Label>("tradingPrice")!.Text, Planet.dataVo.time);
        Click(Planet, "infoBox/btList/goTradingBt");
        Driver.Run(0.5);
        Assert.Equal(("1/2", IncClass.Inter(Say.TradeGoodsRestocking)), (Text("tradingRigNum"), Text("planetBox/noTipsImg/tipsLab")));
        Assert.Empty(Profits());

        Restart();
        Driver.Click("Main/SysWin/AnchorRight/battleListBt");
        Driver.Run(0.5);
        Assert.Equal(ArmyState.Trading, Assert.Single(BattleListWin.Instance!.itemVos).dataVo.state);

        // One night after the sale, and one after the way back.
        Restart(seconds + 5);
        Restart(seconds);
        // The goods' own Time from the table is waited out as well, on top of the two journeys,
        // before the window is looked at again.
        Restart(goods_config.GetObj(MoonSalt).Time);
        Open();
        Assert.Equal(("2/2", true), (Text("tradingRigNum"), Rows<ItemTradingWinPlanetList>()[^1].Node.Find("tipsBox")!.Active));
        Assert.Equal(profit, Figures.Whole(Assert.Single(Profits())));
    }

    [Fact]
    public void Trips_are_limited_by_the_ships_and_one_that_is_called_back_sells_nothing()
    {
        // The purse holds exactly the price of one trade ship, so buying it below must leave 0.
        OnServer(me => me.Info.money = price_config.Of("TradeShip"));
        Open();
        Assert.Equal(IncClass.Inter(Say.TradeGoodsLocked), Send(Starlight, HomePlanet));
        Assert.Equal(IncClass.Inter(Say.NobodyBuysTradeGoods), Send(MoonSalt, FarPlanet));
        Send(1, HomePlanet);
        // The first load of goods 1 has just left, so the same goods are refused although a second
        // ship is free. Goods 2 then take that ship, and goods 3 find none.
        Assert.Equal(IncClass.Inter(Say.TradeGoodsRestocking), Send(1, HomePlanet));
        Send(2, HomePlanet);
        Assert.Equal(IncClass.Inter(Say.AllTradingShipsOut), Send(3, HomePlanet));

        Restart();
        Open();
        Click("addTradingRigBt");
        Confirm();
        Assert.Equal(("1/3", 0), (Text("tradingRigNum"), Common.userVo.money));
        // The newest fleet is the trader sent last. It may not be turned into a garrison, and the
        // refusal leaves it under way for the recall that follows.
        OnServer(me => Assert.Equal(Say.LoneTrader, Assert.Throws<Refusal>(
            () => me.World.Module<MarchOrders>()
                .Handle(me, new send_mission_garrison { mission_id = me.Get<Hangar>().Fleets[^1].Id })).Text));
        OnServer(me => me.World.Module<MarchOrders>().Handle(me, new send_re_call { mission_id = me.Get<Hangar>().Fleets[^1].Id }));
        Driver.WaitUntil(() => Driver.Find("Main/WordTipWin") is not null && Tip == IncClass.Inter(Say.TraderBackUnsold),
            "the news of the unsold load", 30);
        Driver.Server.Advance(Calendar.Minute * 2);
        Driver.Run(10);
        // Two loads left and one was called back, so all three ships are home but a single mail
        // brings profit.
        Assert.Equal(("3/3", 1), (Text("tradingRigNum"), Profits().Count));
    }

    private void Open()
    {
        // Particles are topped up at each opening, so a trip is not refused for want of them.
        OnServer(me => me.Info.particle = 1000);
        OpenAt(BuildId.Trading, "tradingBt");
    }

    /// <returns>The tip on the screen afterwards.</returns>
    private string? Send(int goods, int planet)
    {
        // The message goes out directly, past the window's buttons, so a test can ask for goods
        // and planets in any combination and see the server's answer.
        Net.send(new send_team_atk_cargo { atk_info = new() { map_area_id = Common.userVo.my_area_id, one2 = planet, one3 = goods } });
        Driver.Run(0.3);
        return Driver.Find("Main/WordTipWin") is null ? null : Tip;
    }

    private List<int> Profits()
    {
        // The list is filled inside the server call and read straight after it, so OnServer has to
        // finish before it returns. The profit is the first goods entry of each returning ship's
        // mail.
        List<proto_mail_info> mails = [];
        OnServer(me => mails = me.World.Module<Mails>().Handle(me, new send_get_mail_list()).mail_list);
        return [.. mails.Where(mail => mail.mail_id == (int)MailKind.TradeShipBack).Select(mail => mail.goods_list[0].num)];
    }
}
