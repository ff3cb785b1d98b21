/*
 * Checks grids, scrolling lists and dragged items by playing pointer and wheel input on a stage
 * and reading the resulting positions. List builds a grid of rows and Scroll puts it into a view;
 * scrolling moves the view's own node, so its Y is the distance scrolled, from 0 at the top to the
 * content's height less the view's. Movement that follows a release needs further steps of the
 * stage, while a drag itself takes effect with the pointer's move.
 */
using System.Numerics;
using Xunit;

namespace Voidrim.Engine.Tests;

public class ListTests
{
    private readonly Stage stage = new();

    [Fact]
    public void A_grid_places_its_children_in_order_without_gaps_for_those_that_are_hidden_or_leaving()
    {
        var grid = List(5).Get<Grid>()!;
        grid.Columns = 2;
        grid.Cell = new(50, 20);
        grid.Gap = new(10, 5);
        // A copy, because MoveFirst changes the order of the children and the indexes below mean
        // the order of creation.
        var rows = grid.Node.Children.ToArray();
        rows[0].Active = false;
        rows[2].Destroy();
        rows[4].MoveFirst();
        grid.Relay();

        // Rows 4, 1 and 3 remain, in that order. With cells of 50 by 20 and gaps of 10 and 5, the
        // second column is centred at 50 + 10 + 25 = 85 and the second line at -(20 + 5 + 10) =
        // -35.
        Assert.Equal([new(25, -10), new(85, -10), new(25, -35)], new[] { rows[4], rows[1], rows[3] }.Select(row => row.Position));
        // Two lines of 20 and one gap of 5; the hidden and the leaving row take no room.
        Assert.Equal(45, grid.Height);
    }

    [Fact]
    public void A_grid_that_is_relaid_later_has_its_places_when_the_frame_is_drawn()
    {
        var grid = List(3).Get<Grid>()!;
        stage.Advance(Clock.Step);
        grid.Node.Children[0].Destroy();
        grid.RelayLater();
        // The destroyed row is still a child until the next Advance, so index 1 is the middle row
        // at its old place.
        Assert.Equal(-60, grid.Node.Children[1].Y);
        stage.Advance(Clock.Step);
        // Now the destroyed row is gone and the same middle row, at index 0, has moved up to the
        // first place.
        Assert.Equal(-20, grid.Node.Children[0].Y);
    }

    [Fact]
    public void A_list_follows_a_drag_that_begins_on_a_row_glides_on_and_stops_at_its_end()
    {
        var view = Scroll(List(20));
        var clicks = 0;
        view.Node.Find("list/row3")!.Add<TouchArea>().Click = _ => clicks++;
        stage.Advance(Clock.Step);

        // Row 3 is centred here: the list starts at 100, and three rows and a half make 140.
        stage.Input.PointerDown(0, new(0, -40));
        for (var y = -30; y <= 40; y += 10)
        {
            stage.Input.PointerMoved(0, new(0, y));
            stage.Advance(Clock.Step);
        }

        // The pointer went from -40 to 40, and the list has followed the full 80, including the
        // distance before the drag was recognised.
        Assert.Equal(80, view.Node.Y);
        stage.Input.PointerUp(0, new(0, 40));
        Advance(0.5);
        // At least 40 further than at release, which shows the glide, and still short of the end
        // at 600.
        Assert.InRange(view.Node.Y, 120, 500);
        // The press began on a row that can be clicked, but a drag takes the click away.
        Assert.Equal(0, clicks);

        // Touching a gliding list stops it, and it stays put while held.
        stage.Input.PointerDown(0, Vector2.Zero);
        stage.Advance(Clock.Step);
        var held = view.Node.Y;
        Advance(0.1);
        Assert.Equal(held, view.Node.Y);
        stage.Input.PointerUp(0, Vector2.Zero);

        stage.Input.WheelTurned(Vector2.Zero, -50);
        Advance(1);
        // Twenty rows of 40 make 800, less the 200 in view.
        Assert.Equal((20 * 40) - 200, view.Node.Y);

        view.Reset();
        Assert.Equal(0, view.Node.Y);
    }

    [Fact]
    public void A_list_that_has_become_shorter_comes_back_into_view()
    {
        var view = Scroll(List(20));
        stage.Advance(Clock.Step);
        view.Node.Y = 500;
        stage.Advance(Clock.Step);
        Assert.Equal(500, view.Node.Y);

        var grid = view.Node.Find("list")!;
        while (grid.Children.Count > 8)
        {
            // Destroy would leave the row among the children until the next Advance, and this loop
            // would never end.
            grid.Children[0].DestroyNow();
        }

        // The grid must take its new height before the view measures how far it may be scrolled.
        grid.Get<Grid>()!.Relay();
        view.KeepWithin();
        // Eight rows make 320, so the furthest place is now 120 and the old 500 is out of range.
        Assert.Equal((8 * 40) - 200, view.Node.Y);
    }

