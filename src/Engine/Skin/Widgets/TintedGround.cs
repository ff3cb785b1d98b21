using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>A panel whose upper edge is washed with a colour: of its owner, or of what it holds. A nine-slice.</summary>
public static class TintedGround
{
    private const float Wash = 88;
    private static readonly Part<SKColor> Part = new(Stretch.Both, new Edges(28, Wash, 28, 28), 16, Paint);

    public static void Draw(SKCanvas canvas, SKRect box, SKColor colour) => Part.Draw(canvas, box, colour);

    private static void Paint(SKCanvas canvas, SKRect box, SKColor colour)
    {
        using var shape = Cut.Path(box);
        canvas.Shadow(shape, 3, 10, 0.4f);
        canvas.Fill(shape, Colours.Raised);
        canvas.Sheen(shape, colour.Fade(0.34f), Wash);
        Frame.Rim(canvas, box, Colours.Line.Mix(colour, 0.35f));
        canvas.Fill(box.FromTop(2).Without(left: Cut.Large), colour);
    }
}
