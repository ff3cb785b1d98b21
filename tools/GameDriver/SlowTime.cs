namespace Voidrim.Driver;

/// <summary>Timers that take their time: on a machine with much else to do, a world of its own can take a minute to begin.</summary>
internal sealed class SlowTime : TimeProvider
{
    private const int Slowness = 20;

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
        base.CreateTimer(callback, state, dueTime == Timeout.InfiniteTimeSpan ? dueTime : dueTime * Slowness, period);
}