    [Fact]
    public void A_list_leaves_sideways_drags_to_the_one_around_it()
    {
        var inner = Scroll(List(20));
        var pages = new Node("pages", stage.Root).Add<ScrollView>();
        pages.Way = ScrollWay.Across;
        pages.Size = new(300, 300);
        for (var i = 0; i < 2; i++)
        {
            new Node($"page{i}", pages.Node) { Position = new(300 * i, 0) }.Add<Area>().Size = new(300, 300);
        }

        inner.Node.SetParent(pages.Node.Children[0]);
        stage.Advance(Clock.Step);
        stage.Input.PointerDown(0, Vector2.Zero);
        // The first move is mostly sideways and gives the whole drag to the pages. The next has
        // gone further up than across, yet the list inside stays at 0.
        stage.Input.PointerMoved(0, new(-30, 5));
        stage.Input.PointerMoved(0, new(-40, 50));
        Assert.Equal((-40, 0), (pages.Node.X, inner.Node.Y));
        stage.Input.PointerUp(0, new(-40, 50));

        stage.Input.PointerDown(0, Vector2.Zero);
        // A new press decides anew: this one goes up and so belongs to the inner list, while the
        // pages keep their -40.
        stage.Input.PointerMoved(0, new(5, 30));
        Assert.Equal((-40, 30), (pages.Node.X, inner.Node.Y));
    }

    [Fact]
    public void Drags_can_be_given_to_another_list_and_taken_away_in_the_middle()
    {
        var view = Scroll(List(20));
        var card = new Node("card", stage.Root) { Position = new(400, 0) };
        card.Add<Area>();
        // The card lies outside the view and is no child of it; its drags reach the list only
        // through this.
        card.Add<TouchArea>().DragTarget = view;
        stage.Advance(Clock.Step);

        stage.Input.PointerDown(0, new(400, 0));
        stage.Input.PointerMoved(0, new(400, 30));
        Assert.Equal(30, view.Node.Y);
        // Removed while the pointer is still down: the next move must neither fail nor scroll.
        view.Remove();
        stage.Input.PointerMoved(0, new(400, 60));
        Assert.Equal(30, view.Node.Y);
    }

    [Fact]
    public void A_dragged_item_lies_on_top_tells_where_it_was_dropped_and_returns()
    {
        var item = new Node("ship", stage.Root) { Position = new(10, 0) };
        item.Add<Area>();
        item.Add<TouchArea>();
        var drag = item.Add<DragItem>();
        // Keeps both coordinates at 90 or less; the result of this function is the place the item
        // takes.
        drag.Limit = wanted => Vector2.Min(wanted, new(90, 90));
        var dropped = Vector2.Zero;
        drag.Ended = node => dropped = node.Position;
        var other = new Node("other", stage.Root) { Position = new(100, 0) }.Add<TouchArea>();
        other.Node.Add<Area>();

        stage.Input.PointerDown(0, Vector2.Zero);
        stage.Input.PointerMoved(0, new(50, 20));
        // The item was gripped 10 left of its centre and keeps that distance to the pointer.
        Assert.Equal(new(60, 20), item.Position);
        // Both nodes cover this point, and the other was created later; the dragged item is still
        // hit first.
        Assert.Same(item, stage.Input.Hit(new(80, 20))!.Node);
        stage.Input.PointerUp(0, new(400, 20));
        // The pointer asks for 410, which the limit cuts to 90. Ended runs before the item
        // returns, so it can still read the place of the drop.
        Assert.Equal((new(90, 20), new(10, 0)), (dropped, item.Position));
        Assert.Same(other, stage.Input.Hit(new(80, 20)));
    }

    private void Advance(double seconds)
    {
        // Goes in steps of the clock, so that gliding runs as in a game; a duration that is no
        // whole number of steps is rounded up.
        for (var passed = 0d; passed < seconds; passed += Clock.Step)
        {
            stage.Advance(Clock.Step);
        }
    }

    /// <summary>A list of rows, 40 high, whose upper edge is at its origin.</summary>
    private Node List(int count)
    {
        var list = new Node("list", stage.Root);
        var grid = list.Add<Grid>();
        grid.Width = 100;
        for (var i = 0; i < count; i++)
        {
            new Node($"row{i}", list).Add<Area>().Size = new(100, 40);
        }

        return list;
    }

    /// <summary>A view of 100 × 200 in the middle of the screen.</summary>
    private ScrollView Scroll(Node list)
    {
        var view = new Node("view", stage.Root).Add<ScrollView>();
        view.Size = new(100, 200);
        list.SetParent(view.Node);
        // Half the view's width to the left and half its height up: the list's upper left corner
        // meets the view's.
        list.Position = new(-50, 100);
        return view;
    }
}
