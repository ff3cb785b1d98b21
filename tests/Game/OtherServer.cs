using System.Globalization;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Protocol.Tests;

namespace Voidrim.Client.Tests;

internal enum Content
{
    NoBody,
    Empty,
    SmallNumbers,
    AnyNumbers,
    Refusal,
}

/// <summary>
/// Slips messages between those of the local server, and watches for an error, a hang, and floods of requests or log lines.
/// </summary>
internal sealed class OtherServer : IDisposable
{
    /// <summary>Long enough for what a message sets off, and for a flood to show.</summary>
    public const double Seconds = 1.5;

    private const int MostRequests = 20, MostLines = 40, MostTriesToClose = 30;

    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    /// <summary>Zeros read as a record with nothing in it, whatever its class.</summary>
    private static readonly byte[] EmptyBody = [1, .. new byte[4096]];

    /// <summary>Nobody closes these: they are what is left when all else is closed, or end only when the server says so.</summary>
    private static readonly string[] Unclosable =
    [
        WinName.LoginWin, WinName.CityWin, WinName.Map, WinName.SysWin, WinName.NewGuideWin, WinName.CreateRoleWin,
    ];

    private readonly GameDriver driver;
    private readonly int seed;
    private readonly List<ushort> requests = [];
    private (ushort Id, byte[] Body)? last;
    private int lines;

    public OtherServer(GameDriver driver, int seed)
    {
        this.driver = driver;
        this.seed = seed;
        Net.Sent += TakeRequest;
        Log.Written += CountLine;

        // A push can make the client send any id.
        driver.ExpectedFault = "Nobody answers request";
        driver.Auditor.Rests = true;
    }

    public static IReadOnlyList<ushort> Messages { get; } =
        [.. Enumerable.Range(0, ushort.MaxValue).Select(id => (ushort)id).Where(id => ClassOf(id) is not null)];

    private static bool IsLocked =>
        GameDriver.Main.Node.Children.Any(window => window.IsShown && window.Get<BaseUI>() is { IsLocked: true });

    private static string Shown =>
        string.Join(", ", GameDriver.Main.Node.Children.Where(window => window.IsShown).Select(window => window.Name));

    public static Type? ClassOf(ushort id) => Net.recv(id, EmptyBody)?.GetType();

    public void Send(ushort id, Content content, double seconds)
    {
        last = (id, BodyOf(id, content));
        Slip();
        Watch(seconds);
    }

    public void Watch(double seconds)
    {
        // A frame that never ends can't fail a test in the usual way.
        var shown = Shown;
        using var watchdog = new Timer(_ => Environment.FailFast($"The game hangs after {last?.Id} in {shown}"), null, Patience, Patience);
        requests.Clear();
        lines = 0;
        driver.Run(seconds);
        last = null;
        if (lines > MostLines)
        {
            throw new DriverException($"It has written {lines} lines into the log");
        }

        if (requests.CountBy(request => request).FirstOrDefault(request => request.Value > MostRequests) is { Value: > 0 } flood)
        {
            throw new DriverException($"It has sent {flood.Key} {flood.Value} times");
        }
    }

    /// <summary>
    /// As a player would try it: Escape, the amber button of what has come up, a click in the middle. Under one that waits for the server,
    /// nothing can be closed. The guide goes on by itself; Escape would only lead out of the game.
    /// </summary>
    public void CheckThatItCloses(string window)
    {
        // A scene may have ended with the button down.
        driver.PointerUp(default);
        for (var tries = 0; !Unclosable.Contains(window) && IncClass.isShown(window) && !IsLocked; tries++)
        {
            if (tries == MostTriesToClose)
            {
                throw new DriverException($"It can't be closed. Open: {Shown}");
            }

            if (tries % 4 == 3 && tries > MostTriesToClose / 2)
            {
                driver.ClickAt(default);
            }
            else if (!NewGuideWin.IsSpeaking)
            {
                driver.Press(tries % 4 == 2 ? Key.Return : Key.Escape);
            }

            Watch(IncClass.isShown(window) ? Seconds : 0);
        }
    }

    public void Dispose()
    {
        Net.Sent -= TakeRequest;
        Log.Written -= CountLine;
    }

    /// <summary>
    /// Random words name no value of the player's record, and so would change nothing and redraw no window. The time of an ascension is
    /// left out: its screen rightly covers all others until it is over.
    /// </summary>
    private static IEnumerable<proto_ref_user_info> ChangesIn(IRecord player) =>
        from key in PlayerValue.All.Keys
        where key != nameof(proto_user_info.estimate_time)
        let value = typeof(proto_user_info).GetProperty(key)!.GetValue(player)
        select new proto_ref_user_info { key = key, value = Convert.ToString(value, CultureInfo.InvariantCulture)! };

    private byte[] BodyOf(ushort id, Content content)
    {
        var type = ClassOf(id)!;
        var random = new RandomRecords(seed + id, longest: 4) { HasWholeLists = true, HasSmallNumbers = content != Content.AnyNumbers };
        var record = content switch
        {
            Content.NoBody => null,
            Content.Empty => (IRecord)Activator.CreateInstance(type)!,
            _ => random.Make(type),
        };
        if (record is IResult && type.GetProperty(nameof(IResult.result)) is { } result)
        {
            result.SetValue(record, Convert.ChangeType(content == Content.Refusal ? 1 : 0, result.PropertyType));
        }

        if (record is recv_ref_user_info { ref_list: [_, ..] changes })
        {
            changes.AddRange(ChangesIn(random.Make(typeof(proto_user_info))));
        }

        return record is null ? [] : RandomRecords.Encode(record);
    }

    private void Slip() => Net.SocketControlCenter(new() { HeadData = last!.Value.Id, _data = last.Value.Body, _socket = Net.socketVo });

    /// <summary>A client that asks again because it doesn't like the answer gets the same one.</summary>
    private void TakeRequest(ushort id, IRecord? body)
    {
        requests.Add(id);
        if (id == last?.Id)
        {
            Slip();
        }
    }

    private void CountLine(LogLevel level, string line) => Interlocked.Increment(ref lines);
}
