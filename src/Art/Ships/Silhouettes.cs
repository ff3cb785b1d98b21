/*
 * Turns one of five fixed outlines into a flat ship sign, nose up for a known type and nose to the
 * right for a place that is empty or hidden. Both drawing methods get their path from Shape, which
 * picks, turns and scales the outline to the picture, and they dispose of it themselves. Line
 * widths and offsets are fractions of the size, so a sign keeps its proportions at any scale.
 */
using Material.Icons;
using SkiaSharp;
using Voidrim.Art.Items;

namespace Voidrim.Art;

/// <summary>Ships as flat signs: one for each type, and for ships that are missing or hidden.</summary>
public static class Silhouettes
{
    // Pointing up, within ±50.
    private static readonly string[] Types =
    [
        "M0 -48 L7 -10 L10 10 L38 -8 L40 -28 L46 6 L34 22 L12 30 L10 44 L-10 44 L-12 30 L-34 22 L-46 6 L-40 -28 L-38 -8 L-10 10 L-7 -10Z",
        "M-15 -47 L-4 -40 L-4 -2 L4 -2 L4 -40 L15 -47 L19 -8 L25 14 L36 42 L17 34 L12 46 L-12 46 L-17 34 L-36 42 L-25 14 L-19 -8Z",
        "M0 -48 L15 -4 L17 8 L24 8 L24 -6 L30 -22 L36 -6 L36 40 L24 40 L24 24 L17 24 L8 42 L-8 42 L-17 24 L-24 24 L-24 40 L-36 40 L-36 -6 L-30 -22 L-24 -6 L-24 8 L-17 8 L-15 -4Z",
        "M-10 -48 L10 -48 L13 -26 L17 -26 L17 -34 L32 -42 L38 -34 L38 42 L17 42 L17 34 L13 34 L11 44 L-11 44 L-13 34 L-17 34 L-17 42 L-38 42 L-38 -34 L-32 -42 L-17 -34 L-17 -26 L-13 -26Z",
        "M-26 -46 L26 -46 L35 -36 L30 -22 L14 -14 L14 0 L29 12 L29 36 L18 47 L-18 47 L-29 36 L-29 12 L-14 0 L-14 -14 L-30 -22 L-35 -36Z",
    ];

    /// <param name="type">From 1 to 5, as the ship types.</param>
    public static SKImage Draw(int type, SKColor colour, int size) => Picture.Draw(size, size, canvas =>
    {
        using var shape = Shape(type, size, 0);
        Bevel.Shadow(canvas, shape, size * 0.025f);
        Bevel.Fill(canvas, shape, colour.Lighter(0.7f), colour.Darker(0.15f), size * 0.022f);
    });

    /// <summary>The place of a ship that is not there (with a plus), or that may not be seen (with a question mark).</summary>
    public static SKImage Missing(bool hidden, int size) => Picture.Draw(size, size, canvas =>
    {
        var colour = new SKColor(0xFF566F8E);
        using var shape = Shape(3, size, MathF.PI / 2);
        using var dashes = SKPathEffect.CreateDash([size * 0.05f, size * 0.03f], 0);
        using var paint = new SKPaint { IsAntialias = true, Color = hidden ? new SKColor(0xFF1A2A42) : colour.Fade(0.16f) };
        canvas.DrawPath(shape, paint);
        // The same paint first fills and now strokes, so the outline lies over the fill. Only the
        // missing ship gets dashes; the hidden one has a solid line.
        paint.IsStroke = true;
        paint.StrokeWidth = size * 0.014f;
        paint.Color = colour;
        paint.PathEffect = hidden ? null : dashes;
        canvas.DrawPath(shape, paint);
        using var sign = Symbols.Path(hidden ? MaterialIconKind.Help : MaterialIconKind.Plus, new(size / 2f, size / 2f), size * 0.4f);
        Bevel.Fill(canvas, sign, new(0xFFBFD8F0), new(0xFF8BA3BE), size * 0.01f);
    });

    /// <summary>
    /// Types below 1 count as 1, and those above the table wrap round: 0 gives the first outline, 6
    /// the first again, 7 the second.
    /// </summary>
    private static SKPath Shape(int type, int size, float turn)
    {
        var path = SKPath.ParseSvgPathData(Types[(Math.Max(1, type) - 1) % Types.Length]);
        // The turn must come before the shift to the middle, while the outline is still centred on
        // the origin, or it would swing about the picture's corner.
        path.Transform(SKMatrix.CreateRotation(turn));
        // A point at 50 lands 0.46 of the size from the middle, which leaves a margin of 4% on
        // each side.
        path.Transform(SKMatrix.CreateScaleTranslation(size * 0.0092f, size * 0.0092f, size / 2f, size / 2f));
        return path;
    }
}
