using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>The background of a name on the map; the colour of its left edge shows the owner.</summary>
public static class NameTagFace
{
    public const float Height = 26;
    private static readonly Part<SKColor> Part = new(Stretch.Across, new Edges(12, 0, 12, 0), 0, Paint);

    public static void Draw(SKCanvas canvas, SKRect box, SKColor owner) => Part.Draw(canvas, box, owner);

    private static void Paint(SKCanvas canvas, SKRect box, SKColor owner)
    {
        using var shape = Cut.Path(box, Cut.Small, Corners.BottomRight);
        canvas.Fill(shape, Colours.Deep.Mix(owner, 0.08f).WithAlpha(0xE6));
        canvas.Fill(box.FromLeft(3), owner);
    }
}
