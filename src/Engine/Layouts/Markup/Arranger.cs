using System.Numerics;

namespace Voidrim.Engine.Markup;

/// <summary>Where an item has come to lie: its node's position in the node above, and its size.</summary>
internal readonly record struct Placed(Vector2 Position, Vector2 Size);

/// <summary>
/// Finds the places of all items in a room. Lengths come from the layout, then from the widgets; who has none takes the free room.
/// </summary>
internal sealed partial class Arranger
{
    private readonly Node[] nodes;
    private readonly Widget?[] widgets;
    private readonly Extent[,] extents;
    private readonly float[,] wanted;

    private Arranger(IReadOnlyList<Item> items, Node[] nodes)
    {
        this.nodes = nodes;
        widgets = [.. items.Select(item => item.Components.Exists(recipe => !recipe.IsLate) ? nodes[item.Index].Get<Widget>() : null)];
        extents = new Extent[items.Count, 2];
        wanted = new float[items.Count, 2];
    }

    public static Placed[] Arrange(IReadOnlyList<Item> items, Node[] nodes, Vector2 room)
    {
        var arranger = new Arranger(items, nodes);

        // Widths first: how high a paragraph is depends on them.
        for (var axis = 0; axis < 2; axis++)
        {
            for (var i = items.Count - 1; i >= 0; i--)
            {
                arranger.wanted[i, axis] = arranger.Measure(items[i], axis);
            }

            arranger.PlaceRoot(items[0], axis, room[axis]);
            foreach (var item in items)
            {
                arranger.PlaceChildren(item, axis);
            }
        }

        return [.. items.Select(arranger.Result)];
    }

    /// <summary>Where the origin lies, in parts of the box, counted to the right or down.</summary>
    private float PivotOf(Item item, int axis)
    {
        var pivot = item.Pivot ??= widgets[item.Index]?.Pivot ?? item.Place.Pivot;
        return axis == 0 ? pivot.X : 1 - pivot.Y;
    }

    private static Wish WishOf(Item item, int axis) => axis == 0 ? item.Place.Across : item.Place.Down;

    private static float GapOf(Item item, int axis) => axis == 0 ? item.Place.Gap.X : item.Place.Gap.Y;

    private static float CellOf(Item item, int axis) => axis == 0 ? item.Place.Cell.X : item.Place.Cell.Y;

    /// <summary>How many cells stand side by side, or one above the other.</summary>
    private static int CountOf(Item item, int axis) =>
        axis == 0 ? item.Place.Columns : (item.Children.Count + item.Place.Columns - 1) / item.Place.Columns;

    private static bool IsAlong(Item item, int axis) => item.Place.Flow == (axis == 0 ? Flow.Row : Flow.Column);

    private Placed Result(Item item)
    {
        var origin = new Vector2(Origin(item, 0), Origin(item, 1));
        var home = item.Home is { } above ? new Vector2(Origin(above, 0), Origin(above, 1)) : origin;
        var position = origin - home;
        return new(position with { Y = -position.Y }, new(extents[item.Index, 0].Length, extents[item.Index, 1].Length));
    }

    private float Origin(Item item, int axis) => extents[item.Index, axis].At(PivotOf(item, axis));

    /// <summary>The length that an item has by itself; NaN if it takes what there is.</summary>
    private float Measure(Item item, int axis)
    {
        var wish = WishOf(item, axis);
        if (!float.IsNaN(wish.Length))
        {
            return wish.Length;
        }

        if (!float.IsNaN(wish.Start) && !float.IsNaN(wish.End))
        {
            return float.NaN;
        }

        if (item.IsSnug && axis == 1)
        {
            return SnugHeight(item);
        }

        if (widgets[item.Index] is { } widget and not Area)
        {
            return axis == 0 ? widget.NaturalSize.X : widget.NaturalSize.Y;
        }

        if (item.IsWrapper)
        {
            return Room(item.Children[0], axis);
        }

        // By default as wide as the room and as high as the content.
        return axis == 0 || item.Children.Count == 0 ? float.NaN
            : item.Place.Padding.Top + item.Place.Padding.Bottom + item.Place.Flow switch
        {
            Flow.Row => item.Children.Select(child => Room(child, 1)).Where(height => !float.IsNaN(height)).DefaultIfEmpty(float.NaN).Max(),
            Flow.Column =>
                item.Children.Sum(child => IsElastic(child, 1)
                    ? float.NaN
                    : Room(child, 1)) + ((item.Children.Count - 1) * item.Place.Gap.Y),
            Flow.Tiles => HeightOfTiles(item),
            _ => float.NaN,
        };
    }

