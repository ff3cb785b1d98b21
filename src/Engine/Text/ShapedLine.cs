/*
 * Shapes a line of text in one style and keeps the result, so that a repeated text is drawn from
 * the cache. Of is the way in: on a miss the constructor has FontRuns split the text by typeface
 * and adds the runs in the order of the text. While they are added, Width is the place where the
 * next run starts; afterwards it is the width of the line.
 */
using SkiaSharp;
using SkiaSharp.HarfBuzz;

namespace Voidrim.Engine;

/// <summary>One line of text turned into placed glyphs, ready to be drawn in any colour.</summary>
internal sealed class ShapedLine
{
    private const int CacheLimit = 4096;
    private static readonly Dictionary<(string, TextStyle), ShapedLine> Cache = [];
    private static readonly Dictionary<SKTypeface, SKShaper> Shapers = [];

    private readonly List<(SKTextBlob Glyphs, float X)> runs = [];

    private ShapedLine(string text, TextStyle style)
    {
        foreach (var (run, typeface) in FontRuns.Split(text, style.Face))
        {
            Add(run, typeface, style);
        }

        // The space after the last letter does not belong to the word.
        Width = MathF.Max(0, Width - (style.Tracking * style.Size));
    }

    public float Width { get; private set; }

    public static ShapedLine Of(string text, TextStyle style)
    {
        if (Cache.TryGetValue((text, style), out var line))
        {
            return line;
        }

        if (Cache.Count >= CacheLimit)
        {
            // All lines are dropped at once, but not disposed: one that a caller still holds can
            // be drawn.
            Cache.Clear();
        }

        return Cache[(text, style)] = new ShapedLine(style.Capitals ? text.ToUpperInvariant() : text, style);
    }

    public void Draw(SKCanvas canvas, float x, float baseline, SKPaint paint)
    {
        foreach (var (glyphs, offset) in runs)
        {
            canvas.DrawText(glyphs, x + offset, baseline, paint);
        }
    }

    private void Add(string text, SKTypeface typeface, TextStyle style)
    {
        using var font = new SKFont(typeface, style.Size)
        {
            Subpixel = true, Edging = SKFontEdging.Antialias, Hinting = SKFontHinting.None,
        };
        var shaped = ShaperOf(typeface).Shape(text, font);
        var tracking = style.Tracking * style.Size;
        var glyphs = new ushort[shaped.Codepoints.Length];
        var places = new SKPoint[glyphs.Length];
        for (var i = 0; i < glyphs.Length; i++)
        {
            // After shaping, Codepoints holds the glyph numbers of the typeface, not characters.
            glyphs[i] = (ushort)shaped.Codepoints[i];
            places[i] = new(shaped.Points[i].X + (i * tracking), shaped.Points[i].Y);
        }

        using var builder = new SKTextBlobBuilder();
        builder.AddPositionedRun(glyphs, font, places);
        if (builder.Build() is { } blob)
        {
            runs.Add((blob, Width));
        }

        // The space after the run's last glyph is counted too, as another run may follow. At size
        // 20 and tracking 0.1, three glyphs add 6 to the shaped width, and the constructor takes
        // the last 2 back.
        Width += shaped.Width + (glyphs.Length * tracking);
    }

    private static SKShaper ShaperOf(SKTypeface typeface)
    {
        if (!Shapers.TryGetValue(typeface, out var shaper))
        {
            Shapers[typeface] = shaper = new SKShaper(typeface);
        }

        return shaper;
    }
}
