/*
 * Checks the test driver itself: what it refuses to click, which logged errors it raises and how
 * it waits. Controls all lie at the middle of the root, so one that is created later covers the
 * earlier ones. Failures come as DriverException, whose message must name the cause.
 */
using Voidrim.Driver;
using Xunit;

namespace Voidrim.Engine.Tests;

/// <summary>The driver must not succeed where a player would not.</summary>
public sealed class DriverTests : IDisposable
{
    private readonly StageDriver driver = new(new Stage());

    public void Dispose() => driver.Dispose();

    [Fact]
    public void It_clicks_only_what_a_player_could_click()
    {
        var clicks = 0;
        Control("okBt").Click = _ => clicks++;
        driver.Click("okBt");
        Assert.Equal(1, clicks);

        var cover = Control("tip");
        Assert.Equal("okBt is covered by tip", Assert.Throws<DriverException>(() => driver.Click("okBt")).Message);
        cover.Node.Destroy();
        // The cover is gone by now, so the refusal has another reason, and the message must tell
        // the two apart.
        driver.Get("okBt").Active = false;
        Assert.Equal("okBt is hidden", Assert.Throws<DriverException>(() => driver.Click("okBt")).Message);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public async Task It_fails_on_errors_of_its_own_game_also_from_the_background_and_on_those_alone()
    {
        Task others;
        // Without the flow, the task does not carry this test's context, so its error counts as
        // another game's. The block must end before the await, because the flow has to be restored
        // on the thread that stopped it.
        using (ExecutionContext.SuppressFlow())
        {
            others = Task.Run(() => Log.Error("of another game"), TestContext.Current.CancellationToken);
        }

        await others;
        driver.Frame();

        // This task does inherit the context. Waiting for it makes sure that the error is logged
        // before the click is over.
        Control("bt").Click = _ => Task.Run(() => Log.Error("out of fuel"), TestContext.Current.CancellationToken).Wait();
        Assert.Contains("out of fuel", Assert.Throws<DriverException>(() => driver.Click("bt")).Message);
        // An error is raised once: the next frame passes again.
        driver.Frame();
    }

    [Fact]
    public void It_waits_for_what_comes_and_says_what_did_not()
    {
        var later = Control("later");
        later.Node.Active = false;
        new Node("words", later.Node).Add<Label>().Text = "Loading";
        // The timer runs although its node is hidden, so WaitFor has to let 0.5 s of stage time
        // pass.
        later.Later(0.5, () => later.Node.Active = true);
        Assert.Same(later.Node, driver.WaitFor("later"));
        Assert.Equal(0.5, driver.Stage.Clock.Now, 1);
        Assert.Equal(
            "Waited 1 s in vain: news to be shown. Open: later, words. On top: Loading",
            Assert.Throws<DriverException>(() => driver.WaitFor("news", 1)).Message);
    }

    private TouchArea Control(string name)
    {
        var node = new Node(name, driver.Stage.Root);
        node.Add<Area>();
        return node.Add<TouchArea>();
    }
}
