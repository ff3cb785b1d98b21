using Voidrim.Client;

namespace Voidrim.Driver;

/// <summary>How the monkey came to a window; each says more than the one before.</summary>
public enum Visit
{
    Never,

    /// <summary>The window was open when a round began.</summary>
    PutThere,

    /// <summary>It opened during a round that began where a scene would have had one more click to make.</summary>
    FromDoorstep,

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
    private List<string> shown = [];
    private Visit way;

    public IReadOnlyDictionary<string, Visit> ByWindow => best;

    public void Note(string window, Visit visit) => best[window] = visit > best[window] ? visit : best[window];

    /// <summary>How often a window has come onto the screen.</summary>
    internal int Openings { get; private set; }

    /// <param name="isArranged">What is open now is not what the game itself opens at its start.</param>
    /// <returns>The windows that the monkey has been put in.</returns>
    internal HashSet<string> Begin(Visit wayOfRound, bool isArranged)
    {
        way = wayOfRound;
        openSinceStart = [.. windows.Where(window => isArranged && Windows.IsOpen(window))];
        Look();
        return [.. openSinceStart.Where(IncClass.isShown)];
    }

    internal void Look()
    {
        openSinceStart.RemoveWhere(window => !Windows.IsOpen(window));
        var before = shown;
        shown = [.. windows.Where(IncClass.isShown)];
        Openings += shown.Except(before).Count();
        foreach (var window in shown)
        {
            Note(window, openSinceStart.Contains(window) ? Visit.PutThere : way);
        }
    }
}
