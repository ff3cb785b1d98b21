using Voidrim.Client;

namespace Voidrim.Driver;

/// <summary>Where a round of the monkey can begin: in a raid, in exile, without a league.</summary>
/// <param name="NewGame">Makes a game in a language.</param>
/// <param name="Arrange">Leads from its login to the situation.</param>
public sealed record Situation(string Name, Func<string, GameDriver> NewGame, Action<GameDriver> Arrange)
{
    /// <summary>Leads to the situation, and tells for each of some windows the last click of the way that found it closed.</summary>
    internal Dictionary<string, int> Walk(GameDriver driver, IReadOnlyCollection<string> windows)
    {
        var (lastWithout, clicks) = (new Dictionary<string, int>(), 0);
        Watch(driver, () =>
        {
            clicks++;
            foreach (var window in windows.Where(window => !IncClass.isShown(window)))
            {
                lastWithout[window] = clicks;
            }
        });
        return lastWithout;
    }

    /// <summary>The same world, with the way to the situation broken off before one of its clicks.</summary>
    internal Situation Before(int click) => new($"{Name} before click {click}", NewGame, driver =>
    {
        var clicks = 0;
        try
        {
            Watch(driver, () =>
            {
                if (++clicks == click)
                {
                    throw new OperationCanceledException();
                }
            });
        }
        catch (OperationCanceledException) when (clicks == click)
        {
            // From here on the monkey is on its own.
        }
    });

    private void Watch(GameDriver driver, Action beforeClick)
    {
        driver.Pressing += beforeClick;
        try
        {
            Arrange(driver);
        }
        finally
        {
            driver.Pressing -= beforeClick;
        }
    }
}
