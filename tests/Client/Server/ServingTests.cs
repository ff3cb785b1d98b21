/*
 * Puts a running local server under bad input, bad clients and faults of its own, and checks that
 * it refuses, hangs up or reports. The socket tests connect to the port of the web address or to
 * the probe's own port, so that they can send malformed traffic or leave answers unread. The world
 * tests enter as a newcomer, send requests or call the rules directly, and look at the result
 * inside Server.Do. The last ones run the client through GameDriver or StageDriver, where Run
 * moves time on and a failure of the server comes out as a DriverException.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The server against strangers, nonsense and its own faults.</summary>
public sealed class ServingTests
{
    [Fact]
    public async Task The_back_end_answers_nobody_who_lacks_the_secret()
    {
        using var probe = new ServerProbe();
        // GetLeftPart keeps scheme, host and port and drops the path, so the request below reaches
        // the right server with a wrong first path segment.
        var root = new Uri(probe.Server.Address).GetLeftPart(UriPartial.Authority);

        var answer =
            await Engine.Web.Get($"{root}/{new string('0', 32)}/ServerData/register_account?plat=1111&sid=stranger&pwd=password&is_user=0");

        Assert.StartsWith("404", answer.Error);
    }

    /// <summary>HOST stands for the back-end's own.</summary>
    [Theory]
    [InlineData("GET /download HTTP/1.1\r\nhost: HOST\r\n\r\n", "200")]
    [InlineData("GET /download/../../x HTTP/1.1\r\nHost:HOST\r\nRange: bytes=5-\r\n\r\n", "404")]
    [InlineData("GET /download HTTP/1.1\r\nHost: some.page:80\r\n\r\n", "400")]
    [InlineData("GET /download HTTP/1.1\r\nHost: HOST\r\nHost: HOST\r\n\r\n", "400")]
    [InlineData("GET http://some.page/download HTTP/1.1\r\nHost: HOST\r\n\r\n", "400")]
    [InlineData("POST /download HTTP/1.1\r\nHost: HOST\r\n\r\n", "400")]
    [InlineData("\r\n\r\n", "400")]
    [InlineData("GET /download", "400")]
    [InlineData("", "400")]
    public void Only_a_plain_request_for_a_page_of_this_machine_is_answered(string request, string status)
    {
        // Replace is case-sensitive: it fills in HOST but leaves the header names Host and host as
        // they are.
        using var probe = new ServerProbe();
        var root = new Uri(probe.Server.Address);
        using var client = new TcpClient { NoDelay = true, ReceiveTimeout = 20_000 };
        client.Connect(IPAddress.Loopback, root.Port);

        using var answer = new StreamReader(client.GetStream());

        // In pieces, as a slow line would bring it.
        foreach (var piece in request.Replace("HOST", root.Authority).Chunk(7))
        {
            // Latin-1 turns each character into one byte. With pieces of seven characters, even
            // the request line arrives broken up, so the server has to collect input until the
            // request is complete.
            client.Client.Send(Encoding.Latin1.GetBytes(piece));
        }

        // Ends the sending half and leaves the receiving half open. Without it the server could
        // not tell that "GET /download" or an empty request will get no further bytes.
        client.Client.Shutdown(SocketShutdown.Send);

        // ReadToEnd returns when the server closes the connection; a server that kept it open
        // would run into the receive timeout of 20 seconds. The space after the status keeps a
        // longer number from matching.
        Assert.StartsWith($"HTTP/1.1 {status} ", answer.ReadToEnd());
    }

    /// <summary>
    /// Sends up to 100,000 blocks of 1000 bytes, 100 million in all, without ever ending a request.
    /// The server has to hang up on the way, which the client notices as a SocketException from a
    /// later Send.
    /// </summary>
    [Fact]
    public void An_endless_request_is_cut_off()
    {
        using var probe = new ServerProbe();
        using var client = new TcpClient { SendTimeout = 20_000 };
        client.Connect(IPAddress.Loopback, new Uri(probe.Server.Address).Port);

        Assert.Throws<SocketException>(() =>
        {
            for (var i = 0; i < 100_000; i++)
            {
                client.Client.Send(new byte[1000]);
            }
        });
    }

    [Fact]
    public void A_client_that_reads_nothing_is_cut_off()
    {
        using var probe = new ServerProbe();
        using var client = new TcpClient { SendTimeout = 20_000 };
        client.Connect(IPAddress.Loopback, probe.Port);
        // The client's local port is what the server sees as the remote one, so it names this
        // connection in the question to IsQuiet below.
        var port = ((IPEndPoint)client.Client.LocalEndPoint!).Port;
        var beat = Frames.Write(send_heart_beat.Id, new send_heart_beat());
        // One buffer holds 10,000 whole frames, so 800 sends make eight million valid heartbeats.
        // Since the client never receives, whatever the server sends back piles up in the buffers
        // between them.
        var beats = Enumerable.Repeat(beat, 10_000).SelectMany(frame => frame).ToArray();

        Assert.Throws<SocketException>(() =>
        {
            for (var i = 0; i < 800; i++)
            {
                client.Client.Send(beats);
            }
        });
        // A Send that blocks for 20 seconds throws the same exception type as a broken connection,
        // so the server itself is asked too. IsQuiet gives null once it no longer knows the port.
        Assert.True(SpinWait.SpinUntil(() => probe.Server.IsQuiet(port, 0, 0) is null, TimeSpan.FromSeconds(20)),
            "The server keeps the connection");
    }

    /// <summary>
    /// Tries a silent client and one that sends a heartbeat; neither counts as a login, so the
    /// patience of 50 milliseconds runs out for both.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Who_connects_and_does_not_log_in_is_cut_off(int heartbeats)
    {
        using var probe = new ServerProbe(new() { Patience = TimeSpan.FromMilliseconds(50) });
        using var client = new TcpClient { ReceiveTimeout = 20_000 };
        client.Connect(IPAddress.Loopback, probe.Port);
        var beat = Frames.Write(send_heart_beat.Id, new send_heart_beat());
        client.Client.Send([.. Enumerable.Repeat(beat, heartbeats).SelectMany(bytes => bytes)]);

        int received;
        SocketError end;
        do
        {
            // This overload hands back the error instead of throwing. It returns 0 both for an
            // orderly close and for an error, so the loop ends either way and the error code tells
            // which it was.
            received = client.Client.Receive(new byte[64], 0, 64, SocketFlags.None, out end);
        }
        while (received > 0);

        // Success here means an orderly close and ConnectionReset an abrupt one. If the server did
        // not hang up, the code would be TimedOut after 20 seconds and the check would fail.
        Assert.True(end is SocketError.Success or SocketError.ConnectionReset, $"{end}");
    }

    /// <summary>
    /// Sends requests with impossible places, an overlong nickname or no content at all. Each must
    /// be answered with a result other than 0, and the player's money, particles, position and
    /// nickname must afterwards equal those received on entering.
    /// </summary>
    [Fact]
    public async Task Nonsense_is_refused_and_costs_nothing()
    {
        using var probe = new ServerProbe();
        var user = await probe.EnterAsNewcomer();

        await Refused<send_move_user_city_paymoney,
            recv_move_user_city_paymoney>(new() { is_money = true, map_area_id = user.my_area_id, x = -2_000_000_000, y = 2_000_000_000 });
        await Refused<send_move_user_city_paymoney,
            recv_move_user_city_paymoney>(new() { is_money = true, map_area_id = 987_654, x = 500, y = 500 });
        await Refused<send_map_ui_move_user_city, recv_map_ui_move_user_city>(new() { map_area_id = 987_654, x = 500, y = 500 });
        await Refused<send_update_user_name, recv_update_user_name>(new() { user_name = "Ada", nickname = new string('a', 60_000) });
        await Refused<send_team_atk_city, recv_team_atk_city>(new());
        await Refused<send_team_atk_map_goods, recv_team_atk_map_goods>(new());
        await Refused<send_team_atk_head_off, recv_team_atk_head_off>(new());
        await Refused<send_team_move, recv_team_move>(new());

        probe.Server.Do(world =>
        {
            var now = world.Find(user.user_id)!.Info;
            Assert.Equal(
                (user.money, user.particle, user.my_x, user.user_nickname), (now.money, now.particle, now.my_x, now.user_nickname));
        });

        // The message number comes from the request type itself through a static interface member,
        // so a call names just the two types and the content.
        async Task Refused<TRequest, TReply>(TRequest request)
            where TRequest : IMessage
            where TReply : class, IMessage, IResult => Assert.NotEqual(0, (await probe.Ask<TReply>(TRequest.Id, request)).result);
    }

    /// <summary>
    /// Checks that nested attempts are undone together. The outer one pays 50 and, in an inner
    /// attempt that succeeds, gives two items; then a payment of int.MaxValue fails, Try returns
    /// false, and money and items must stand where they stood before.
    /// </summary>
    [Fact]
    public async Task A_refusal_takes_back_what_was_paid_and_given_before_it()
    {
        const int Item = 13;
        using var probe = new ServerProbe();
        var user = await probe.EnterAsNewcomer();

        probe.Server.Do(world =>
        {
            var player = world.Find(user.user_id)!;
            // Counted before the attempt, as the comparison below needs the number from before the
            // gift.
            var items = player.Count(GoodsSort.Item, Item);
            Assert.False(world.Try(() =>
            {
                player.Pay(GoodsSort.Money, 0, 50);
                Assert.True(world.Try(() => player.Give(GoodsSort.Item, Item, 2)));
                player.PayResources(1, int.MaxValue, 1);
            }));
            Assert.Equal(
                (user.money, user.game_money, items), (player.Info.money, player.Info.game_money, player.Count(GoodsSort.Item, Item)));
        });
    }

    [Fact]
    public async Task Prices_of_the_day_begin_anew_at_midnight()
    {
        using var probe = new ServerProbe();
        var id = (await probe.EnterAsNewcomer()).user_id;
        var first = Price();
        probe.Server.Do(world => world.Module<Supplies>()
            .Handle(world.Find(id)!, new send_buy_res { goods_sort_id = GoodsSort.GameMoney }));

        // Counted from noon, this stops one second before the day ends, where the raised price
        // must still hold. The next step of one second reaches the end of the day and brings back
        // the first price.
        probe.Server.Advance(probe.Server.Clock.TodayEnds - 1 - ServerProbe.Noon);
        Assert.True(Price() > first);
        probe.Server.Advance(1);
        Assert.Equal(first, Price());

        // Asks the supplies module directly and takes the price of the first entry. Do has run its
        // delegate when it returns, so the local is set by then.
        int Price()
        {
            var price = 0;
            probe.Server.Do(world => price = world.Module<Supplies>()
                .Handle(world.Find(id)!, new send_get_buy_res_info()).res_list[0].price);
            return price;
        }
    }

    [Fact]
    public void A_fault_of_the_server_fails_the_test()
    {
        using var driver = GameDriver.InGame();

        // The timer is due after 0.1 seconds and Run covers 0.2, so the exception falls within the
        // run and has to come out of it.
        driver.Server.Do(world => world.Clock.After(0.1, () => throw new InvalidOperationException("broken timer")));
        Assert.Contains("broken timer", Assert.Throws<DriverException>(() => driver.Run(0.2)).Message);

        // A second login on the same line is nobody's business.
        Net.send(new send_login());
        Assert.Contains("Nobody answers", Assert.Throws<DriverException>(() => driver.Run(0.2)).Message);
    }

    /// <summary>
    /// Enters the playground twice as the same commander. The equal crystal counts show that the
    /// second entry neither adds to the store nor resets it to another amount.
    /// </summary>
    [Fact]
    public void The_playgrounds_commander_is_filled_once()
    {
        using var driver = GameDriver.InPlayground();
        var crystals = Common.userVo.money;
        Assert.Equal(Common.userVo.metal_max, Common.userVo.metal);
        Assert.True(crystals > 50_000);

        // Leaving the connection and clearing the user id makes Enter go through the login again
        // instead of carrying on.
        Net.Leave();
        Common.userId = 0;
        driver.Enter();
        Assert.Equal(crystals, Common.userVo.money);
    }

    [Fact]
    public void An_empty_player_record_is_ignored()
    {
        using var driver = GameDriver.InGame();
        var user = Common.userVo;

        driver.Server.Do(world => world.Push(new recv_user_info()));
        driver.Run(0.2);

        // Compares references: the client must keep the very object it had, not swap in a blank
        // one.
        Assert.Same(user, Common.userVo);
    }

    /// <summary>
    /// Queues two notices and returns to the login before either is answered. The first must still
    /// be there, the button brings up the second, and Escape puts that away without a confirmation
    /// window following.
    /// </summary>
    [Fact]
    public void Notices_about_the_save_outlast_a_return_to_the_login_and_come_one_by_one()
    {
        const string Text = "SaveNoticeWin/infoListBox/infoListGridBox/infoLab";
        using var driver = GameDriver.InGame();
        SaveNoticeWin.Show(driver.Stage, (int)SaveNotice.NotSaving, "/saves");
        SaveNoticeWin.Show(driver.Stage, (int)SaveNotice.SavingAgain, "/saves");
        Main.Instance.StartAnew();
        driver.Run(0.5);

        Assert.EndsWith("/saves", driver.Text(Text));
        driver.Click("SaveNoticeWin/okBt");
        Assert.StartsWith("Saving works again", driver.Text(Text));
        driver.Press(Key.Escape);
        Assert.Null(driver.Find("SaveNoticeWin"));
        Assert.False(Windows.IsOpen(nameof(ConfirmWin)));
    }

    [Fact]
    public void Why_the_game_cannot_start_is_answered_by_a_key_too()
    {
        using var driver = new StageDriver(Game.MakeStage(new Desktop()));
        SaveNoticeWin.ShowAndQuit(driver.Stage, Say.AlreadyRunning, "/saves");
        // Gives the window time to come in before the key is pressed.
        driver.Run(0.5);
        driver.Press(Key.Return);
        Assert.True(driver.Stage.Desktop.IsQuitting);
    }
}
