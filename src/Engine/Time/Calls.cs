namespace Voidrim.Engine;

/// <summary>
/// Delayed and repeating calls, addressed by owner and method. They go on while their object is hidden and end with it.
/// </summary>
internal sealed class Calls(Clock clock)
{
    private readonly List<Call> calls = [];

    /// <param name="every">0 for a single call.</param>
    public void Start(Component owner, Action what, double first, double every = 0) =>
        calls.Add(new Call(owner, what, clock.Now + first, every));

    public bool IsPending(Component owner, Action what)
    {
        foreach (var call in calls)
        {
            if (!call.IsOver && call.Owner == owner && call.What == what)
            {
                return true;
            }
        }

        return false;
    }

    /// <param name="what">Null for all calls of the owner.</param>
    public void Cancel(Component owner, Action? what = null)
    {
        foreach (var call in calls)
        {
            if (call.Owner == owner && (what is null || call.What == what))
            {
                call.IsOver = true;
            }
        }
    }

    public void Run()
    {
        for (int i = 0, count = calls.Count; i < count; i++)
        {
            var call = calls[i];

            // Short periods are due several times in one frame.
            while (!call.IsOver && call.Due <= clock.Now + 1e-9)
            {
                call.IsOver = call.Every <= 0;
                call.Due += call.Every;
                Run(call);
            }
        }

        calls.RemoveAll(static call => call.IsOver);
    }

    private static void Run(Call call)
    {
        try
        {
            call.What();
        }
        catch (Exception error)
        {
            Log.Error($"A delayed call of {call.Owner}", error);
        }
    }

    private sealed class Call(Component owner, Action what, double due, double every)
    {
        public Component Owner => owner;

        public Action What => what;

        public double Every => every;

        public double Due { get; set; } = due;

        public bool IsOver { get; set; }
    }
}
