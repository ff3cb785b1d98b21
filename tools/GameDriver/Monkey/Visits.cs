using Voidrim.Client;

namespace Voidrim.Driver;

/// <summary>How the monkey came to a window; each says more than the one before.</summary>
public enum Visit
{
    Never,

    /// <summary>The window was open when a round began.</summary>
    PutThere,

    /// <summary>It opened during a round that began in a situation.</summary>
    FromSituation,

    /// <summary>It opened during a round in the playground.</summary>
    FromPlayground,
}

/// <summary>Keeps for each window the best way in which the monkey has come to it.</summary>
public sealed class Visits
{
    private readonly Dictionary<string, Visit> best = GameDriver.AllWindows.ToDictionary(window => window, _ => Visit.Never);
    private readonly string[] windows = [.. GameDriver.AllWindows];
    private HashSet<string> openSinceStart = [];
    private Visit way;

    public IReadOnlyDictionary<string, Visit> ByWindow => best;

    public void Note(string window, Visit visit) => best[window] = visit > best[window] ? visit : best[window];

    internal void Begin(Visit wayOfRound)
    {
        (way, openSinceStart) = (wayOfRound, [.. windows.Where(Windows.IsOpen)]);
        Look();
    }

    internal void Look()
    {
        openSinceStart.RemoveWhere(window => !Windows.IsOpen(window));
        foreach (var window in windows.Where(IncClass.isShown))
        {
            Note(window, openSinceStart.Contains(window) ? Visit.PutThere : way);
        }
    }
}
