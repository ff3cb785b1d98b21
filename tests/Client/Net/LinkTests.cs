/*
 * Connects the client's static Net to a server through ServerProbe, which logs in, keeps what
 * arrives in Received and waits for single messages. The tests cover order and completeness,
 * coming back after a cut, refused sessions, broken or oversized data, and which window a message
 * goes to. Most begin with EnterAsNewcomer, whose record supplies the id and session that Return
 * needs for a reconnection. Received keeps growing, so it is cleared where only later messages
 * count.
 */
using System.Net;
using System.Net.Sockets;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The client's link and the local server, over real sockets.</summary>
public sealed class LinkTests : IDisposable
{
    private readonly ServerProbe probe = new();

    public void Dispose() => probe.Dispose();

    [Fact]
    public async Task A_player_logs_in_and_hears_the_heartbeat()
    {
        await probe.EnterAsNewcomer();

        // The player's record must be there when the reply opens the first scene.
        Assert.Equal([recv_user_info.Id, recv_login.Id], probe.Received.Select(e => e.HeadData));
        Assert.Equal(ServerProbe.Noon, (await probe.Ask<recv_heart_beat>(send_heart_beat.Id)).system_time);
    }

    [Fact]
    public async Task A_storm_of_pushes_arrives_whole_and_in_order()
    {
        const int Count = 10_000;
        await probe.EnterAsNewcomer();
        probe.Received.Clear();

        probe.Server.Do(world =>
        {
            for (var i = 0; i < Count; i++)
            {
                // The texts run from 0 to 49 characters, so the frames differ in size and a reader
                // that loses its place in the stream is noticed.
                world.Push(new recv_show_message { language_id = i, parameter_list = [new string('x', i % 50)] });
            }
        });
        // The reply is sent after the pushes and so arrives behind them: once it is here, the
        // whole storm is too.
        await probe.Ask<recv_heart_beat>(send_heart_beat.Id);

        Assert.Equal(Enumerable.Range(0, Count), probe.All<recv_show_message>().Select(message => message.language_id));
    }

    [Fact]
    public async Task After_a_cut_the_player_comes_back_and_has_missed_nothing()
    {
        var info = await probe.EnterAsNewcomer();
        probe.Received.Clear();

        probe.Server.Cut();
        await probe.Until(Net.ConnectionLost);
        // Both gifts are made while nobody is connected, so the client can learn of them only
        // through what the reconnection brings.
        probe.Server.Do(world =>
        {
            world.Find(info.user_id)!.Give(Tables.GoodsSort.Money, 0, 50);
            world.Find(info.user_id)!.Give(Tables.GoodsSort.Item, 13, 3);
        });
        Assert.True(await Net.Connect("127.0.0.1", probe.Port));
        var answer = await probe.Ask<recv_reconnection>(send_reconnection.Id, Return(info, info.timerub));

        Assert.Equal(0, answer.result);
        Assert.Equal(3, probe.All<recv_get_bag_list>().Single().goods_list.Single().num);
        var changes = probe.All<recv_ref_user_info>().Single().ref_list;
        Assert.Equal($"{info.money + 50}", changes.Single(change => change.key == "money").value);
        // The cut must be reported once, and the reconnection must not report another.
        Assert.Single(probe.Received, e => e.HeadData == Net.ConnectionLost);
    }

    [Fact]
    public async Task Who_comes_back_after_midnight_begins_the_new_day()
    {
        var info = await probe.EnterAsNewcomer();
        // A whole day passes on the server, which also costs the connection, so the player returns
        // on another date.
        probe.Server.Sleep(LocalServer.Calendar.Day);
        await probe.Until(Net.ConnectionLost);
        probe.Received.Clear();

        Assert.True(await Net.Connect("127.0.0.1", probe.Port));
        await probe.Ask<recv_reconnection>(send_reconnection.Id, Return(info, info.timerub));

        // The push names a request by its id, here the one for the resources bought, whose answer
        // the client has to ask for again.
        Assert.Contains(probe.All<recv_ref_socket_head>(), push => push.socket_head == send_get_buy_res_info.Id);
    }

    [Fact]
    public async Task Nobody_gets_in_without_having_logged_in()
    {
        var info = await probe.EnterAsNewcomer();
        await Net.Connect("127.0.0.1", probe.Port);
        // Everything but the session number is right, and being off by one is enough to be
        // refused.
        Assert.Equal(Say.SessionEnded, (await probe.Ask<recv_reconnection>(send_reconnection.Id, Return(info, info.timerub + 1))).result);

        Net.send(send_get_bag_list.Id);

        await probe.Until(Net.ConnectionLost);
        Assert.Empty(probe.All<recv_get_bag_list>());
    }

