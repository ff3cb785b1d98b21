/*
 * Draws a coat of arms that depends only on the seed and the size. Draw picks shield, charge,
 * colours, metal and division by arithmetic on the seed, then paints from back to front: rim,
 * field, division, charge. Shape turns the path data into pixels, so the picture scales with size.
 */
using SkiaSharp;
using Voidrim.Art.Items;

namespace Voidrim.Art;

/// <summary>Coats of arms for leagues: a metal rim, a two-coloured field and one charge.</summary>
public static class Emblem
{
    /// <summary>
    /// Eight pairs, sharing no factor with the stride of 5 in Draw; with a length divisible by 5,
    /// some pairs would come up less evenly.
    /// </summary>
    private static readonly (uint Field, uint Second)[] Fields =
    [
        (0xFF1E5AB8, 0xFF123A7C), (0xFFB82A34, 0xFF6E141E), (0xFF1C7A5A, 0xFF0E4A38), (0xFF5A2FA8, 0xFF34186A),
        (0xFFC86A1C, 0xFF7A3A0C), (0xFF28323E, 0xFF141A22), (0xFF0F7C8E, 0xFF084A58), (0xFF8E1F6A, 0xFF54103E),
    ];

    private static readonly (uint Light, uint Dark)[] Metals =
    [
        (0xFFFFE49A, 0xFFB87A1E), (0xFFF4F8FC, 0xFF8496AA), (0xFFFFC9A0, 0xFFA85A34),
    ];

    public static SKImage Draw(int seed, int size) => Picture.Draw(size, size, canvas =>
    {
        // Different strides through the lists keep neighbours in the list apart.
        seed = Rng.Index(seed);
        // The picks need a seed that is not negative, as a negative remainder would be an invalid
        // index.
        var shield = EmblemShapes.Shields[(seed * 3) % EmblemShapes.Shields.Length];
        var charge = EmblemShapes.Charges[seed % EmblemShapes.Charges.Length];
        // Seeds 0 to 7 give 0, 5, 2, 7, 4, 1, 6, 3. Adding seed / 8 shifts the next run, so 8
        // gives 41 % 8 = 1 and not 0 again.
        var (field, second) = Fields[((seed * 5) + (seed / 8)) % Fields.Length];
        var (light, dark) = Metals[(seed + (seed / 20)) % Metals.Length];

        using var rim = Shape(shield, size, 0.86f, 0);
        using var inner = Shape(shield, size, 0.72f, 0);
        Bevel.Shadow(canvas, rim, size * 0.03f);
        Bevel.Fill(canvas, rim, new(light), new(dark), size * 0.018f);
        Bevel.Fill(canvas, inner, new SKColor(field).Lighter(0.12f), new(second), -size * 0.015f);

        // The division paints past the shield and may rotate the canvas; Restore ends both the
        // clip and the rotation before the charge is drawn.
        canvas.Save();
        canvas.ClipPath(inner, SKClipOperation.Intersect, true);
        PaintDivision(canvas, (seed / 3) % 5, new SKColor(field).Lighter(0.3f).Fade(0.4f), size);
        canvas.Restore();

        using var device = Shape(charge, size, 0.46f, -0.01f);
        Bevel.Shadow(canvas, device, size * 0.02f);
        Bevel.Fill(canvas, device, new(light), new SKColor(dark).Lighter(0.1f), size * 0.013f);
    });

    private static void PaintDivision(SKCanvas canvas, int kind, SKColor colour, float size)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        switch (kind)
        {
            case 0:
                canvas.DrawRect(0, 0, size / 2, size, paint);
                break;
            case 1:
                canvas.DrawRect(0, size * 0.38f, size, size * 0.24f, paint);
                break;
            case 2:
                canvas.RotateDegrees(-45, size / 2, size / 2);
                // Three sizes long, so the turned band still crosses the whole picture.
                canvas.DrawRect(-size, size * 0.36f, size * 3, size * 0.28f, paint);
                break;
            case 3:
                for (var i = 0; i < 12; i += 2)
                {
                    using var ray = new SKPathBuilder();
                    ray.MoveTo(size / 2, size / 2);
                    // Six rays of 30 degrees with equal gaps. The radius of 1.5 sizes reaches
                    // beyond the corners, and false joins the arc to the centre.
                    ray.ArcTo(new SKRect(-size, -size, size * 2, size * 2), i * 30, 30, false);
                    ray.Close();
                    using var path = ray.Detach();
                    canvas.DrawPath(path, paint);
                }

                break;
            default:
                canvas.DrawRect(0, 0, size, size * 0.34f, paint);
                break;
        }
    }

    /// <summary>
    /// Scales 100 path units to size * scale pixels and puts the path's origin near the middle: at
    /// size 200 and scale 0.86 the factor is 1.72. A negative lift moves it up. The caller disposes
    /// of the result.
    /// </summary>
    private static SKPath Shape(string data, float size, float scale, float lift)
    {
        var path = SKPath.ParseSvgPathData(data);
        path.FillType = SKPathFillType.EvenOdd;
        path.Transform(SKMatrix.CreateScaleTranslation(size * scale / 100, size * scale / 100, size / 2, size * (0.49f + lift)));
        return path;
    }
}
