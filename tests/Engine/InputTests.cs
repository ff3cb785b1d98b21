/*
 * Checks who gets a press, when it counts as a click and when a quick further click is ignored
 * because something else has come under the pointer. Areas made by Area are all centred on the
 * same point, and a later one lies above the earlier ones, so creating or destroying one changes
 * what the next Click hits. Click itself takes no stage time; only Advance does, so the pauses
 * between clicks are exact. Most tests count clicks to tell those that were accepted from those
 * that were dropped.
 */
using System.Numerics;
using SkiaSharp;
using Xunit;

namespace Voidrim.Engine.Tests;

public class InputTests
{
    private readonly Stage stage = new();

    [Fact]
    public void The_topmost_area_is_touched_by_depth_then_by_order_and_only_inside_the_clip()
    {
        var below = Area("below", stage.Root);
        var panel = new Node("window", stage.Root).Add<Panel>();
        panel.Clip = SKRect.Create(-50, -50, 100, 100);
        var inside = Area("inside", panel.Node);
        // The box reaches far beyond the panel's clip of 50 to each side, so at 80 only the clip
        // keeps it from being hit.
        inside.OwnBox = SKRect.Create(-300, -300, 600, 600);
        Assert.Same(inside, stage.Input.Hit(Vector2.Zero));
        Assert.Same(below, stage.Input.Hit(new(80, 0)));

        // Depth outweighs order: the area that was made first now wins over the one in the panel.
        below.Depth = 1;
        Assert.Same(below, stage.Input.Hit(Vector2.Zero));
        below.Node.Active = false;
        Assert.Same(inside, stage.Input.Hit(Vector2.Zero));
    }

    [Fact]
    public void A_press_that_stays_is_a_click_and_one_that_moves_drags_what_lies_above()
    {
        var list = new Node("list", stage.Root).Add<DragProbe>();
        var button = Area("button", list.Node);
        var clicks = 0;
        button.Click = _ => clicks++;

        stage.Input.PointerDown(0, new(10, 10));
        // A shift of 4 still counts as a click and moves nothing.
        stage.Input.PointerUp(0, new(14, 10));
        Assert.Equal((1, Vector2.Zero), (clicks, list.Moved));

        stage.Input.PointerDown(0, new(10, 10));
        stage.Input.PointerMoved(0, new(10, 40));
        stage.Input.PointerMoved(0, new(10, 60));
        stage.Input.PointerUp(0, new(10, 60));
        // The drag includes the stretch before it was recognised: 30 + 20 = 50. The button's count
        // stays at 1, as a drag is no click.
        Assert.Equal((1, new Vector2(0, 50)), (clicks, list.Moved));
    }

    /// <summary>A dialog, or the next row of a list, comes under the pointer as soon as something was clicked.</summary>
    [Theory]
    [InlineData(0.2, "yesBt", "yesBt", 0)]
    [InlineData(0.5, "yesBt", "yesBt", 1)]
    [InlineData(0.2, "closeBt", "closeBt", 1)]
    [InlineData(0.2, "yesBt", "closeBt", 0)]
    public void The_second_half_of_a_double_click_does_not_hit_what_it_has_brought(double pause, string first, string second, int expected)
    {
        // Null means no kind. Two things of the same kind let quick clicks pass from one to the
        // other; from "yesBt" to "closeBt" the kinds differ, so the click is dropped.
        stage.Input.KindOf = area => area.Node.Name == "closeBt" ? "close" : null;
        var (firstClicks, secondClicks) = (0, 0);
        Area(first, stage.Root).Click = _ =>
        {
            firstClicks++;
            // The new area covers the first one at once, so the second click finds it under the
            // pointer. After 0.2 s that is too early, after 0.5 s it counts.
            Area(second, stage.Root).Click = _ => secondClicks++;
        };

        Click();
        Advance(pause);
        Click();
        Assert.Equal((1, expected), (firstClicks, secondClicks));
    }

