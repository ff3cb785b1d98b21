using System.Text.Json;
using System.Web;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The client's link and the local server, over real sockets.</summary>
public sealed class LinkTests : IDisposable
{
    private const string Password = "correct horse";

    private readonly List<string> log = [];
    private readonly Server server;
    private readonly Root root = new();

    public LinkTests()
    {
        server = Server.Start(new ServerSettings { StartTime = 1_800_000_000, Log = Note });
        Log.Written += Note;
        ServerWindows.Open("Main", root);
        ServerWindows.Open("LoginWin", root);
    }

    public void Dispose()
    {
        Net.Leave();
        ServerWindows.Closed("Main", root);
        ServerWindows.Closed("LoginWin", root);
        Log.Written -= Note;
        server.Dispose();
    }

    [Fact]
    public async Task A_new_player_logs_in_and_hears_the_heartbeat()
    {
        var player = await LogIn();

        Assert.Equal([typeof(recv_user_info), typeof(recv_login)], root.Received.Select(message => message.GetType()));
        Assert.NotEmpty(player.my_user_name);

        Net.send(send_heart_beat.Id);
        Assert.Equal(1_800_000_000, (await root.Next<recv_heart_beat>()).system_time);
    }

    private async Task<proto_user_info> LogIn()
    {
        await Get($"register_account?plat=1111&sid=commander&pwd={HttpUtility.UrlEncode(Password)}&is_user=2");
        var login = await Get($"login?sid=CQ%23commander&pwd={HttpUtility.UrlEncode(Password)}&plat=1111&v=1.0.0&inter=en");
        var host = login.GetProperty("service_list")[0];
        Assert.True(await Net.Connect(host.GetProperty("ip").GetString()!, host.GetProperty("service_port").GetInt32()));
        Net.send(send_login.Id, new send_login
        {
            open_id = login.GetProperty("open_id").GetString()!, pwd = Password, server_id = host.GetProperty("service_id").GetInt32(), language = "en",
        });
        Assert.Equal(0, (await root.Next<recv_login>()).result);
        return root.Received.OfType<recv_user_info>().Single().user_info!;
    }

    private async Task<JsonElement> Get(string page)
    {
        var answer = await Web.Get(server.Address + "vq_mg_rpg_new/index.php/Home/Any/" + page);
        Assert.Null(answer.Error);
        return JsonElement.Parse(answer.Body);
    }

    private void Note(LogLevel level, string message) => Note(message);

    private void Note(string message)
    {
        lock (log)
        {
            log.Add(message);
        }
    }

    /// <summary>Stands for the windows of the game.</summary>
    private sealed class Root : IServerWindow
    {
        public List<IRecord> Received { get; } = [];

        public void requestData(ServerData e)
        {
            if (Net.recv(e.HeadData, e._data) is { } message)
            {
                Received.Add(message);
            }
        }

        /// <summary>Runs fixed steps until the message is there.</summary>
        public async Task<T> Next<T>()
        {
            var first = Received.Count;
            for (var tries = 0; tries < 5000; tries++)
            {
                Net.HandleNext();
                if (Received.Skip(first).OfType<T>().FirstOrDefault() is { } message)
                {
                    return message;
                }

                await Task.Delay(1);
            }

            throw new TimeoutException($"No {typeof(T).Name} has come.");
        }
    }
}
