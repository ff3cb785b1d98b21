namespace Voidrim.Engine;

/// <summary>A piece of work that goes on over several frames, written as an iterator.</summary>
public sealed class Routine
{
    private readonly IEnumerator<Wait> steps;
    private double since;
    private Wait wait;

    internal Routine(Component owner, IEnumerator<Wait> steps)
    {
        Owner = owner;
        this.steps = steps;
    }

    public bool IsRunning { get; private set; } = true;

    internal Component Owner { get; }

    internal bool AwaitsTask => IsRunning && wait.IsForOpenTask;

    public void Stop()
    {
        if (IsRunning)
        {
            IsRunning = false;
            steps.Dispose();
        }
    }

    internal void Resume(double now, bool isStep)
    {
        if (IsRunning && wait.IsForStep == isStep)
        {
            GoOn(now);
        }
    }

    /// <summary>Takes the next step if the wait is over. What a routine waits for can fail as well as what it does.</summary>
    internal void GoOn(double now)
    {
        try
        {
            if (!wait.IsOver(since, now))
            {
                return;
            }

            if (!steps.MoveNext())
            {
                IsRunning = false;
                return;
            }

            wait = steps.Current;
            since = now;
        }
        catch (Exception error)
        {
            Log.Error($"A routine of {Owner}", error);
            Stop();
        }
    }
}

/// <summary>All running routines of a stage.</summary>
internal sealed class Routines(Clock clock)
{
    private readonly List<Routine> running = [];

    public bool AwaitTasks => running.Exists(static routine => routine.AwaitsTask);

    /// <summary>The first part runs at once, inside the call.</summary>
    public Routine Start(Component owner, IEnumerator<Wait> steps)
    {
        var routine = new Routine(owner, steps);
        routine.GoOn(clock.Now);
        if (routine.IsRunning)
        {
            running.Add(routine);
        }

        return routine;
    }

    public void StopAll(Component owner)
    {
        foreach (var routine in running)
        {
            if (routine.Owner == owner)
            {
                routine.Stop();
            }
        }
    }

    public void Resume(bool isStep)
    {
        // Routines that start meanwhile have had their first part and wait for the next frame.
        for (int i = 0, count = running.Count; i < count; i++)
        {
            running[i].Resume(clock.Now, isStep);
        }

        running.RemoveAll(static routine => !routine.IsRunning);
    }
}
