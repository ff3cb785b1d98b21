using SkiaSharp;

namespace Voidrim.Art.Items;

/// <summary>The ground of a goods cell: a cut panel in the colour of its rank.</summary>
internal static class Plate
{
    // The space around the panel, as a part of its size.
    private const float Margin = 0.03f;

    public static SKPath Outline(int size) => Cut(size, Margin, 0.1f);

    /// <summary>Dark and even, so that what lies on it keeps its own colours.</summary>
    public static void Paint(SKCanvas canvas, int rank, int size)
    {
        var colour = Palette.Rank(rank);
        using var outline = Outline(size);
        using var ground = SKShader.CreateLinearGradient(
            new SKPoint(0, 0), new SKPoint(0, size),
            [new SKColor(0xFF101C30).Mix(colour, 0.08f), new SKColor(0xFF0A1424).Mix(colour, 0.34f)], SKShaderTileMode.Clamp);
        using var fill = new SKPaint { IsAntialias = true, IsDither = true, Shader = ground };
        canvas.DrawPath(outline, fill);

        using var line = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = Math.Clamp(size * 0.02f, 1.2f, 4),
            Color = colour.Fade(0.85f) };
        canvas.DrawPath(outline, line);
    }

    // Two opposite corners are cut, as on all panels of the game.
    public static SKPath Cut(float size, float margin, float corner)
    {
        float low = size * margin, high = size - low, cut = size * corner;
        using var path = new SKPathBuilder();
        path.AddPoly(
            [new SKPoint(low + cut, low), new SKPoint(high, low), new SKPoint(high, high - cut), new SKPoint(high - cut, high),
                new SKPoint(low, high), new SKPoint(low, low + cut)],
            true);
        return path.Detach();
    }
}
