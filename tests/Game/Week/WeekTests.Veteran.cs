using Voidrim.Driver;
using Voidrim.LocalServer;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>A player who has long left the first week behind goes on where the fights are hard.</summary>
public sealed partial class WeekTests
{
    private const int LastCentreOfWeek = 16;

    private bool HasLost => fights.Values.Any(results => results.Contains(false));

    [Fact]
    public void A_veteran_of_an_older_version_finds_fights_to_win_and_to_lose()
    {
        Continue("version-2", GameDriver.Noon + Calendar.Day);
        WaitForFleets();
        GoToCity();
        Assert.True(Centre > LastCentreOfWeek);
        PushOn();
        Record("outlaws", Hunt);
        TryNewFights(triesAgain: false);
        output.WriteLine(DescribeFights());
        AssertCanWin(fights.Keys);

        // Chance may win all that the ladders still hold, but nobody takes the strongest city alone.
        for (var tries = 0; tries < FirstTries && !HasLost; tries++)
        {
            Record("strongest city", () => UnlessInterrupted(() => AttackCity(cities => cities[^1])));
        }

        Assert.True(HasLost);
    }
}
