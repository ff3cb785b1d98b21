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

/// <summary>Slips messages between those of the local server, and watches for an error, a hang, and floods of requests or log lines.</summary>
internal sealed class OtherServer : IDisposable
{
    private const int MostRequests = 20, MostLines = 40, MostTriesToClose = 12;
    private const double Seconds = 1.5;

    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    /// <summary>Zeros read as a record with nothing in it, whatever its class.</summary>
    private static readonly byte[] EmptyBody = [1, .. new byte[4096]];

    private readonly GameDriver driver;
    private readonly int seed;
    private readonly List<ushort> requests = [];
    private int lines;

    public OtherServer(GameDriver driver, int seed)
    {
        (this.driver, this.seed) = (driver, seed);
        Net.Sent += NoteRequest;
        Log.Written += CountLine;

        // A push can make the client send any id.
        driver.ExpectedFault = "Nobody answers request";
    }

    public static IReadOnlyList<ushort> Messages { get; } =
        [.. Enumerable.Range(0, ushort.MaxValue).Select(id => (ushort)id).Where(id => Net.recv(id, EmptyBody) is not null)];

    public void Send(ushort id, Content content)
    {
        // A frame that never ends can't fail a test in the usual way.
        using var watchdog = new Timer(_ => Environment.FailFast($"The game hangs after {id}, {content}"), null, Patience, Patience);
        Net.SocketControlCenter(new() { HeadData = id, _data = BodyOf(id, content), _socket = Net.socketVo });
        requests.Clear();
        lines = 0;
        driver.Run(Seconds);
        if (lines > MostLines)
        {
            throw new DriverException($"It has written {lines} lines into the log");
        }

        if (requests.CountBy(request => request).FirstOrDefault(request => request.Value > MostRequests) is { Value: > 0 } flood)
        {
            throw new DriverException($"It has sent {flood.Key} {flood.Value} times");
        }
    }

    /// <summary>Views such as the city and the login have no way to close them in the first place.</summary>
    public void CheckThatItCloses(string window)
    {
        for (var tries = 0; window != WinName.LoginWin && Windows.Find<BaseUI>(window) is { IsShown: true } open && HasCloseButton(open.Node); tries++)
        {
            if (tries == MostTriesToClose)
            {
                throw new DriverException("Escape does not close it");
            }

            driver.Press(tries % 2 == 0 ? Key.Escape : Key.Return);
            driver.Run(Seconds);
        }
    }

    public void Dispose()
    {
        Net.Sent -= NoteRequest;
        Log.Written -= CountLine;
    }

    private static bool HasCloseButton(Node node) => node.Name == "closeBt" || node.Children.Any(HasCloseButton);

    private byte[] BodyOf(ushort id, Content content)
    {
        var type = Net.recv(id, EmptyBody)!.GetType();
        var record = content switch
        {
            Content.NoBody => null,
            Content.Empty => (IRecord)Activator.CreateInstance(type)!,
            _ => new RandomRecords(seed + id, longest: 4) { HasWholeLists = true, HasSmallNumbers = content != Content.AnyNumbers }.Make(type),
        };
        if (record is IResult && type.GetProperty(nameof(IResult.result)) is { } result)
        {
            result.SetValue(record, Convert.ChangeType(content == Content.Refusal ? 1 : 0, result.PropertyType));
        }

        return record is null ? [] : RandomRecords.Encode(record);
    }

    private void NoteRequest(ushort id, IRecord? body) => requests.Add(id);

    private void CountLine(LogLevel level, string line) => Interlocked.Increment(ref lines);
}