    [Fact]
    public void The_second_half_of_a_double_click_does_not_hit_what_lies_under_a_thing_that_the_press_puts_away()
    {
        var clicks = 0;
        Area("button", stage.Root).Click = _ => clicks++;
        // The words vanish on the press, so already the first release happens over the button, and
        // it must not count there either.
        Area("words", stage.Root).Press = (node, _) => node.DestroyNow();
        Click();
        Advance(0.2);
        Click();
        Assert.Equal(0, clicks);
        Advance(0.5);
        Click();
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Quick_clicks_go_on_where_the_same_thing_is_shown_anew_and_miss_it_once_it_stands_for_another()
    {
        var clicks = 0;
        var row = Area("row", stage.Root);
        row.Click = _ => clicks++;
        Click();
        var again = Area("row", stage.Root);
        again.Click = row.Click;
        // Tells the input that the new row continues the old one, so clicks need no pause although
        // another area is hit.
        stage.Input.GoOn(row, again);
        Click();
        Click();
        Assert.Equal(3, clicks);

        // From here on the row stands for something else, so the running series no longer carries
        // over to it.
        stage.Input.EndSeries();
        // The clicks come 0.3, 0.6 and 0.9 s after the end of the series. The last would be late
        // enough by itself, but each dropped click starts the wait anew.
        for (var i = 0; i < 3; i++)
        {
            // Whoever hammers on has still not looked.
            Advance(0.3);
            Click();
        }

        Assert.Equal(3, clicks);
        Advance(0.5);
        Click();
        Assert.Equal(4, clicks);
    }

    [Fact]
    public void Quick_clicks_go_on_although_a_frame_points_at_what_they_hit()
    {
        var clicks = 0;
        var button = Area("button", stage.Root);
        button.Click = _ => clicks++;
        Click();
        var frame = Area("frame", button.Node);
        // The frame lies over the button and is hit in its place. Standing for the button, it
        // keeps the series going, both when it comes and when it is gone again.
        frame.StandsFor = button;
        frame.Click = _ => clicks++;
        Click();
        frame.Node.DestroyNow();
        Click();
        Assert.Equal(3, clicks);
    }

    [Fact]
    public void A_press_that_is_held_while_its_place_turns_to_another_thing_is_no_click()
    {
        var clicks = 0;
        var card = new Node("card", stage.Root);
        Area("buyBt", card).Click = _ => clicks++;
        stage.Input.PointerDown(0, Vector2.Zero);
        // The area stays the same object, but the press began on its former meaning, so the
        // release must not click.
        stage.Input.Renew(card);
        stage.Input.PointerUp(0, Vector2.Zero);
        Assert.Equal(0, clicks);
    }

    [Fact]
    public void Quick_clicks_may_go_on_from_one_thing_to_another_of_a_harmless_kind()
    {
        var claims = 0;
        stage.Input.KindOf = area => area.Node.Name == "claimBt" ? "claim" : null;
        for (var i = 0; i < 3; i++)
        {
            // Each reward makes room for the next one.
            Area("claimBt", stage.Root).Click = node =>
            {
                claims++;
                // The area on top goes at once and uncovers the next. No time passes between the
                // clicks, so only the shared kind "claim" lets them through.
                node.DestroyNow();
            };
        }

        Click();
        Click();
        Click();
        Assert.Equal(3, claims);
    }

    [Fact]
    public void What_costs_more_after_each_click_takes_the_next_one_as_soon_as_the_price_could_be_read()
    {
        var bought = 0;
        Area("buyBt", stage.Root).Click = _ =>
        {
            bought++;
            // Unlike after EndSeries, a dropped click does not prolong the wait. Of the clicks at
            // 0, 0.3, 0.6, 0.9, 1.2 and 1.5 s every second one is dropped, which leaves three.
            stage.Input.PauseSeries();
        };
        for (var i = 0; i < 6; i++)
        {
            Click();
            Advance(0.3);
        }

        Assert.Equal(3, bought);
    }

    [Fact]
    public void A_press_that_comes_at_once_after_another_thing_has_taken_the_place_is_no_click()
    {
        var clicks = 0;
        var row = new Node("row", stage.Root);
        Area("deleteBt", row).Click = _ => clicks++;
        // No click has come before, so the renewal itself starts the wait: a press 0.2 s later is
        // dropped.
        stage.Input.Renew(row);
        Advance(0.2);
        Click();
        Assert.Equal(0, clicks);

        // Now 0.5 s have passed since the renewal, and the dropped press in between has not held
        // things up.
        Advance(0.3);
        Click();
        Assert.Equal(1, clicks);

        // What a click brings a moment later is awaited since then.
        Advance(0.1);
        stage.Input.Renew(row);
        // Only 0.35 s after the renewal, but 0.45 s after the click before it, from which the wait
        // is counted.
        Advance(0.35);
        Click();
        Assert.Equal(2, clicks);
    }

    [Fact]
    public void Keys_that_choose_among_the_words_of_an_input_method_reach_nobody_else()
    {
        var field = new Node("field", stage.Root).Add<TextProbe>();
        stage.Input.SetFocus(field);
        var left = new List<Key>();
        // Collects keys that are left over. While a word is being composed, Return and Escape must
        // reach neither this list nor the field.
        stage.Input.KeyLeft = left.Add;
        stage.Input.TextEdited("xing", 4);
        stage.Input.KeyDown(Key.Return);
        stage.Input.KeyDown(Key.Escape);
        Assert.Empty(left);

        stage.Input.TextEdited("", 0);
        stage.Input.TextTyped("星");
        stage.Input.KeyDown(Key.Return);
        // Only the Return pressed after the word was finished has arrived.
        Assert.Equal(["edit xing", "edit ", "星", "Return"], field.Got);
    }

    private void Click()
    {
        stage.Input.PointerDown(0, Vector2.Zero);
        stage.Input.PointerUp(0, Vector2.Zero);
    }

    private void Advance(double seconds)
    {
        // The small margin keeps rounding errors of the repeated subtraction from adding a frame.
        for (; seconds > 1e-6; seconds -= Clock.Step)
        {
            stage.Advance(Clock.Step);
        }
    }

    private static TouchArea Area(string name, Node parent)
    {
        var area = new Node(name, parent).Add<TouchArea>();
        // Reaches 100 to each side of the node, so that Vector2.Zero hits each of them.
        area.OwnBox = SKRect.Create(-100, -100, 200, 200);
        return area;
    }

    private sealed class DragProbe : Component, IDragTarget
    {
        public Vector2 Moved { get; private set; }

        /// <summary>
        /// Adds up the single steps, so a lost first stretch would show in the sum.
        /// </summary>
        public void Dragged(Drag drag) => Moved += drag.Delta;
    }

    private sealed class TextProbe : Component, ITextTarget
    {
        public List<string> Got { get; } = [];

        public (Vector2 Foot, float Height) Caret => default;

        public void FocusChanged(bool focused)
        {
        }

        /// <summary>
        /// Notes keys, text and edits in one list, so that their order can be checked as well.
        /// </summary>
        public void KeyPressed(Key key, KeyModifiers modifiers) => Got.Add($"{key}");

        public void TextTyped(string text) => Got.Add(text);

        public void TextEdited(string text, int caret) => Got.Add($"edit {text}");
    }
}
