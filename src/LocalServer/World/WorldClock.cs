namespace Voidrim.LocalServer;

/// <summary>The time of the world, and the work that waits for it.</summary>
public sealed class WorldClock
{
    private readonly PriorityQueue<Action, (double, long)> planned = new();
    private readonly Action<Action> run;
    private readonly bool isReal;
    private long count;

    internal WorldClock(int? start, Action<Action> run)
    {
        this.run = run;
        isReal = start is null;
        Time = start ?? RealTime;
    }

    /// <summary>Seconds since 1970 with their fractions.</summary>
    public double Time { get; private set; }

    /// <summary>Server time as messages carry it.</summary>
    public int Now => (int)Time;

    private static double RealTime => (DateTime.UtcNow - DateTime.UnixEpoch).TotalSeconds;

    /// <summary>
    /// Has work done later. It cannot be taken back: let it look first whether it still makes sense. Nor does it outlive the server:
    /// keep the time at which something ends in the world's state, and plan it again in <see cref="Module.Start"/>.
    /// </summary>
    public void After(double seconds, Action work) => At(Time + seconds, work);

    public void At(double time, Action work) => planned.Enqueue(work, (time, count++));

    /// <summary>Does what has become due, each at its own time.</summary>
    internal void Advance(double seconds = 0)
    {
        var until = isReal ? Math.Max(RealTime, Time) : Time + seconds;
        while (planned.TryPeek(out var work, out var due) && due.Item1 <= until)
        {
            planned.Dequeue();
            Time = Math.Max(Time, due.Item1);
            run(work);
        }

        Time = until;
    }
}
