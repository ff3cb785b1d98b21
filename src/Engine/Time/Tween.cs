namespace Voidrim.Engine;

/// <summary>What a tween changes. A new one for the same thing takes the place of the one that is running.</summary>
public enum Change
{
    Position,
    Scale,
    Turn,
    Alpha,
    Fill,
    Number,
    Press,
}

/// <summary>A value that runs to its end over some time.</summary>
public sealed class Tween
{
    private readonly Action<float> apply;
    private readonly double seconds;
    private readonly Func<float, float> ease;
    private double start;
    private double delay;
    private bool turnsBack;
    private Action? then;

    internal Tween(Node owner, Change change, double seconds, Func<float, float> ease, double start, Action<float> apply)
    {
        Owner = owner;
        Change = change;
        this.seconds = seconds;
        this.ease = ease;
        this.start = start;
        this.apply = apply;
    }

    public bool IsRunning { get; private set; } = true;

    internal Node Owner { get; }

    internal Change Change { get; }

    /// <summary>Goes back and forth until it is stopped.</summary>
    public Tween PingPong()
    {
        turnsBack = true;
        return this;
    }

    public Tween After(double wait)
    {
        delay = wait;
        return this;
    }

    /// <summary>What happens when it has arrived; a stopped tween never does.</summary>
    public Tween Then(Action what)
    {
        if (IsRunning)
        {
            then += what;
        }
        else
        {
            what();
        }

        return this;
    }

    public void Stop() => IsRunning = false;

    internal void Run(double now)
    {
        if (!Owner.Alive)
        {
            Stop();
            return;
        }

        var passed = now - start - delay;
        if (passed < 0)
        {
            return;
        }

        var turns = seconds > 0 ? passed / seconds : 1;
        if (turns >= 1 && !turnsBack)
        {
            Arrive();
            return;
        }

        var part = (float)(turns - Math.Floor(turns));
        apply(ease(turnsBack && (long)Math.Floor(turns) % 2 == 1 ? 1 - part : part));
    }

    /// <summary>Sets the end value now.</summary>
    internal void Arrive()
    {
        IsRunning = false;
        apply(1);
        then?.Invoke();
    }
}

/// <summary>All running tweens of a stage.</summary>
internal sealed class Tweens(Clock clock)
{
    private readonly List<Tween> running = [];

    /// <summary>A duration of 0 sets the end value at once.</summary>
    public Tween Start(Node owner, Change change, double seconds, Func<float, float>? ease, Action<float> apply)
    {
        Stop(owner, change);
        var tween = new Tween(owner, change, seconds, ease ?? Ease.Linear, clock.Now, apply);
        if (seconds <= 0)
        {
            tween.Arrive();
        }
        else
        {
            running.Add(tween);
        }

        return tween;
    }

    public void Stop(Node owner, Change? change = null)
    {
        foreach (var tween in running)
        {
            if (tween.Owner == owner && (change is null || tween.Change == change))
            {
                tween.Stop();
            }
        }
    }

    public void Run()
    {
        for (int i = 0, count = running.Count; i < count; i++)
        {
            if (running[i].IsRunning)
            {
                try
                {
                    running[i].Run(clock.Now);
                }
                catch (Exception error)
                {
                    running[i].Stop();
                    Log.Error($"A tween of {running[i].Owner}", error);
                }
            }
        }

        running.RemoveAll(static tween => !tween.IsRunning);
    }
}
