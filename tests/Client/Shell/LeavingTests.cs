/*
 * Moves the player between login, city, map and battle while windows are open, and checks which of
 * them close, return or are forgotten. The driver plays in the playground, and the tests compare
 * the open windows and the static state in Common before and after the move.
 */
using Voidrim.Driver;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>What becomes of open windows when the player is taken elsewhere.</summary>
public sealed class LeavingTests : IDisposable
{
    private readonly GameDriver driver = GameDriver.InPlayground();

    public void Dispose() => driver.Dispose();

    [Theory]
    [InlineData(WinName.ActiveCenterWin)]
    [InlineData(WinName.BattlePassWin)]
    [InlineData(WinName.CivilizationWin)]
    [InlineData(WinName.ShareWin)]
    [InlineData(WinName.WantedWin)]
    [InlineData(WinName.StrongerWin)]
    [InlineData(WinName.TradingWin)]
    [InlineData(WinName.WarWin)]
    public void A_battle_that_comes_unasked_closes_the_window_and_stays_the_same_battle(string window)
    {
        const long Battle = 77;
        driver.OpenWindow(window);

        GameDriver.Main.EnterBattle(Battle, BattleType.Arena, isIndex: true);

        Assert.False(Windows.IsOpen(window));
        // Closing the window must not overwrite what EnterBattle has just set, so number, type and
        // flag are compared with the values passed in.
        Assert.Equal((Battle, BattleType.Arena, true), (Common.battleId, Common.battleType, Common.isIndex));
    }

    [Theory]
    [InlineData(WinName.ArenaWin)]
    [InlineData(WinName.StoryWin)]
    [InlineData(WinName.MarchWin)]
    [InlineData(WinName.ChallengeWin)]
    public void Who_follows_a_call_to_his_own_battle_comes_back_to_the_window_that_he_left(string window)
    {
        driver.OpenCity();
        driver.OpenWindow(window);
        GameDriver.Main.JoinOwnBattle(77, isIndex: false);
        driver.WaitUntil(() => !Windows.IsOpen(window), "the battle");
        // The battle has to end by itself before the window returns, hence the longer limit of 30.
        driver.WaitUntil(() => Windows.IsOpen(window), "the way back", 30);
    }

    /// <summary>
    /// Sets out for the arena and goes back to the login before arriving. The goal must be dropped
    /// on the way, or the next player would find the arena window open in his city.
    /// </summary>
    [Fact]
    public void Who_logs_in_again_is_not_led_to_what_somebody_had_set_out_for()
    {
        driver.OpenCity();
        WarWin.Open(new(BattleType.Arena));
        IncClass.returnLoginWin(false);
        driver.Run(1);

        driver.Enter("another");
        driver.OpenCity();
        driver.Run(1);

        Assert.False(Windows.IsOpen(WinName.ArenaWin));
    }

    [Fact]
    public void Who_is_led_from_the_map_to_the_city_finds_it_uncovered()
    {
        driver.OpenCity();
        SysWin.Instance!.goMap(null);
        driver.WaitUntil(() => IncClass.isShown(WinName.Map) && !driver.IsLoading, "the map");
        driver.OpenWindow<WantedWin>();

        IncClass.openBuildLvBox(BuildId.Dock);
        driver.Run(2);

        Assert.False(Windows.IsOpen(WinName.WantedWin));
        // Being in the city is not enough: the actions around the building must be on offer as
        // well.
        Assert.True(CityWin.Instance is { IsShown: true, IsOffering: true });
    }
}
