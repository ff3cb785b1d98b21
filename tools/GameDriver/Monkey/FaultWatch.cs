using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using Voidrim.Client;
using Voidrim.Engine;

namespace Voidrim.Driver;

/// <summary>Looks for the faults that are no errors to the driver: missing pictures and texts, raw texts, and requests in a loop.</summary>
public sealed partial class FaultWatch : IDisposable
{
    /// <summary>The same request in so many frames within <see cref="LoopSeconds"/> is more than any clicks explain.</summary>
    private const int LoopFrames = 20;

    private const double LoopSeconds = 2, MostSecondsOfBacklog = 600;

    private readonly GameDriver driver;
    private readonly ConcurrentQueue<string> faults = new();
    private readonly Dictionary<ushort, List<double>> sentAt = [];

    public FaultWatch(GameDriver driver)
    {
        this.driver = driver;
        Log.Written += Read;
        Net.Sent += Count;
    }

    public void Check()
    {
        if (faults.TryDequeue(out var fault))
        {
            throw new DriverException(fault);
        }

        if (driver.Texts().FirstOrDefault(RawText().IsMatch) is { } text)
        {
            var label = Target.Shown<Label>(driver.Stage.Root).Find(label => label.Text == text);
            throw new DriverException($"A raw text is on the screen: \"{text}\" {label?.Node}");
        }
    }

    /// <summary>
    /// After skipped time its pushes come all at once. That the game answers each with a request is no loop, as long as it ends.
    /// </summary>
    public void AwaitBacklog()
    {
        driver.WaitUntil(() =>
        {
            sentAt.Clear();
            driver.WaitForServer();
            return !Net.HasWaiting;
        }, "the last of the messages", MostSecondsOfBacklog);
    }

    public void Dispose()
    {
        Log.Written -= Read;
        Net.Sent -= Count;
    }

    /// <summary>A place that nobody has filled, a text's key, a class's name, or a number that is none.</summary>
    [GeneratedRegex(@"\{\d+(:[^}]*)?\}|\b[a-z]+(_[a-z]+){2,}_\d+\b|\b(Voidrim|System)\.[A-Z]\w+\.|\bNaN\b")]
    private static partial Regex RawText();

    [GeneratedRegex("^No (picture|film) is called|^There is no text|has no (translation|picture)$")]
    private static partial Regex Missing();

    private void Read(LogLevel level, string message)
    {
        if (level is LogLevel.Warning && Missing().IsMatch(message))
        {
            faults.Enqueue(message);
        }
    }

    private void Count(ushort request, Protocol.IRecord? body)
    {
        var now = driver.Stage.Clock.Now;
        var times = sentAt[request] = sentAt.GetValueOrDefault(request) ?? [];
        times.RemoveAll(time => time == now || time < now - LoopSeconds);

        // A held button or a drag may well send in every frame.
        if (driver.Stage.Input.Pointers.Count == 0)
        {
            times.Add(now);
        }

        if (times.Count >= LoopFrames)
        {
            faults.Enqueue($"Request {request} is repeated without pause");
        }
    }
}
