using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>The background of one side's name and strength in a battle. The right side is mirrored.</summary>
public static class SidePlateFace
{
    private static readonly Part<bool> Part = new(Stretch.None, default, 4, Paint);

    public static void Draw(SKCanvas canvas, SKRect box, bool right) => Part.Draw(canvas, box, right);

    private static void Paint(SKCanvas canvas, SKRect box, bool right)
    {
        using var shape = Cut.Path(box, Cut.Large, right ? Corners.BottomLeft : Corners.BottomRight);
        canvas.Fill(shape, Colours.Panel.Fade(0.94f));
        using var edge = Cut.Path(box.Shrink(0.5f), Cut.Large, right ? Corners.BottomLeft : Corners.BottomRight);
        canvas.Outline(edge, Colours.Line);
    }
}
