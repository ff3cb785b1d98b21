namespace Voidrim.LocalServer;

/// <summary>The time of the world, and the work that waits for it.</summary>
public sealed class WorldClock
{
    /// <summary>Clients show the server's time so far ahead of UTC, and days begin at the midnight that they show.</summary>
    public const int ShownAhead = 8 * Calendar.Hour;

    /// <summary>Between two looks at the system's clock, only one that was set or a computer that has slept passes more seconds.</summary>
    private const double LongestStep = 60;

    /// <summary>If more than this seems to have passed while the clock was behind, it has rather been put right.</summary>
    private const double LongestAbsence = 30 * Calendar.Day;

    /// <summary>A clock that shows more is wrong: messages could not carry the times of what is planned.</summary>
    private const double Latest = int.MaxValue - (400.0 * Calendar.Day);

    private readonly PriorityQueue<Action, (double, long)> planned = new();
    private readonly Action<Action> run;
    private readonly Func<double>? systemClock;
    private long count;
    private double wokeAt;
    private double seen;

    /// <summary>Seconds by which the world's time differs from the system's clock, since that was set back.</summary>
    private double ahead;

    /// <summary>The same before each time that the clock was set back, since it was last right.</summary>
    private readonly List<double> leads = [];

    /// <param name="start">Null for real time.</param>
    /// <param name="systemClock">Seconds since 1970.</param>
    /// <param name="run">Does planned work.</param>
    internal WorldClock(int? start, Func<double> systemClock, Action<Action> run)
    {
        this.run = run;
        if (start is { } set)
        {
            Time = set;
        }
        else
        {
            this.systemClock = systemClock;
            seen = systemClock();
            ahead = LeadOver(seen);
            Time = seen + ahead;
        }
    }

    /// <summary>Seconds since 1970 with their fractions.</summary>
    public double Time { get; private set; }

    /// <summary>Server time as messages carry it.</summary>
    public int Now => (int)Time;

    /// <summary>Whether a count has run out also for clients, whose clock may be a second ahead: what they call free is free.</summary>
    public bool HasCome(int time) => Now + 1 >= time;

    /// <summary>The number of the day, counted from 1970.</summary>
    public int Today => DayOf(Now);

    /// <summary>The midnight at which today began.</summary>
    public int TodayBegan => BeginningOf(Today);

    /// <summary>The midnight at which daily states reset.</summary>
    public int TodayEnds => TodayBegan + Calendar.Day;

    /// <summary>Real seconds that the clock is behind.</summary>
    internal double Lag => (RealTime() ?? Time) - Time;

    internal SavedTime Saved => new(Time, ahead, [.. leads]);

    /// <summary>The number of the day in which a time lies.</summary>
    public static int DayOf(int time) => (time + ShownAhead) / Calendar.Day;

    /// <summary>The midnight at which a day begins.</summary>
    public static int BeginningOf(int day) => (day * Calendar.Day) - ShownAhead;

    /// <summary>The date that clients show for a time.</summary>
    public static DateOnly DateOf(int time) => DateOnly.FromDateTime(ShownTimeOf(time));

    /// <summary>Date and time of day as clients show them.</summary>
    public static DateTime ShownTimeOf(int time) => DateTime.UnixEpoch.AddSeconds((double)time + ShownAhead);

    /// <summary>
    /// A timer that is not saved, for work that repeats from <see cref="Module.Start"/> on. All else takes <see cref="World.Plan"/>.
    /// </summary>
    public void After(double seconds, Action work) => At(Math.Max(Time + seconds, wokeAt), work);

    public void At(double time, Action work) => planned.Enqueue(work, (time, count++));

    /// <summary>Repeats work for as long as the server runs, also after it has thrown.</summary>
    public void Every(double seconds, Action work) => After(seconds, () =>
    {
        Every(seconds, work);
        work();
    });

    /// <summary>
    /// Goes on from where a save left off if the system's clock shows less, because it was set back: otherwise all that is under way
    /// would wait until the old time has come again.
    /// </summary>
    internal void Resume(SavedTime saved)
    {
        if (systemClock is not null && Math.Min(saved.World, Latest) is var left && left > Time)
        {
            Time = left;
            ahead = Math.Max(ahead, saved.Ahead);
            leads.Clear();
            leads.AddRange(saved.Leads ?? []);
            ahead = LeadOver(seen);
            Time = wokeAt = seen + ahead;
        }
    }

    /// <summary>Does what has become due, each at its own time.</summary>
    internal void Advance(double seconds = 0) => RunUntil(Math.Max(RealTime() ?? (Time + seconds), Time));

    /// <summary>Passes time as a closed game does: saved timers fire, but work that repeats does not make up its rounds.</summary>
    internal void Skip(double seconds) => RunUntil(wokeAt = Time + seconds);

    /// <summary>
    /// Goes back to the first timer that fell due while the game was closed, and from there to now. What follows from it happens
    /// too: a fleet that was on its way has fought and is home again.
    /// </summary>
    internal void CatchUp()
    {
        var now = Time;
        Time = planned.TryPeek(out _, out var first) ? Math.Min(now, first.Item1) : now;
        RunUntil(now);
    }

    /// <summary>
    /// The lead over a system's clock that has leapt. If it was set back, time flows on from where it was, and if it was put right again,
    /// too. Any other leap is time that has passed while the game was closed or the computer slept.
    /// </summary>
    private double LeadOver(double now)
    {
        var gap = Time - now;
        if (gap > ahead + LongestStep)
        {
            leads.Add(ahead);
        }

        // It may be put right in as many steps as it was set back. What is missing to a step has passed meanwhile.
        var step = leads.FindIndex(lead => lead > gap - LongestStep);
        var lead = gap <= LongestStep || ahead - gap > LongestAbsence ? 0 : step < 0 ? ahead : leads[step];
        leads.RemoveAll(lead => lead > gap - LongestStep);
        return Math.Min(Math.Max(lead, gap), Math.Max(Time, Latest) - now);
    }

    /// <summary>Null if time is not real.</summary>
    private double? RealTime()
    {
        if (systemClock is null)
        {
            return null;
        }

        var now = systemClock();
        var step = now - seen;
        seen = now;
        if (step is < 0 or > LongestStep)
        {
            ahead = LeadOver(now);
        }

        return now + ahead;
    }

    private void RunUntil(double until)
    {
        while (planned.TryPeek(out var work, out var due) && due.Item1 <= until)
        {
            planned.Dequeue();
            Time = Math.Max(Time, due.Item1);
            run(work);
        }

        Time = until;
    }
}

/// <param name="World">The world's time when it was saved.</param>
/// <param name="Ahead">Seconds by which it was ahead of the system's clock.</param>
/// <param name="Leads">The same before each time that the clock was set back. Older saves have not kept them.</param>
internal readonly record struct SavedTime(double World, double Ahead, List<double>? Leads = null);
