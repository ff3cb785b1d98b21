namespace Voidrim.Engine.Markup;

/// <summary>A piece of one axis, counted to the right or down.</summary>
internal readonly record struct Extent(float Start, float Length)
{
    /// <summary>A point in parts of the length.</summary>
    public float At(float part) => Start + (part * Length);

    public Extent Within(float start, float end) => new(Start + start, Length - start - end);
}

/// <summary>What an element asks for along one axis. What is not given is NaN.</summary>
/// <param name="Start">Distance from the left or upper edge.</param>
/// <param name="End">Distance from the right or lower edge.</param>
/// <param name="Position">Of its origin, seen from the origin of what it stands in.</param>
/// <param name="Length">Its own length.</param>
internal readonly record struct Wish(float Start, float End, float Position, float Length)
{
    public bool IsPlaced => !float.IsNaN(Start) || !float.IsNaN(End) || !float.IsNaN(Position);

    /// <summary>Room that it keeps free at its edges.</summary>
    public float Margin => Known(Start) + Known(End);

    /// <summary>Finds the element's place in the room for it.</summary>
    /// <param name="length">How long it will be; NaN to take what there is.</param>
    /// <param name="pivot">Where its origin lies, in parts of its length.</param>
    /// <param name="parent">Where the origin of what it stands in lies, in parts of the room. What isn't placed gathers there.</param>
    public Extent In(Extent room, float length, float pivot, (float Pivot, float Origin) parent)
    {
        var free = room.Length - Margin;
        length = float.IsNaN(length) ? MathF.Max(0, free) : length;
        if (!float.IsNaN(Position))
        {
            return new(parent.Origin + Position - (pivot * length), length);
        }

        var share = (float.IsNaN(Start), float.IsNaN(End)) switch
        {
            (false, true) => 0,
            (true, false) => 1,
            _ => parent.Pivot,
        };
        return new(MathF.Round(room.Start + Known(Start) + (share * (free - length))), length);
    }

    private static float Known(float distance) => float.IsNaN(distance) ? 0 : distance;
}
