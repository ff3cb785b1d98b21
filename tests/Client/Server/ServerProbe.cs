using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text.Json;
using System.Web;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>
/// A local server whose time stands, and the client's link to it; in place of the windows it keeps what they would get. Ends with a
/// look for secrets in the log.
/// </summary>
internal sealed class ServerProbe : IServerWindow, IDisposable
{
    public const int Noon = GameDriver.Noon;

    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(2);

    private readonly string[] windows;
    private readonly List<string> secrets = [];
    private readonly ConcurrentQueue<string> log = [];

    /// <param name="windows">Further windows whose messages it takes.</param>
    public ServerProbe(ServerSettings? settings = null, string[]? windows = null)
    {
        this.windows = ["Main", "LoginWin", "SafeWin", "ChatWin", .. windows ?? []];
        settings ??= new();
        Server = Server.Start(settings with
        {
            StartTime = settings.StartTime ?? Noon, PasswordRounds = 1, IsPlayground = true, Log = NoteFault,
            Deliver = (to, code) => Codes[to] = code,
        });
        Engine.Log.Written += Note;
        Array.ForEach(this.windows, name => Windows.Opened(name, this));
    }

    public Server Server { get; }

    /// <summary>What phones and mailboxes got.</summary>
    public Dictionary<string, string> Codes { get; } = [];

    public List<ServerData> Received { get; } = [];

    public IEnumerable<string> Log => log;

    /// <summary>What the server has logged. Any fails the test, unless the test has expected and cleared it.</summary>
    public ConcurrentQueue<string> Faults { get; } = [];

    public int Port => Server.GamePort;

    public string OpenId { get; private set; } = "";

    public void Dispose()
    {
        Net.Leave();
        Array.ForEach(windows, name => Windows.Closed(name, this));
        Server.Dispose();
        Engine.Log.Written -= Note;
        Assert.DoesNotContain(log, line => secrets.Exists(line.Contains));
        Assert.True(Faults.IsEmpty, $"The server logged: {string.Join('\n', Faults)}");
    }

    /// <summary>Marks a text that must never appear in the log.</summary>
    public string Secret(string text)
    {
        secrets.Add(text);
        return text;
    }

    /// <summary>Asks the web back-end; names and values follow the page.</summary>
    public async Task<JsonElement> Get(string page, params string[] query)
    {
        var values = query.Chunk(2).Select(pair => $"{pair[0]}={HttpUtility.UrlEncode(pair[1])}");
        var address = $"{Server.Address}vq_mg_rpg_new/index.php/Home/ServerData/{page}?{string.Join('&', values)}";
        var answer = await Web.Get(address, contentType: "no/type;at:all");
        Assert.Null(answer.Error);
        return JsonElement.Parse(answer.Body);
    }

    public Task<JsonElement> WebLogin(string name, string password) =>
        Get("login", "sid", "CQ#" + name, "pwd", Secret(password), "plat", "1111", "v", "1.0.0", "inter", "en");

    /// <summary>Goes all the way into the game server that the login names.</summary>
    public async Task<proto_user_info> Enter(string name, string password)
    {
        var login = await WebLogin(name, password);
        var host = login.GetProperty("service_list").EnumerateArray()
            .First(server => server.GetProperty("service_id").GetInt32() == login.GetProperty("service_id").GetInt32());
        OpenId = login.GetProperty("open_id").GetString()!;
        Assert.True(await Net.Connect(host.GetProperty("ip").GetString()!, host.GetProperty("service_port").GetInt32()));
        var answer = await Ask<recv_login>(send_login.Id, new send_login
        {
            open_id = OpenId, pwd = password, server_id = host.GetProperty("service_id").GetInt32(), language = "en",
        });
        Assert.Equal(0, answer.result);
        return All<recv_user_info>().Last().user_info!;
    }

    public async Task<proto_user_info> EnterAsNewcomer(string name = "commander", string password = "correct horse")
    {
        await Get("register_account", "plat", "1111", "sid", name, "pwd", Secret(password), "is_user", "0");
        return await Enter(name, password);
    }

    public Task<T> Ask<T>(ushort id, IRecord? request = null)
        where T : class, IMessage
    {
        if (request is null)
        {
            Net.send(id);
        }
        else
        {
            Net.sendAs(id, request);
        }

        return Next<T>();
    }

    /// <summary>Runs fixed steps until a message of this kind comes.</summary>
    public async Task<T> Next<T>()
        where T : class, IMessage
    {
        await Until(T.Id);
        return All<T>().Last();
    }

    public async Task Until(ushort id)
    {
        for (var since = Stopwatch.StartNew(); since.Elapsed < Patience;)
        {
            var count = Received.Count;
            Net.HandleNext();
            if (Received.Count == count)
            {
                await Task.Delay(1);
            }
            else if (Received[^1].HeadData == id)
            {
                return;
            }
        }

        Assert.Fail($"Message {id} has not come. The log: {string.Join('\n', log)}");
    }

    public IEnumerable<T> All<T>()
        where T : class, IMessage =>
        Received.Where(e => e.HeadData == T.Id).Select(e => (T)Net.recv(e.HeadData, e._data)!);

    public void requestData(ServerData e) => Received.Add(e);

    private void NoteFault(string message)
    {
        log.Enqueue(message);
        Faults.Enqueue(message);
    }

    private void Note(LogLevel level, string message) => log.Enqueue(message);
}
