/*
 * Lets a seeded Monkey click sixty times in each of seven windows and expects no failure. Prepare
 * brings the game to the star map and opens the window under test; Play does the clicking, and its
 * findings are then read from Visits and Failures.
 */
using Voidrim.Driver;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Clicks alone seldom lead to these windows.</summary>
public sealed class CampMonkeyTests
{
    private const int LowHarbour = 3;

    [Theory]
    [InlineData(WinName.BaseBattleWin)]
    [InlineData(WinName.LeagueBaseWin)]
    [InlineData(WinName.WormholeBattleWin)]
    [InlineData(WinName.WantedWin)]
    [InlineData(WinName.EventWin, MapItemSort.Event)]
    [InlineData(WinName.FortressEventWin, MapItemSort.FortressEvent)]
    [InlineData(WinName.FortressInfoWin, MapItemSort.Fortress)]
    public void Random_play_finds_no_fault(string window, short target = 0)
    {
        var monkey = new Monkey(seed: 1, window)
        {
            Prepare = driver =>
            {
                driver.SettleIn(LowHarbour);
                Main.Instance.openScene(WinName.Map);
                driver.Run(6);
                Windows.Close(WinName.TalkWin);
                // Chosen before the window opens, so that it is there to be read. A target of 0
                // looks for sort 0.
                Common.nowMapVo = Common.mapDataVo!.map_list.Find(thing => thing.sort_id == target);
                driver.OpenWindow(window);
            },
        };
        monkey.Play(clicks: 60);
        // A window that was never visited would have no failures either.
        Assert.NotEqual(Visit.Never, monkey.Visits.ByWindow[window]);
        Assert.True(monkey.Failures.Count == 0, string.Join(Environment.NewLine, monkey.Failures));
    }
}
