namespace Voidrim.LocalServer;

/// <summary>
/// A state that lasts one day: after midnight, <c>Get</c> returns a new one. Ask for it each time, and keep no reference.
/// </summary>
public abstract class DailyState
{
    /// <summary>The <see cref="WorldClock.Today"/> that it belongs to.</summary>
    public int Day { get; set; }
}
