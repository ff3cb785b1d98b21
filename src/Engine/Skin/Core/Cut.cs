using SkiaSharp;

namespace Voidrim.Engine.Skin;

[Flags]
public enum Corners
{
    None = 0,
    TopLeft = 1,
    TopRight = 2,
    BottomRight = 4,
    BottomLeft = 8,

    /// <summary>The usual pair: it follows the light from the upper left.</summary>
    Diagonal = TopLeft | BottomRight,
    All = 15,
}

/// <summary>The one shape of the game: a rectangle with some corners cut off at 45 degrees.</summary>
public static class Cut
{
    /// <summary>For windows, panels, cards and buttons.</summary>
    public const float Large = 10;

    /// <summary>For everything lower than 40 px.</summary>
    public const float Small = 6;

    public static SKPath Path(SKRect box, float size = Large, Corners corners = Corners.Diagonal)
    {
        using var builder = new SKPathBuilder();
        float At(Corners corner) => corners.HasFlag(corner) ? size : 0;

        var (topLeft, topRight) = (At(Corners.TopLeft), At(Corners.TopRight));
        var (bottomRight, bottomLeft) = (At(Corners.BottomRight), At(Corners.BottomLeft));

        builder.MoveTo(box.Left + topLeft, box.Top);
        builder.LineTo(box.Right - topRight, box.Top);
        builder.LineTo(box.Right, box.Top + topRight);
        builder.LineTo(box.Right, box.Bottom - bottomRight);
        builder.LineTo(box.Right - bottomRight, box.Bottom);
        builder.LineTo(box.Left + bottomLeft, box.Bottom);
        builder.LineTo(box.Left, box.Bottom - bottomLeft);
        builder.LineTo(box.Left, box.Top + topLeft);
        builder.Close();
        return builder.Detach();
    }
}
