/*
 * Draws square overlays for maps as images whose measures scale with the requested size. The ring
 * marks share one routine that lays a sharp line over a blurred one, and differ only in margin,
 * thickness, number of arcs and sweep. Pointed shapes are written on a grid of 100 units around
 * the origin, then turned and scaled into pixels by one helper. Each call builds its picture from
 * its arguments alone, and brushes, paths and the inner ring image are disposed once drawn.
 */
using SkiaSharp;
using Voidrim.Art.Items;

namespace Voidrim.Art;

/// <summary>Marks on maps: rings of choice and reach, and arrows.</summary>
public static class Marks
{
    /// <summary>Four arcs around a chosen thing.</summary>
    public static SKImage Arcs(SKColor colour, int size) => Ringed(colour, size, 0.05f, 0.035f, 4, 56);

    /// <summary>The same, stronger: around what can be taken.</summary>
    public static SKImage Target(SKColor colour, int size) => Ringed(colour, size, 0.03f, 0.07f, 4, 50);

    /// <summary>A closed ring of light around what is one's own.</summary>
    public static SKImage Ring(SKColor colour, int size) => Ringed(colour, size, 0.05f, 0.035f, 1, 360);

    /// <summary>A thin ring with a faint field: how far something reaches.</summary>
    public static SKImage Reach(SKColor colour, int size) => Picture.Draw(size, size, canvas =>
    {
        float middle = size / 2f, radius = size * 0.49f;
        using var field = SKShader.CreateRadialGradient(
            new(middle, middle), radius, [colour.Fade(0.02f), colour.Fade(0.04f), colour.Fade(0.2f)], [0, 0.7f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = field };
        canvas.DrawCircle(middle, middle, radius, paint);
        // The shader has to go before the rim is drawn, as a paint with a shader ignores the hue
        // of its Color.
        paint.Shader = null;
        paint.IsStroke = true;
        // Below 250 pixels the share of the size would be thinner than 1.5, so the floor takes
        // over: size 100 gives 1.5 rather than 0.6, and size 500 gives 3.
        paint.StrokeWidth = MathF.Max(1.5f, size * 0.006f);
        paint.Color = colour.Fade(0.85f);
        // Pulled in by a whole stroke, so the line lies fully within the field.
        canvas.DrawCircle(middle, middle, radius - paint.StrokeWidth, paint);
    });

    /// <summary>Where a ship is sent: a cross of four points in a ring.</summary>
    public static SKImage Aim(SKColor colour, int size) => Picture.Draw(size, size, canvas =>
    {
        // The arcs are centred on the diagonals, each covering 50 degrees, which leaves gaps of 40
        // degrees straight up, down, left and right.
        using (var arcs = Ringed(colour, size, 0.16f, 0.03f, 4, 50))
        {
            canvas.Place(arcs, 0, 0);
        }

        for (var i = 0; i < 4; i++)
        {
            // A triangle from 40 to 20 units out with its tip towards the middle. The ring is at
            // about 31 units, so each point passes through one of its gaps.
            using var point = Polygon(size, [new(-6, -40), new(6, -40), new(0, -20)], i * 90);
            Bevel.Fill(canvas, point, colour.Lighter(0.5f), colour, size * 0.01f);
        }
    });

    /// <param name="turn">In degrees clockwise from right.</param>
    public static SKImage Arrow(SKColor colour, float turn, int size) => Picture.Draw(size, size, canvas =>
    {
        // The farthest corner is 42 units from the origin, so at any turn at least 8 of the 50
        // remain for the shadow.
        using var arrow = Polygon(size, [new(-36, -13), new(4, -13), new(4, -32), new(42, 0), new(4, 32), new(4, 13), new(-36, 13)], turn);
        Bevel.Shadow(canvas, arrow, size * 0.03f);
        Bevel.Fill(canvas, arrow, colour.Lighter(0.5f), colour.Darker(0.2f), size * 0.025f);
    });

    /// <summary>Rays of light that turn behind something precious.</summary>
    public static SKImage Rays(SKColor colour, int size) => Picture.Draw(size, size, canvas =>
    {
        var middle = size / 2f;
        using var fade = SKShader.CreateRadialGradient(new(middle, middle), middle,
            [colour.Lighter(0.5f).Fade(0.9f), colour.Fade(0.5f), colour.Fade(0)], [0, 0.4f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = fade };
        for (var i = 0; i < 14; i++)
        {
            // Wide and narrow rays alternate, which closes cleanly only with an even count. The
            // picture repeats itself after a seventh of a turn.
            var half = i % 2 == 0 ? 5 : 2.6f;
            using var ray = Polygon(size, [new(0, 0), new(50, -half), new(50, half)], i * 360f / 14);
            canvas.DrawPath(ray, paint);
        }

        using var heart = SKShader.CreateRadialGradient(
            new(middle, middle), middle * 0.6f, [colour.Lighter(0.7f).Fade(0.8f), colour.Fade(0)], SKShaderTileMode.Clamp);
        // The same paint is reused with a new shader, and drawn last so that the core covers the
        // point where the rays meet.
        paint.Shader = heart;
        canvas.DrawCircle(middle, middle, middle * 0.6f, paint);
    });

    /// <summary>
    /// Draws the arcs twice with one paint: first wide, blurred and half transparent, then at 0.6
    /// of the width, sharp and lighter. The change of paint at the end of the first pass is what
    /// makes the second differ.
    /// </summary>
    private static SKImage Ringed(
        SKColor colour, int size, float margin, float width, int arcs, float sweep) => Picture.Draw(size, size, canvas =>
    {
        float low = size * margin, stroke = size * width;
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, stroke * 0.8f);
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = stroke, Color = colour.Fade(0.5f),
            MaskFilter = blur };
        for (var pass = 0; pass < 2; pass++)
        {
            for (var i = 0; i < arcs; i++)
            {
                // The box is inset by a full stroke beyond the margin, as half of the stroke and
                // the blur fall outside the arc's line. Angles start at the right and run
                // clockwise: 4 arcs of 56 degrees cover 17 to 73, 107 to 163 and so on, and one of
                // 360 closes the ring.
                canvas.DrawArc(new(low + stroke, low + stroke, size - low - stroke, size - low - stroke),
                    (i * 360f / arcs) + 45 - (sweep / 2), sweep, false, paint);
            }

            paint.MaskFilter = null;
            paint.StrokeWidth = stroke * 0.6f;
            paint.Color = colour.Lighter(0.3f);
        }
    });

    // Drawn around the origin within ±50, pointing right.
    private static SKPath Polygon(int size, SKPoint[] corners, float turn)
    {
        using var builder = new SKPathBuilder();
        builder.AddPoly(corners, true);
        var path = builder.Detach();
        // The turn must come before the move, since it goes around the origin. With size 200 and
        // turn 90 the corner (42, 0) becomes (0, 42) and then (100, 184). The caller owns the path
        // and disposes it.
        path.Transform(SKMatrix.CreateRotationDegrees(turn));
        path.Transform(SKMatrix.CreateScaleTranslation(size / 100f, size / 100f, size / 2f, size / 2f));
        return path;
    }
}