    private static float HeightOfTiles(Item item)
    {
        var count = CountOf(item, 1);
        return item.Place.Cell.Y > 0 ? (count * item.Place.Cell.Y) + ((count - 1) * item.Place.Gap.Y) : float.NaN;
    }

    /// <summary>A row or column begins at the edge of its room, unless it is put somewhere.</summary>
    private bool IsSpread(Item item) =>
        item.IsSnug
            ? widgets[item.Index] is null or Area or ScrollView
            : item.Place.Flow is not Flow.Free && widgets[item.Index] is null or Area;

    private float Room(Item item, int axis) => wanted[item.Index, axis] + WishOf(item, axis).Margin;

    private bool IsElastic(Item item, int axis) => !float.IsNaN(item.Place.Grow) || float.IsNaN(wanted[item.Index, axis]);

    /// <summary>The outermost node stays at its parent's origin. A row is as wide as its list, whatever its picture would like.</summary>
    private void PlaceRoot(Item root, int axis, float room)
    {
        var length = axis == 0 ? root.Place.Across.Length : wanted[0, axis];
        length = float.IsNaN(length) ? room : length;
        extents[0, axis] = new(-PivotOf(root, axis) * length, length);
    }

    private void PlaceChildren(Item item, int axis)
    {
        if (item.Children.Count == 0)
        {
            return;
        }

        var all = extents[item.Index, axis];
        var inner = axis == 0
            ? all.Within(item.Place.Padding.Left, item.Place.Padding.Right)
            : all.Within(item.Place.Padding.Top, item.Place.Padding.Bottom);
        var parent = (PivotOf(item, axis), Origin(item, axis));
        if (IsAlong(item, axis))
        {
            PlaceInLine(item, axis, inner);
            return;
        }

        for (var i = 0; i < item.Children.Count; i++)
        {
            var child = item.Children[i];
            var room = item.Place.Flow is Flow.Tiles
                ? Tile(item, axis, inner, axis == 0 ? i % item.Place.Columns : i / item.Place.Columns)
                : inner;
            var around = item.Place.Flow is Flow.Tiles ? (0.5f, room.At(0.5f)) : parent;
            var wish = WishOf(child, axis);
            var length = IsSpread(child) && !wish.IsPlaced ? wish.Length : wanted[child.Index, axis];
            length = axis == 1 && Scrolls(child) ? MathF.Min(length, room.Length - wish.Margin) : length;
            extents[child.Index, axis] = wish.In(room, length, PivotOf(child, axis), around);
        }
    }

    private static Extent Tile(Item item, int axis, Extent inner, int index)
    {
        var (cell, gap, count) = (CellOf(item, axis), GapOf(item, axis), CountOf(item, axis));
        var length = cell > 0 ? cell : (inner.Length - ((count - 1) * gap)) / count;
        return new(inner.Start + (index * (length + gap)), length);
    }

    /// <summary>One after the other. Elastic ones share what the others leave.</summary>
    private void PlaceInLine(Item item, int axis, Extent inner)
    {
        var gap = GapOf(item, axis);
        var count = item.Children.Count(TakesRoom);
        var free = inner.Length - ((count - 1) * gap);
        var shares = 0f;
        foreach (var child in item.Children.Where(TakesRoom))
        {
            var elastic = IsElastic(child, axis);
            shares += elastic ? ShareOf(child) : 0;
            free -= elastic ? WishOf(child, axis).Margin : Room(child, axis);
        }

        // What is too much for a dialog comes off the longest list in it.
        var shortened = axis == 1 && free < 0 && item.Tag != nameof(ScrollView)
            ? item.Children.Where(child => TakesRoom(child) && Scrolls(child)).MaxBy(child => wanted[child.Index, axis])
            : null;
        if (shortened is not null)
        {
            wanted[shortened.Index, axis] += free;
            free = 0;
        }

        var at = inner.Start;
        if (shares == 0)
        {
            at += MathF.Round(item.Place.Packing switch { Packing.Centre => free / 2, Packing.End => free, _ => 0 });
            gap += item.Place.Packing is Packing.Spread && count > 1 ? free / (count - 1) : 0;
        }

        foreach (var child in item.Children)
        {
            var length = IsElastic(child, axis)
                ? MathF.Max(0, free) * ShareOf(child) / (shares > 0 ? shares : 1)
                : wanted[child.Index, axis];
            var wish = WishOf(child, axis);
            extents[child.Index, axis] = wish.In(new(at, length + wish.Margin), length, 0, default);
            at += TakesRoom(child) ? length + wish.Margin + gap : 0;
        }
    }

    private static float ShareOf(Item item) => float.IsNaN(item.Place.Grow) ? 1 : item.Place.Grow;
}