    /// <summary>Every list of players shows the ids of commanders, and they have no account that could keep anybody out.</summary>
    [Fact]
    public async Task Nobody_comes_back_as_a_commander_who_never_logged_in()
    {
        var commander = 0L;
        // The id belongs to somebody the server knows, so the refusal cannot come from an unknown
        // player.
        probe.Server.Do(world => commander = world.Commanders.First().Id);
        await Net.Connect("127.0.0.1", probe.Port);

        var answer = await probe.Ask<recv_reconnection>(
            send_reconnection.Id, new send_reconnection { user_id = commander, server_id = 1001 });

        Assert.Equal(Say.SessionEnded, answer.result);
    }

    [Fact]
    public async Task A_broken_frame_ends_the_connection()
    {
        // A bare listener takes the server's place because it can send any bytes. Port 0 lets the
        // system choose a free one.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        Assert.True(await Net.Connect("localhost", ((IPEndPoint)listener.LocalEndpoint).Port));
        using var socket = await listener.AcceptSocketAsync(TestContext.Current.CancellationToken);

        // A whole frame and eight bytes that make no valid one leave in a single send. The first
        // must still be delivered before the connection ends.
        socket.Send([.. Frames.Write(recv_heart_beat.Id, new recv_heart_beat { system_time = 5 }), 1, 0, 0, 0, 0, 0, 0]);

        await probe.Until(Net.ConnectionLost);
        Assert.Equal(5, probe.All<recv_heart_beat>().Single().system_time);
        Assert.False(Net.IsConnected);
        // Receive returns 0 when the other side has closed, so the client has hung up and not
        // merely stopped listening.
        Assert.Equal(0, socket.Receive(new byte[1]));
    }

    [Fact]
    public async Task A_text_that_is_too_long_is_not_sent_and_costs_nothing_else()
    {
        await probe.EnterAsNewcomer();

        Net.send(new send_send_chat_info { content = new string('x', 70_000) });

        // The heartbeat is answered, so the connection has outlived the text.
        Assert.Equal(ServerProbe.Noon, (await probe.Ask<recv_heart_beat>(send_heart_beat.Id)).system_time);
    }

    /// <summary>
    /// The windows are opened in the order given, and a minus marks one that has begun to close.
    /// For 12802 a closing UserInfoWin gives way to BossWin, but still gets the message when it is
    /// alone. Null means that nobody receives it.
    /// </summary>
    [Theory]
    [InlineData(10302, "CityWin", "CityWin")]
    [InlineData(10311, "CityWin", null)]
    [InlineData(11707, "StarExplorationWin CivilizationMapWin", "CivilizationMapWin")]
    [InlineData(12803, "UserInfoWin StargateWin", "StargateWin")]
    [InlineData(12802, "BossWin UserInfoWin", "UserInfoWin")]
    [InlineData(12802, "-UserInfoWin BossWin", "BossWin")]
    [InlineData(12802, "-UserInfoWin", "UserInfoWin")]
    [InlineData(14801, "CityWin", null)]
    [InlineData(25003, "CityWin", "Main")]
    public void A_message_goes_to_the_window_that_is_open_now(ushort id, string open, string? expected)
    {
        var windows = open.Split(' ').ToDictionary(name => name.TrimStart('-'), _ => (IServerWindow)new Window());
        windows["Main"] = probe;
        foreach (var name in open.Split(' '))
        {
            Windows.Opened(name.TrimStart('-'), windows[name.TrimStart('-')]);
            if (name[0] == '-')
            {
                Windows.Closing(name[1..], windows[name[1..]]);
            }
        }

        var found = Windows.FindReceiver(Routes.Of(id));

        // Without a match FirstOrDefault gives an empty pair, whose Key is null, as the rows
        // without a receiver expect.
        Assert.Equal(expected, windows.FirstOrDefault(window => window.Value == found).Key);
        // Windows is static and outlives the test, so what was opened is taken out again.
        foreach (var (name, window) in windows)
        {
            Windows.Closed(name, window);
        }
    }

    [Fact]
    public async Task A_refusal_is_heard_even_if_its_window_has_closed()
    {
        await probe.EnterAsNewcomer();

        probe.Server.Do(world =>
        {
            world.Push(new recv_build_up { result = 0 });
            world.Push(new recv_build_up { result = Say.CrystalsShort });
        });

        // The success was pushed first, yet the refusal is what the probe hears: with no window
        // open for them, only the refusal matters.
        Assert.Equal(Say.CrystalsShort, (await probe.Next<recv_build_up>()).result);
    }

    /// <summary>
    /// The session is a parameter of its own so that a test can also offer a wrong one.
    /// </summary>
    private send_reconnection Return(proto_user_info info, long session) =>
        new() { user_id = info.user_id, server_id = 1001, open_id = probe.OpenId, time_rub = session, language = "en" };

    /// <summary>
    /// Only its identity counts, as the test asks who would receive a message and delivers none.
    /// </summary>
    private sealed class Window : IServerWindow
    {
        public void requestData(ServerData e)
        {
        }
    }
}
