/*
 * Tests what the client does when its connection drops, falls silent, is refused or is given up
 * for the login. xUnit builds a new instance for each test case, so each case has its own
 * GameDriver, already in the game, and Dispose ends it. The tests disturb the connection from
 * outside, by cutting or disposing the server, closing the socket or connecting to a listener that
 * says nothing. They then let the driver wait for windows such as WaitWin and ConfirmWin, and read
 * the outcome from the client's shared state in Common, Net and Windows.
 */
using System.Net;
using System.Net.Sockets;
using Voidrim.Driver;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class ReconnectionTests : IDisposable
{
    private const string Question = $"Main/{nameof(ConfirmWin)}";

    private readonly GameDriver driver = GameDriver.InGame();

    public void Dispose() => driver.Dispose();

    [Fact]
    public void A_cut_line_comes_back_with_all_that_was_pushed_meanwhile()
    {
        var before = Common.userVo.money;

        driver.Server.Cut();
        // WaitWin shows that the client has noticed the cut, so the 50 given next falls into the
        // gap and can reach the balance only through the reconnection.
        driver.WaitFor("Main/WaitWin");
        driver.Server.Do(world => world.Players.Single().Give(GoodsSort.Money, 0, 50));

        driver.WaitUntil(() => Net.IsConnected && !Windows.IsOpen(WinName.WaitWin), "the line to be back");
        Assert.Equal(before + 50, Common.userVo.money);
        Assert.Null(driver.Find(Question));
    }

    [Fact]
    public void When_the_server_stays_away_the_way_to_the_login_is_offered_once()
    {
        driver.Server.Dispose();

        driver.WaitFor(Question, 60);
        // Running on after the question has come gives a second one time to appear, which
        // Assert.Single would then count.
        driver.Run(20);

        Assert.Single(GameDriver.Main.Node.Children, child => child.Name == nameof(ConfirmWin));
        Assert.Null(driver.Find("Main/WaitWin"));
        Assert.Contains(IncClass.Inter(Say.ConnectionLost), driver.Texts(Question));

        // Both answers lead there.
        driver.Click($"{Question}/cancelBt");
        driver.WaitUntil(() => Common.NowLoadScene == WinName.Main && Common.userId == 0, "the login");
        // The extra time would let a leftover reconnection attempt bring WaitWin up over the
        // login.
        driver.Run(20);
        Assert.False(Windows.IsOpen(WinName.WaitWin));
    }

    [Fact]
    public void A_session_that_has_ended_is_not_taken_up_again()
    {
        // One more than before makes the client's value differ from the server's, so the line can
        // be reached again but the session is refused.
        Common.userVo.timerub++;

        driver.Server.Cut();

        driver.WaitFor(Question);
        Assert.Contains(IncClass.Inter(Say.SessionEnded), driver.Texts(Question));
        Assert.Contains(IncClass.Inter(Say.SessionEnded), driver.Texts("Main/WordTipWin"));
        Assert.False(Net.IsConnected);
    }

    [Fact]
    public async Task A_line_that_has_fallen_silent_is_given_up()
    {
        // Port 0 lets the system pick a free port. No connection is accepted in code, yet TCP
        // completes the handshake through the backlog, so the client counts as connected and hears
        // nothing.
        using var silence = new TcpListener(IPAddress.Loopback, 0);
        silence.Start();
        await Net.Connect("127.0.0.1", ((IPEndPoint)silence.LocalEndpoint).Port);

        driver.WaitFor("Main/WaitWin", 45);

        driver.WaitUntil(() => Net.IsConnected && !Windows.IsOpen(WinName.WaitWin), "the line to be back");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_a_window_whose_reply_was_lost_with_the_line_is_closed(bool isClaiming)
    {
        driver.OpenWindow<VipWin>();
        // Whatever the window asked for on opening must be answered first, or a reply would be
        // outstanding even in the case without a claim.
        driver.WaitForServer();

        Net.socketVo!.Close();
        if (isClaiming)
        {
            // Sent after the socket was closed, so its reply cannot come. With true the window
            // must be gone at the end, with false it must still be open.
            Net.send(send_get_day_vip.Id);
        }

        driver.WaitFor("Main/WaitWin");
        driver.WaitUntil(() => Net.IsConnected && !Windows.IsOpen(WinName.WaitWin), "the line to be back");
        Assert.Equal(!isClaiming, Windows.IsOpen(WinName.VipWin));
    }

    [Fact]
    public void An_attempt_without_an_answer_is_left_and_only_the_next_answer_counts()
    {
        using var silence = new TcpListener(IPAddress.Loopback, 0);
        silence.Start();
        Common.serverPort = ((IPEndPoint)silence.LocalEndpoint).Port;
        driver.Server.Cut();
        // The port is compared as well, because socketVo may still hold the old line to the game
        // server.
        driver.WaitUntil(() => Net.socketVo is { IsConnected: true } made && made.Ports.Server == Common.serverPort, "the first attempt");
        var line = Net.socketVo!;

        // The two runs bracket the time limit of an attempt: still connected after 2.8, left by
        // 3.2.
        driver.Run(2.8);
        Assert.True(line.IsConnected);
        driver.Run(0.4);
        Assert.True(line.IsLeft);

        Common.serverPort = driver.Server.GamePort;
        // Now that the port is the game server's again, this value makes its answer recognisable:
        // SessionEnded can only come from the next attempt, not from the silent one.
        Common.userVo.timerub = 0;
        driver.WaitFor(Question);
        Assert.Contains(IncClass.Inter(Say.SessionEnded), driver.Texts(Question));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_flood_of_messages_is_no_silence(bool isCut)
    {
        const int Flood = 2400;
        var line = Net.socketVo;
        driver.Server.Do(world => Enumerable.Range(0, Flood).ToList().ForEach(_ => world.Push(new recv_update_push())));
        driver.Frame();
        GameDriver.Main.readyCloseSocketTimer(10);
        if (isCut)
        {
            driver.Server.Cut();
        }

        driver.Run(50);

        // Without a cut the expected pair is (true, false), the same line still in use; with a cut
        // it is (true, true), connected over a new one.
        Assert.Equal((true, isCut), (Net.IsConnected, Net.socketVo != line));
        Assert.Null(driver.Find(Question));
    }

    [Fact]
    public void What_a_flood_has_left_does_not_hold_up_the_way_back()
    {
        const int Flood = 40_000;
        driver.Server.Do(world => Enumerable.Range(0, Flood).ToList().ForEach(_ => world.Push(new recv_update_push())));
        driver.Server.Cut();

        driver.WaitFor("Main/WaitWin");
        driver.WaitUntil(() => Net.IsConnected && !Windows.IsOpen(WinName.WaitWin), "the line to be back", 60);
        Assert.Null(driver.Find(Question));
    }

    [Fact]
    public void A_return_to_the_login_is_not_lost_in_the_fade_of_the_loading_screen()
    {
        GameDriver.Main.openScene(WinName.City);
        // Alpha below 1 catches the loading screen in the middle of its fade, the moment at which
        // the return is requested.
        driver.WaitUntil(() => driver.Get("Main/LoadingWin").Alpha < 1, "the loading screen to fade");
        Assert.NotEmpty(Common.allBuildItemVos);

        IncClass.returnLoginWin(false);

        driver.WaitFor("Main/LoginWin");
        Assert.Empty(Common.allBuildItemVos);
    }

    [Fact]
    public void A_scene_that_cannot_be_loaded_leads_to_the_city()
    {
        GameDriver.Main.openScene("Nowhere");

        driver.WaitFor("Main/WordTipWin");
        driver.WaitFor("Main/CityWin");
    }

    [Fact]
    public void After_a_return_to_the_login_somebody_else_finds_nothing_of_the_first_player()
    {
        var first = Common.userId;
        driver.Server.Do(world => world.Players.Single().Give(GoodsSort.Item, 13, 3));
        driver.OpenWindow(WinName.SysWin);

        IncClass.returnLoginWin(false);
        driver.WaitFor("Main/LoginWin");
        Assert.False(Net.IsConnected);
        // The return must replace the Main node, not put a second one beside it.
        Assert.Single(GameDriver.Main.Node.Parent!.Children, child => child.Name == "Main");

        driver.Enter("somebody.else");

        Assert.NotEqual(first, Common.userId);
        Assert.DoesNotContain(Data.userBagGoodsVos, entry => entry.goods_id == 13);
        Assert.False(Windows.IsOpen(WinName.WaitWin));
    }
}
