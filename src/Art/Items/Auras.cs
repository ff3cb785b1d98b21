/*
 * Draws one of several kinds of light pattern, with random variation, into a square of the given
 * size. The pattern is first built as a path around the origin in units of a hundredth of that
 * size, then scaled and moved to the middle. It is built only once, so both passes follow the same
 * random lines and the sharp one lies exactly on its glow. The numbers come from the caller's
 * generator, so the order of the draws decides the picture.
 */
using SkiaSharp;

namespace Voidrim.Art.Items;

/// <summary>Fields of light, drawn twice: once blurred as a glow and once sharp.</summary>
internal static class Auras
{
    public static void Paint(SKCanvas canvas, Aura aura, SKColor colour, Rng rng, float size)
    {
        using var lines = Lines(aura, rng);
        // Scales the path and not the canvas, so the stroke widths and the blur below are given in
        // final pixels.
        lines.Transform(SKMatrix.CreateScaleTranslation(size / 100, size / 100, size / 2, size / 2));
        var solid = aura is Aura.Burst;
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, size * 0.03f);
        using var paint = new SKPaint
        {
            IsAntialias = true,
            IsStroke = !solid,
            StrokeWidth = size * 0.03f,
            StrokeCap = SKStrokeCap.Round,
            BlendMode = SKBlendMode.Plus,
            MaskFilter = blur,
            Color = colour.Fade(solid ? 0.35f : 0.6f),
        };
        canvas.DrawPath(lines, paint);
        paint.MaskFilter = null;
        paint.StrokeWidth = size * 0.012f;
        paint.Color = colour.Lighter(0.4f).Fade(solid ? 0.14f : 0.5f);
        canvas.DrawPath(lines, paint);
    }

    /// <summary>All within ±50 around the middle.</summary>
    private static SKPath Lines(Aura aura, Rng rng)
    {
        using var path = new SKPathBuilder();
        // Drawn for every kind, even those that do not use it; moving it would shift all later
        // random numbers.
        var turn = rng.Range(0, MathF.Tau);
        switch (aura)
        {
            case Aura.Burst:
                for (var i = 0; i < 11; i++)
                {
                    float angle = turn + (MathF.Tau * (i + rng.Range(-0.2f, 0.2f)) / 11), width = rng.Range(0.08f, 0.2f);
                    path.MoveTo(0, 0);
                    // At 80 the wedges end beyond the corners of the square, about 70.7 from the
                    // middle, so their outer edges stay out of sight.
                    path.LineTo(At(angle - width, 80));
                    path.LineTo(At(angle + width, 80));
                    path.Close();
                }

                break;
            case Aura.Rings:
                for (var i = 0; i < 4; i++)
                {
                    float radius = 20 + (i * 10);
                    // Arcs take degrees, hence the rough factor of 57 for the radians in turn. A
                    // sweep below 360 leaves each ring open.
                    path.AddArc(new(-radius, -radius, radius, radius), (turn * 57) + (i * 70), rng.Range(150, 290));
                }

                break;
            case Aura.Cells:
                for (var row = -3; row <= 3; row++)
                {
                    for (var column = -3; column <= 3; column++)
                    {
                        if (rng.Chance(0.62f))
                        {
                            // Odd rows shift by half a column. For negative odd rows the remainder
                            // is -1, so they shift left instead, which still fits the grid because
                            // the two shifts differ by one whole column, 17.3.
                            AddCell(path, (column * 17.3f) + (row % 2 * 8.65f), row * 15, 9.2f);
                        }
                    }
                }

                break;
            case Aura.Streaks:
                for (var i = 0; i < 12; i++)
                {
                    float x = rng.Range(-60, 40), y = rng.Range(-50, 50), length = rng.Range(14, 46);
                    path.MoveTo(x, y);
                    path.LineTo(x + length, y - (length * 0.7f));
                }

                break;
            case Aura.Orbits:
                for (var i = 0; i < 3; i++)
                {
                    using var orbit = new SKPathBuilder();
                    orbit.AddOval(new(-46, -17, 46, 17));
                    using var ellipse = orbit.Detach();
                    // Turned alone, before it joins the others. Steps of 60 degrees suffice, as an
                    // ellipse repeats after 180.
                    ellipse.Transform(SKMatrix.CreateRotation(turn + (i * MathF.PI / 3)));
                    path.AddPath(ellipse);
                }

                break;
            case Aura.Bolts:
                for (var i = 0; i < 6; i++)
                {
                    var angle = turn + (MathF.Tau * i / 6);
                    path.MoveTo(At(angle, 12));
                    for (float reach = 20; reach < 62; reach += 9)
                    {
                        // Strays from the bolt's fixed angle and not from the last point, so a
                        // bolt zigzags without drifting off. The points lie at 20, 29, 38, 47 and
                        // 56.
                        path.LineTo(At(angle + rng.Range(-0.28f, 0.28f), reach));
                    }
                }

                break;
            case Aura.Sparks:
                for (var i = 0; i < 34; i++)
                {
                    float angle = rng.Range(0, MathF.Tau), reach = rng.Range(18, 56);
                    path.MoveTo(At(angle, reach));
                    path.LineTo(At(angle, reach + rng.Range(2, 8)));
                }

                break;
            default:
                for (var i = -3; i <= 3; i++)
                {
                    path.MoveTo(-55, i * 13);
                    for (var x = -45; x <= 55; x += 20)
                    {
                        // Each piece ends on the line's own height at x + 5, so the pieces join. A
                        // curve rises only half as far as its control point, at most 6.5, which is
                        // half the distance between lines.
                        path.QuadTo(x - 5, (i * 13) + (MathF.Sin((x * 0.12f) + turn + (i * 0.5f)) * 13), x + 5, i * 13);
                    }
                }

                break;
        }

        return path.Detach();
    }

    private static void AddCell(SKPathBuilder path, float x, float y, float radius)
    {
        for (var i = 0; i < 6; i++)
        {
            // The extra 30 degrees puts upright sides to the left and right, where neighbours in a
            // row face each other.
            var corner = At((MathF.Tau * i / 6) + (MathF.PI / 6), radius);
            if (i == 0)
            {
                path.MoveTo(corner.X + x, corner.Y + y);
            }
            else
            {
                path.LineTo(corner.X + x, corner.Y + y);
            }
        }

        path.Close();
    }

    private static SKPoint At(float angle, float distance) => new(MathF.Cos(angle) * distance, MathF.Sin(angle) * distance);
}
