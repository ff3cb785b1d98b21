/*
 * Measures the text first, hangs a box of the resulting height above a point, and draws
 * background, pointer, title and text in that order. The height and the layout inside use the same
 * padding, title line and gap of 4, so they must change together.
 */
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>A short explanation beside the thing it explains; as high as its text needs.</summary>
public static class Tooltip
{
    private const float Padding = 16;
    private static readonly Part Part = new(Stretch.Both, new Edges(24, 40, 24, 24), 20, Paint);

    /// <param name="tip">The point it speaks of; the box hangs above it.</param>
    public static void Draw(SKCanvas canvas, SKPoint tip, float width, string title, string text)
    {
        // The text is measured at the width it will be wrapped to: 208 for a box of 240.
        var height = (2 * Padding) + TextStyle.Label.LineHeight + 4 + Write.Measure(text, TextStyle.Body, width - (2 * Padding)).Height;
        // The lower edge stands 12 above the point and the pointer reaches 9 below that edge, so 3
        // stay free.
        var box = SKRect.Create(MathF.Round(tip.X - (width / 2)), tip.Y - height - 12, width, height);

        Part.Draw(canvas, box);
        // Takes the x of the point itself, since the middle of the box has been rounded.
        Pointer(canvas, new(tip.X, box.Bottom));
        var inner = box.Shrink(Padding);
        canvas.Text(title, inner.FromTop(TextStyle.Label.LineHeight), TextStyle.Label, Colours.Cyan);
        canvas.Paragraph(text, inner.Without(top: TextStyle.Label.LineHeight + 4), TextStyle.Body, Colours.Text);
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
        builder.AddPoly([new(top.X - 10, top.Y - 1), new(top.X, top.Y + 9), new(top.X + 10, top.Y - 1)], false);
        using var shape = builder.Detach();
        canvas.Fill(shape, new SKColor(0xFF15273F));
        canvas.Outline(shape, Colours.LineStrong);
    }
}
