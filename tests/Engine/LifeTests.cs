/*
 * Checks the life of nodes and components: when their callbacks run, how delayed calls and
 * routines end, and what hiding, destroying, failing or changing parents does. Time passes only
 * when a test calls Advance on its stage, so results can be compared exactly between two calls.
 * Probe records its callbacks in a log and counts calls, while Failing throws in each frame to
 * show that its neighbours go on.
 */
using System.Numerics;
using Xunit;

namespace Voidrim.Engine.Tests;

public class LifeTests
{
    private readonly Stage stage = new();

    [Fact]
    public void Creation_runs_inside_the_call_and_the_start_after_the_opener_has_filled_the_object()
    {
        var probe = new Node("window", stage.Root).Add<Probe>();
        // Set after Add has returned, yet seen by the start: OnStart waits for the next Advance,
        // and openers rely on that gap to hand over data.
        probe.Text = "filled";
        Assert.Equal(["create"], probe.Log);

        stage.Advance(Clock.Step);
        Assert.Equal(["create", "start filled", "step", "frame"], probe.Log);

        // While hidden, neither step nor frame is logged, so the final log shows only "destroy"
        // added.
        probe.Node.Active = false;
        stage.Advance(Clock.Step);
        probe.Node.Destroy();
        // Destroy only marks the node; it is taken away during the next Advance. DestroyNow does
        // not wait.
        Assert.True(probe.Alive);
        stage.Advance(Clock.Step);
        Assert.False(probe.Alive);
        Assert.Equal(["create", "start filled", "step", "frame", "destroy"], probe.Log);
    }

    [Fact]
    public void A_hidden_object_starts_when_it_is_first_shown()
    {
        // Only the parent is inactive; the probe's own node is active, so the state of those above
        // counts too.
        var box = new Node("box", stage.Root) { Active = false };
        var probe = new Node("window", box).Add<Probe>();
        stage.Advance(Clock.Step);
        Assert.Equal(["create"], probe.Log);

        box.Active = true;
        stage.Advance(Clock.Step);
        // The text was never set, so the entry ends in a blank.
        Assert.Equal("start ", probe.Log[1]);
    }

    [Fact]
    public void Calls_go_on_while_hidden_run_several_times_a_frame_and_end_with_their_object()
    {
        var probe = new Node("row", stage.Root).Add<Probe>();
        // The first call does not come from Repeat itself but from the next Advance.
        probe.Repeat(0.01, probe.Count);
        Assert.True(probe.IsPending(probe.Count));
        Assert.Equal(0, probe.Counted);

        probe.Node.Active = false;
        stage.Advance(0.05);
        // Both ends count: at 0, 0.01, 0.02, 0.03, 0.04 and 0.05 seconds, all within one Advance
        // and although the node is hidden.
        Assert.Equal(6, probe.Counted);

        probe.Cancel(probe.Count);
        Assert.False(probe.IsPending(probe.Count));
        // Due at 0.1 and so well within the next 0.2 seconds, but the node is gone by then and the
        // call with it.
        probe.Later(0.1, probe.Count);
        probe.Node.DestroyNow();
        stage.Advance(0.2);
        Assert.Equal(6, probe.Counted);
    }

    [Fact]
    public void A_routine_begins_at_once_waits_and_ends_when_its_owner_is_hidden()
    {
        var probe = new Node("window", stage.Root).Add<Probe>();
        var routine = probe.Run(Steps());
        // Run goes up to the first wait before it returns, so one count exists without an Advance.
        Assert.Equal(1, probe.Counted);
        stage.Advance(0.1);
        Assert.Equal(1, probe.Counted);
        stage.Advance(0.1);
        Assert.Equal(2, probe.Counted);

        // Hiding ends a routine for good, unlike the repeated calls above, which go on while
        // hidden.
        probe.Node.Active = false;
        stage.Advance(0.2);
        Assert.False(routine.IsRunning);
        Assert.Equal(2, probe.Counted);

        IEnumerator<Wait> Steps()
        {
            // The loop has no end of its own; only the hiding of its owner stops it.
            while (true)
            {
                probe.Count();
                yield return Wait.Seconds(0.2);
            }
        }
    }

    [Fact]
    public void A_failing_component_does_not_stop_the_others()
    {
        // Created before the good one, so that an exception that broke the loop would keep the
        // probe from its frame.
        var bad = new Node("bad", stage.Root).Add<Failing>();
        var probe = new Node("good", stage.Root).Add<Probe>();
        var waiting = bad.Run(new List<Wait> { Wait.Until(() => throw new InvalidOperationException("on purpose")) }.GetEnumerator());
        // A plain event call would stop at the first handler that throws. The count of 1 below
        // shows that the second one is still reached.
        stage.Resized += () => throw new InvalidOperationException("on purpose");
        stage.Resized += probe.Count;
        stage.Advance(Clock.Step);
        stage.Resize(1000, 700);
        stage.Advance(Clock.Step);
        Assert.Equal(2, probe.Log.Count(entry => entry == "frame"));
        Assert.Equal(1, probe.Counted);
        // A routine whose condition throws is ended, not asked again.
        Assert.False(waiting.IsRunning);
    }

    [Fact]
    public void A_node_keeps_its_place_on_screen_when_it_changes_its_parent()
    {
        var zoomed = new Node("map", stage.Root) { Scale = new(0.5f), Position = new(100, 0), Turn = 90 };
        var item = new Node("item", zoomed) { Position = new(40, 0) };
        // The scale makes 40 into 20, the quarter turn points it upwards, and the parent adds 100:
        // (100, 20). Rounding removes the small error of the turn.
        Assert.Equal(new Vector2(100, 20), Vector2.Round(item.WorldPosition));

        item.SetParent(stage.Root, keepPlace: true);
        Assert.Equal(new Vector2(100, 20), Vector2.Round(item.Position));
        Assert.Null(stage.Root.Find("map/item"));
        Assert.Same(item, stage.Root.Find("item"));
    }

    [Fact]
    public void A_tween_starts_from_the_current_value_replaces_the_running_one_and_tells_its_end()
    {
        var node = new Node("card", stage.Root);
        var arrived = 0;
        node.MoveTo(new(100, 0), 0.2).Then(() => arrived++);
        stage.Advance(0.1);
        // Half of the 0.2 seconds has passed, so it is halfway.
        Assert.Equal(50, node.X, 3);

        // Starts from the 50 reached so far and drops the first move together with its Then: the
        // sum is 10 at the end and not 11.
        node.MoveTo(new(0, 0), 0.1).Then(() => arrived += 10);
        stage.Advance(0.1);
        stage.Advance(0.1);
        Assert.Equal((0, 10), (node.X, arrived));

        // With no duration the value is set at once, before any Advance.
        node.FadeTo(0.5f, 0);
        Assert.Equal(0.5f, node.Alpha);
    }

    private sealed class Probe : Component
    {
        public List<string> Log { get; } = [];

        public string Text { get; set; } = "";

        public int Counted { get; private set; }

        public void Count() => Counted++;

        protected override void OnCreate() => Log.Add("create");

        protected override void OnStart() => Log.Add($"start {Text}");

        protected override void OnFrame() => Log.Add("frame");

        protected override void OnFixedStep() => Log.Add("step");

        protected override void OnDestroy() => Log.Add("destroy");
    }

    private sealed class Failing : Component
    {
        protected override void OnFrame() => throw new InvalidOperationException("on purpose");
    }
}
