using System.Net.Sockets;
using System.Text.Json;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.Protocol;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>
/// Another player on the driver's server, with an account and a socket of their own. A process has room for only one set of windows.
/// </summary>
internal sealed class SecondClient : IDisposable
{
    private const string Password = "battery-staple";

    private readonly TcpClient socket = new() { ReceiveTimeout = 120_000 };
    private readonly Frames frames = new();
    private readonly List<IRecord> received = [];
    private readonly GameDriver driver;

    public SecondClient(GameDriver driver)
    {
        this.driver = driver;
        Page($"ServerData/register_account?plat=1111&sid=neighbour&pwd={Password}&is_user=0");
        var login = JsonElement.Parse(Page($"Login/login?sid=CQ%23neighbour&pwd={Password}&plat=1111&v={Common.Ver}&inter=en"));
        socket.Connect(Common.serverIp, driver.Server.GamePort);
        Send(new send_login
        {
            open_id = login.GetProperty("open_id").GetString()!, pwd = Password, server_id = Common.serverId, language = "en",
        });
        Info = Take<recv_user_info>().Single().user_info!;
    }

    public proto_user_info Info { get; }

    public static string Page(string page) =>
        Web.Get($"{Common.URLHead}{Common.serverPath}/index.php/Home/{page}").GetAwaiter().GetResult().Body;

    /// <summary>Returns when the server has handled it, and the driver's game has got what follows from it.</summary>
    public void Send<T>(T request)
        where T : IMessage
    {
        socket.GetStream().Write(Frames.Write(T.Id, request));
        CatchUp();
        driver.Run(0.3);
    }

    /// <summary>The messages of a kind that have come since it was last asked for.</summary>
    public List<T> Take<T>()
        where T : IRecord
    {
        CatchUp();
        var taken = received.OfType<T>().ToList();
        received.RemoveAll(message => message is T);
        return taken;
    }

    /// <summary>Closes the game. Returns when the server has noticed.</summary>
    public void Leave()
    {
        socket.Dispose();
        var isGone = false;
        driver.WaitUntil(() =>
        {
            driver.Server.Do(world => isGone = !world.Find(Info.user_id)!.IsOnline);
            return isGone;
        }, "the second player to leave");
    }

    public void Dispose() => socket.Dispose();

    /// <summary>The answer to a heartbeat comes after all that was sent before.</summary>
    private void CatchUp()
    {
        socket.GetStream().Write(Frames.Write(send_heart_beat.Id));
        while (true)
        {
            if (!frames.TryRead(out var frame))
            {
                var count = socket.GetStream().Read(frames.Free.Span);
                Assert.NotEqual(0, count);
                frames.Received(count);
            }
            else if (frame.Id == recv_heart_beat.Id)
            {
                return;
            }
            else
            {
                received.Add(Net.recv(frame.Id, frame.Body)!);
            }
        }
    }
}
