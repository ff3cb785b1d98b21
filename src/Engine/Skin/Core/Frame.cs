using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>The thin technical lines around a surface.</summary>
public static class Frame
{
    private const float Arm = 14;

    /// <summary>A one pixel line just inside the edge, with a lit inner line under the top.</summary>
    public static void Rim(SKCanvas canvas, SKRect box, SKColor line, float cut = Cut.Large, Corners corners = Corners.Diagonal)
    {
        using var edge = Cut.Path(box.Shrink(0.5f), cut, corners);
        canvas.Outline(edge, line);

        var left = box.Left + (corners.HasFlag(Corners.TopLeft) ? cut : 1);
        var right = box.Right - (corners.HasFlag(Corners.TopRight) ? cut : 1);
        canvas.Line(left, box.Top + 1.5f, right, box.Top + 1.5f, Colours.Shine);
    }

    /// <summary>Brighter strokes along the two cut corners: the mark of a raised surface.</summary>
    public static void Braces(SKCanvas canvas, SKRect box, SKColor colour, float cut = Cut.Large, float arm = Arm)
    {
        var edge = box.Shrink(0.5f);
        using var builder = new SKPathBuilder();
        builder.MoveTo(edge.Left, edge.Top + cut + arm);
        builder.LineTo(edge.Left, edge.Top + cut);
        builder.LineTo(edge.Left + cut, edge.Top);
        builder.LineTo(edge.Left + cut + arm, edge.Top);
        builder.MoveTo(edge.Right, edge.Bottom - cut - arm);
        builder.LineTo(edge.Right, edge.Bottom - cut);
        builder.LineTo(edge.Right - cut, edge.Bottom);
        builder.LineTo(edge.Right - cut - arm, edge.Bottom);
        using var strokes = builder.Detach();
        canvas.Outline(strokes, colour, 1.5f);
    }
}
