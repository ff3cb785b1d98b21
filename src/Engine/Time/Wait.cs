namespace Voidrim.Engine;

/// <summary>What a routine waits for before it goes on: <c>yield return Wait.Seconds(1);</c></summary>
public readonly struct Wait
{
    private readonly Kind kind;
    private readonly double seconds;
    private readonly object? subject;

    private Wait(Kind kind, double seconds = 0, object? subject = null)
    {
        this.kind = kind;
        this.seconds = seconds;
        this.subject = subject;
    }

    private enum Kind
    {
        Frame,
        Step,
        Time,
        Task,
        Condition,
    }

    /// <summary>The next frame.</summary>
    public static Wait Frame => default;

    /// <summary>The next fixed step.</summary>
    public static Wait Step => new(Kind.Step);

    internal bool IsForStep => kind is Kind.Step;

    internal bool IsForOpenTask => subject is Task { IsCompleted: false };

    public static Wait Seconds(double seconds) => new(Kind.Time, seconds);

    /// <summary>The end of background work; a failed task ends the wait too, the routine asks it for its error.</summary>
    public static Wait For(Task task) => new(Kind.Task, subject: task);

    public static Wait Until(Func<bool> condition) => new(Kind.Condition, subject: condition);

    internal bool IsOver(double since, double now) => kind switch
    {
        Kind.Time => now - since >= seconds - 1e-9,
        Kind.Task => ((Task)subject!).IsCompleted,
        Kind.Condition => ((Func<bool>)subject!)(),
        _ => true,
    };
}
