using System.Numerics;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine.Markup;

/// <summary>How an element places what is in it.</summary>
internal enum Flow
{
    /// <summary>Each for itself, one over the other.</summary>
    Free,
    Row,
    Column,
    Tiles,
}

/// <summary>Where the elements of a row or column stand if they don't fill it.</summary>
internal enum Packing
{
    Start,
    Centre,
    End,
    Spread,
}

/// <summary>Where an element wants to be, and how it places what is in it.</summary>
internal sealed record Place
{
    private const string Anchor = "Anchor";

    public required Wish Across { get; init; }

    public required Wish Down { get; init; }

    /// <summary>Share of the free room in a row or column; NaN if it isn't given.</summary>
    public required float Grow { get; init; }

    /// <summary>Where the origin of a plain element lies, in parts of the box, y counting up. A widget has a pivot of its own.</summary>
    public Vector2 Pivot { get; init; } = Pivots.Centre;

    public Flow Flow { get; init; }

    public Packing Packing { get; init; }

    public Edges Padding { get; init; }

    public Vector2 Gap { get; init; }

    /// <summary>Room for each tile; 0 to share what there is.</summary>
    public Vector2 Cell { get; init; }

    public int Columns { get; init; } = 1;

    public static bool IsAnchor(string tag) => tag.StartsWith(Anchor, StringComparison.Ordinal);

    /// <summary>Takes only what says where the element is.</summary>
    public static Place ReadOuter(Element element) => new()
    {
        Across = Wish(element, "left", "right", "x", "width", 1),
        Down = Wish(element, "top", "bottom", "y", "height", -1),
        Grow = Take(element, "grow", float.NaN),
    };

    /// <param name="isPlain">It makes no component of its own, which would want its attributes too.</param>
    public static Place Read(Element element, bool isPlain)
    {
        var place = ReadOuter(element) with { Padding = PaddingOf(element) };
        place = isPlain ? place with { Pivot = Take(element, "pivot", PivotOf(element.Tag)) } : place;
        var flow = FlowOf(element);
        return flow switch
        {
            Flow.Free => place,
            Flow.Tiles => place with
            {
                Flow = flow,
                Gap = Take(element, "gap", Vector2.Zero, isPlain),
                Cell = Take(element, "cell", Vector2.Zero, isPlain),
                Columns = Math.Max(1, Take(element, "columns", 1, isPlain)),
            },
            _ => place with { Flow = flow, Gap = Take(element, "gap", Vector2.Zero), Packing = Take(element, "pack", Packing.Start) },
        };
    }

    private static Flow FlowOf(Element element) => element.Tag switch
    {
        "Row" => Flow.Row,
        "Column" => Flow.Column,
        "Grid" => Flow.Tiles,
        "ScrollView" => Take(element, "way", ScrollWay.Down, remove: false) switch
        {
            ScrollWay.Down => Flow.Column,
            ScrollWay.Across => Flow.Row,
            _ => Flow.Free,
        },
        _ => Flow.Free,
    };

    private static Vector2 PivotOf(string tag) =>
        !IsAnchor(tag) || tag == "AnchorCenter"
            ? Pivots.Centre
            : (Vector2?)Values.Read(typeof(Vector2), tag[Anchor.Length..]) ?? Pivots.Centre;

    private static Edges PaddingOf(Element element)
    {
        if (element.Take("padding") is not { } text)
        {
            return default;
        }

        return Values.Numbers(text) switch
        {
            [var all] => new(all),
            [var across, var down] => new(across, down, across, down),
            [var left, var top, var right, var bottom] => new(left, top, right, bottom),
            _ => throw element.Error($"padding=\"{text}\": write one number, two (across, down) or four (left, top, right, bottom)"),
        };
    }

    private static Wish Wish(Element element, string start, string end, string position, string length, int sign)
    {
        var size = Take(element, "size", new Vector2(float.NaN), remove: false);
        return new(
            Take(element, start, float.NaN), Take(element, end, float.NaN), sign * Take(element, position, float.NaN),
            Take(element, length, sign > 0 ? size.X : size.Y));
    }

    private static T Take<T>(Element element, string attribute, T without, bool remove = true)
        where T : struct
    {
        if (!element.Attributes.TryGetValue(attribute, out var text))
        {
            return without;
        }

        if (remove)
        {
            element.Attributes.Remove(attribute);
        }

        return Values.Read(typeof(T), text) is T value ? value : throw element.Error(Values.Complaint(typeof(T), attribute, text));
    }
}
