/*
 * Lets a Monkey click at random through the game and expects no failures, then plants faults to
 * prove that it would have reported them. The seed decides the clicks, so a failure can be played
 * again with the same number. Prepare sets the scene for a run, either a battle or a screen
 * covered by one faulty button.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class MonkeyTests
{
    [Fact]
    public void Random_play_finds_no_fault()
    {
        var monkey = new Monkey(seed: 1);
        monkey.Play(clicks: 500);
        Assert.True(monkey.Failures.Count == 0, string.Join(Environment.NewLine, monkey.Failures));
    }

    /// <summary>
    /// Two monkeys with the same seed must leave equal traces, entry by entry; otherwise the seed
    /// in a report would not lead back to its failure.
    /// </summary>
    [Fact]
    public void A_seed_repeats_step_by_step()
    {
        static List<string> Play()
        {
            var trace = new List<string>();
            new Monkey(seed: 2) { Trace = trace.Add }.Play(clicks: 300);
            return trace;
        }

        Assert.Equal(Play(), Play());
    }

    /// <summary>Clicks alone seldom lead into a battle.</summary>
    [Fact]
    public void Random_play_in_a_battle_finds_no_fault()
    {
        var monkey = new Monkey(seed: 1, WinName.Battle)
        {
            Prepare = driver =>
            {
                // The battle is opened on the server, so the client has to be given time to show
                // it before the clicks begin.
                driver.Server.Do(world => Skirmish.Open(world.Players.First(), "5015 3025 4015 2035 1015:0", "1000 t61 t64 1511 4515"));
                driver.WaitForBattle();
            },
        };
        monkey.Play(clicks: 100);
        Assert.True(monkey.Failures.Count == 0, string.Join(Environment.NewLine, monkey.Failures));
    }

    /// <summary>
    /// One and the same failure must hold the report, the seed and the path of the button. The row
    /// "trap" has no case of its own in CoverScreen and gets a button without a handler.
    /// </summary>
    [Theory]
    [InlineData("error", "Input for")]
    [InlineData("request", "Nobody answers request 9")]
    [InlineData("picture", "No picture is called")]
    [InlineData("text", "A raw text")]
    [InlineData("loop", "repeated without pause")]
    [InlineData("trap", "No click leads back")]
    public void The_monkey_finds_a_planted_fault(string fault, string report)
    {
        var monkey = new Monkey(seed: 1) { Prepare = _ => CoverScreen(fault) };
        monkey.Play(clicks: 3);
        Assert.Contains(
            monkey.Failures, failure => failure.Contains(report) && failure.Contains("Seed 1") && failure.Contains("Main/cover"));
    }

    [Fact]
    public void The_monkey_finds_a_button_that_does_nothing()
    {
        var monkey = new Monkey(seed: 1) { Prepare = _ => CoverScreen("nothing") };
        // A dead button is reported only after more clicks than the 3 that are enough for the
        // other faults.
        monkey.Play(clicks: 15);
        Assert.Contains(monkey.Failures, failure => failure.StartsWith("Main/cover", StringComparison.Ordinal));
    }

    private static void CoverScreen(string fault)
    {
        var node = new Node("cover", GameDriver.Main.Node);
        // The greatest depth and a size of 9000 put the button over everything else, so that the
        // clicks land on it.
        node.Add<Panel>().Depth = int.MaxValue;
        var button = node.Add<Button>();
        button.Size = new(9000, 9000);
        // The faults happen when the button is clicked, not while it is made. The loop sends a
        // heartbeat every 0.05 seconds, which is 20 a second.
        button.Click = fault switch
        {
            "error" => _ => throw new InvalidOperationException(),
            "request" => _ => Net.send(9),
            "picture" => _ => button.PictureName = "NoSuchPicture",
            "text" => _ => button.Text = "Level {0}",
            "loop" => _ => button.Repeat(0.05, () => Net.send(send_heart_beat.Id)),
            _ => null,
        };
    }
}
