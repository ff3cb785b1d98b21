/*
 * Plays all scenes, each in a new game, and asks two things of each window: that some scene ends
 * with it shown, and that some scene walks to it without a shortcut. The second rests on
 * DoorWatch, so another test checks that a click counts as a way in only if nothing was done past
 * the player's controls before it.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Shots;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class TourTests
{
    private const string Bag = "Main/SysWin/AnchorBottomRight/functionBox/functionList/bagBt";

    /// <summary>
    /// What is done just before the click on the bag. All but "nothing" act from code, and so must
    /// spoil the click.
    /// </summary>
    private static readonly Dictionary<string, Action<GameDriver>> Deeds = new()
    {
        ["nothing"] = _ => { },
        ["a window"] = driver =>
        {
            driver.OpenWindow<GmWin>();
            driver.Press(Key.Escape);
        },
        ["a request"] = _ => Net.send(send_get_bag_list.Id),
        ["a hand-over"] = _ => Common.autoOpenCoreId = 9,
        ["the record"] = _ => Common.userVo.money++,
    };

    [Fact]
    public void Every_scene_plays_and_every_window_is_reached_by_one_as_a_player_would()
    {
        // The value is the reason to report, and a window leaves the table for good once a scene
        // has walked to it.
        var (unreached, failures) = (GameDriver.AllWindows.ToDictionary(window => window, _ => "no scene shows it"), new List<string>());
        var unseen = GameDriver.AllWindows.ToHashSet();
        foreach (var scene in Scenes.Named(Scenes.Everything))
        {
            try
            {
                using var driver = Scenes.NewGame();
                using var faults = new FaultWatch(driver);
                using var doors = new DoorWatch(driver);
                Scenes.Play(scene, driver, doors: doors);
                faults.Check();
                failures.AddRange(Scenes.Flaws().Select(flaw => $"{scene}: {flaw}"));
                unseen.RemoveWhere(IncClass.isShown);
                doors.Reached.ToList().ForEach(window => unreached.Remove(window));
                // Runs after the reached ones are removed, so only windows still without a way in
                // get a reason. The last scene to show one wins: without a shortcut it reads
                // "City-View begins there".
                unreached.Keys.Where(IncClass.isShown).ToList()
                    .ForEach(window => unreached[window] = $"{scene} {doors.Shortcut ?? "begins there"}");
            }
            catch (DriverException error)
            {
                // Ends this scene only; windows that no other scene shows are then reported below
                // as well.
                failures.Add($"{scene}: {error.Message}");
            }
        }

        failures.AddRange(unseen.Select(window => $"No scene ends with {window}"));
        failures.AddRange(unreached.Select(window => $"No scene walks to {window.Key}: {window.Value}"));
        Assert.True(failures.Count == 0, string.Join(Environment.NewLine, failures));
    }

    [Theory]
    [InlineData("nothing", WinName.BagWin)]
    [InlineData("a window", "")]
    [InlineData("a request", "")]
    [InlineData("a hand-over", "")]
    [InlineData("the record", "")]
    public void A_click_reaches_its_window_unless_a_shortcut_came_before(string deed, string reached)
    {
        using var driver = Scenes.NewGame();
        using var doors = new DoorWatch(driver);
        Scenes.Play("City-View", driver, doors: doors);
        Deeds[deed](driver);
        driver.Run(1);
        driver.Click(Bag);
        // The bag must open in each case, so an empty list of reached windows can't come from a
        // click that missed.
        driver.WaitFor("Main/BagWin");
        Assert.Equal(reached, string.Join(", ", doors.Reached));
    }
}
