/*
 * Paints an empty tooltip box through Part and then hangs a small triangle under the middle of its
 * lower edge.
 */
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>The background of a tooltip, with a pointer towards what it explains.</summary>
public static class TipFace
{
    private static readonly Part Part = new(Stretch.Both, new Edges(24, 40, 24, 24), 20, Paint);

    public static void Draw(SKCanvas canvas, SKRect box)
    {
        Part.Draw(canvas, box);
        // Comes after the box, because it has to cover a piece of the rim.
        Pointer(canvas, new(box.MidX, box.Bottom));
    }

    private static void Paint(SKCanvas canvas, SKRect box)
    {
        using var shape = Cut.Path(box);
        canvas.Shadow(shape, 4, 16, 0.7f);
        canvas.Fill(shape, new SKColor(0xFF15273F));
        canvas.Sheen(shape, new SKColor(0xFF1D3554), 40);
        Frame.Rim(canvas, box, Colours.LineStrong);
    }

    private static void Pointer(SKCanvas canvas, SKPoint top)
    {
        using var builder = new SKPathBuilder();
        // Starts 1 above the edge to hide the rim there and ends 9 below it. The path stays open,
        // so the outline draws no line across the top.
        builder.AddPoly([new(top.X - 10, top.Y - 1), new(top.X, top.Y + 9), new(top.X + 10, top.Y - 1)], false);
        using var shape = builder.Detach();
        canvas.Fill(shape, new SKColor(0xFF15273F));
        canvas.Outline(shape, Colours.LineStrong);
    }
}
