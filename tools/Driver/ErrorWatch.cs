using System.Collections.Concurrent;
using Voidrim.Engine;

namespace Voidrim.Driver;

/// <summary>
/// Collects the errors that one driver's game logs, also those of work that it started in the background. Other games of the same
/// process, such as tests that run beside it, have their own.
/// </summary>
internal sealed class ErrorWatch : IDisposable
{
    private static readonly AsyncLocal<ErrorWatch?> Current = new();
    private readonly ConcurrentQueue<string> errors = new();

    public ErrorWatch()
    {
        Log.Written += Take;
        Current.Value = this;
    }

    /// <summary>Counts what is logged from here on, and by what is started from here, as this game's.</summary>
    public void Begin() => Current.Value = this;

    public IReadOnlyList<string> TakeAll()
    {
        var taken = errors.ToArray();
        errors.Clear();
        return taken;
    }

    public void Dispose() => Log.Written -= Take;

    private void Take(LogLevel level, string message)
    {
        if (level is LogLevel.Error && Current.Value == this)
        {
            errors.Enqueue(message);
        }
    }
}
