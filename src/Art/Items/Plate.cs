using SkiaSharp;

namespace Voidrim.Art.Items;

/// <summary>The ground of a goods cell: a cut panel that glows in the colour of its rank.</summary>
internal static class Plate
{
    // The space around the panel, as a part of its size.
    private const float Margin = 0.03f;

    public static SKPath Outline(int size) => Cut(size, Margin, 0.1f);

    public static void Paint(SKCanvas canvas, int rank, int size)
    {
        SKColor colour = Palette.Rank(rank);
        using SKPath outline = Outline(size);
        using SKShader ground = SKShader.CreateLinearGradient(
            new SKPoint(0, 0), new SKPoint(0, size), [new SKColor(0xFF13243C).Mix(colour, 0.1f), new SKColor(0xFF0A1424).Mix(colour, 0.42f)], SKShaderTileMode.Clamp);
        using SKShader light = SKShader.CreateRadialGradient(
            new SKPoint(size * 0.5f, size * 0.55f), size * 0.52f, [colour.Fade(0.5f), colour.Fade(0)], SKShaderTileMode.Clamp);
        using SKPaint fill = new() { IsAntialias = true, Shader = ground };
        canvas.DrawPath(outline, fill);
        fill.Shader = light;
        canvas.DrawPath(outline, fill);

        canvas.Save();
        canvas.ClipPath(outline, SKClipOperation.Intersect, true);
        Rays(canvas, colour, rank, size);
        canvas.Restore();

        using SKPaint line = new() { IsAntialias = true, IsStroke = true, StrokeWidth = MathF.Max(1, size * 0.018f), Color = colour.Fade(0.85f) };
        canvas.DrawPath(outline, line);
        using SKPath inner = Cut(size, Margin * 2, 0.085f);
        line.StrokeWidth = MathF.Max(0.5f, size * 0.008f);
        line.Color = SKColors.White.Fade(0.14f);
        canvas.DrawPath(inner, line);
    }

    // Higher ranks have more and stronger rays behind the goods.
    private static void Rays(SKCanvas canvas, SKColor colour, int rank, int size)
    {
        using SKPaint paint = new() { IsAntialias = true, Color = colour.Fade(0.035f * (rank - 1)) };
        int count = 6 + rank;
        for (int i = 0; i < count; i++)
        {
            (float sinA, float cosA) = MathF.SinCos(MathF.Tau * i / count);
            (float sinB, float cosB) = MathF.SinCos(MathF.Tau * (i + 0.45f) / count);
            using SKPathBuilder ray = new();
            ray.MoveTo(size / 2f, size * 0.55f);
            ray.LineTo((size / 2f) + (cosA * size), (size * 0.55f) + (sinA * size));
            ray.LineTo((size / 2f) + (cosB * size), (size * 0.55f) + (sinB * size));
            ray.Close();
            using SKPath path = ray.Detach();
            canvas.DrawPath(path, paint);
        }
    }

    // Two opposite corners are cut, as on all panels of the game.
    public static SKPath Cut(float size, float margin, float corner)
    {
        float low = size * margin, high = size - low, cut = size * corner;
        using SKPathBuilder path = new();
        path.AddPoly(
            [new SKPoint(low + cut, low), new SKPoint(high, low), new SKPoint(high, high - cut), new SKPoint(high - cut, high), new SKPoint(low, high), new SKPoint(low, low + cut)],
            true);
        return path.Detach();
    }
}
