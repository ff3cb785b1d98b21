/*
 * Draws the game's name as seven shapes on a grid 100 units high, then scales that grid to the
 * height asked for. Draw walks the letter table from left to right: an entry with points goes
 * through DrawLetter and Outline, and the one without becomes the world from DrawWorld. WidthFor
 * adds up the same table, so the centring follows when a width in it changes. DrawIcon reuses
 * DrawWorld at a scale of its own.
 */
using SkiaSharp;
using Voidrim.Art.Items;

namespace Voidrim.Art;

/// <summary>The name of the game, drawn letter by letter. Its O is a dark world with light behind the rim.</summary>
public static class Wordmark
{
    /// <summary>
    /// Grid units, not pixels: the canvas is scaled instead, so strokes, gaps and shading keep
    /// their proportions at any size.
    /// </summary>
    private const float LetterHeight = 100;
    private const float Stroke = 15;
    private const float Gap = 30;
    /// <summary>
    /// Slightly more than LetterHeight: the disc has a radius of 52 around y = 50, so it reaches 2
    /// units past the other letters above and below.
    /// </summary>
    private const float WorldWidth = 104;

    // Centre lines of the strokes, on a grid where a letter is 100 high. Several strokes are split by null.
    private static readonly (float Width, SKPoint?[] Line)[] Letters =
    [
        (82, [new(5, -8), new(44, 94), new(83, -8)]),
        (WorldWidth, []),
        (Stroke, [new(7.5f, 0), new(7.5f, 100)]),
        (78, [new(7.5f, 7.5f), new(46, 7.5f), new(70.5f, 32), new(70.5f, 68), new(46, 92.5f), new(7.5f, 92.5f), new(7.5f, 0)]),
        (
            78,
            [new(7.5f, 100), new(7.5f, 7.5f), new(53, 7.5f), new(69, 23.5f), new(69, 42), new(53, 58), new(20, 58), null, new(38, 58),
                new(74, 108)]),
        (Stroke, [new(7.5f, 0), new(7.5f, 100)]),
        (98, [new(7.5f, 108), new(7.5f, 6), new(49, 66), new(90.5f, 6), new(90.5f, 108)]),
    ];

    /// <summary>
    /// Gaps lie only between letters, so seven letters have six: 470 + 6 * 30 = 650 units, and a
    /// height of 50 gives a width of 325.
    /// </summary>
    public static float WidthFor(float height) =>
        height / LetterHeight * (Letters.Sum(letter => letter.Width) + (Gap * (Letters.Length - 1)));

    public static void Draw(SKCanvas canvas, SKPoint middle, float height)
    {
        var scale = height / LetterHeight;
        canvas.Save();
        // This moves in the caller's units, so it has to come before the scaling; after that,
        // everything is measured on the grid.
        canvas.Translate(middle.X - (WidthFor(height) / 2), middle.Y - (height / 2));
        canvas.Scale(scale);

        var x = 0f;
        foreach (var (width, line) in Letters)
        {
            canvas.Save();
            canvas.Translate(x, 0);
            // An entry without points marks the O.
            if (line.Length == 0)
            {
                DrawWorld(canvas, new(width / 2, LetterHeight / 2));
            }
            else
            {
                DrawLetter(canvas, line);
            }

            canvas.Restore();
            x += width + Gap;
        }

        canvas.Restore();
    }

    /// <summary>The O alone on a dark plate: the sign of the game on the desktop.</summary>
    public static void DrawIcon(SKCanvas canvas, SKRect box)
    {
        using var plate = new SKPaint { Color = new SKColor(0xFF0C1728), IsAntialias = true };
        canvas.DrawRoundRect(box, box.Width / 6, box.Width / 6, plate);
        canvas.Save();
        canvas.Translate(box.MidX, box.MidY);
        // The disc takes 72 percent of the box's width, so a box 100 wide holds one 72 across. The
        // height is not consulted, so a box much lower than wide would not contain it.
        canvas.Scale(box.Width * 0.72f / WorldWidth);
        DrawWorld(canvas, SKPoint.Empty);
        canvas.Restore();
    }

    /// <summary>
    /// Paints from back to front: glow, shadow, then the filled shape on top of both. The gradient
    /// spans the letter's own 0 to 100, so all letters shade alike.
    /// </summary>
    private static void DrawLetter(SKCanvas canvas, SKPoint?[] line)
    {
        using var shape = Outline(line);
        Bevel.Glow(canvas, shape, Palette.Cyan.Fade(0.22f), 13);
        Bevel.Shadow(canvas, shape, 5);
        using var light = SKShader.CreateLinearGradient(
            new(0, 0), new(0, LetterHeight), [SKColors.White, new(0xFFDCEFFF), new(0xFF86B9DE)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = light, IsAntialias = true };
        canvas.DrawPath(shape, paint);
    }

    /// <summary>Turns centre lines into a filled shape that ends flat at the top and bottom of the letter.</summary>
    private static SKPath Outline(SKPoint?[] line)
    {
        using var builder = new SKPathBuilder();
        var start = true;
        foreach (var point in line)
        {
            if (point is not { } place)
            {
                // The next point opens a new stroke with MoveTo, so no line joins the two parts.
                start = true;
                continue;
            }

            if (start)
            {
                builder.MoveTo(place);
            }
            else
            {
                builder.LineTo(place);
            }

            start = false;
        }

        using var centre = builder.Detach();
        // Miter joins keep corners sharp. Their tips, like strokes that begin at -8 or end at 108,
        // run past the letter until the band below cuts them at 0 and 100.
        using var pen = new SKPaint { IsStroke = true, StrokeWidth = Stroke, StrokeJoin = SKStrokeJoin.Miter };
        using var wide = pen.GetFillPath(centre)!;
        using var box = new SKPathBuilder();
        box.AddRect(new(-50, 0, 200, LetterHeight));
        using var band = box.Detach();
        // Op makes a new path, so its inputs can be disposed here; the caller must dispose the
        // result.
        return wide.Op(band, SKPathOp.Intersect);
    }

    /// <summary>
    /// The body is 9 smaller in radius and shifted by about 6.4 along the diagonal, which leaves a
    /// rim some 15.4 wide at the upper left and 2.6 at the lower right. A diagonal shift beyond 9
    /// would push it over the disc's edge.
    /// </summary>
    private static void DrawWorld(SKCanvas canvas, SKPoint centre)
    {
        const float radius = WorldWidth / 2;
        using var disc = Disc(centre, radius);
        Bevel.Glow(canvas, disc, Palette.Cyan.Fade(0.55f), 17);

        using (var light = SKShader.CreateLinearGradient(
            new(centre.X - radius, centre.Y - radius), new(centre.X + radius, centre.Y + radius),
            [SKColors.White, new(0xFFBDE9FF), new(0xFF2F86B5), new(0xFF12334D)], [0, 0.35f, 0.7f, 1], SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { Shader = light, IsAntialias = true })
        {
            canvas.DrawPath(disc, paint);
        }

        // The dark body sits a little to the lower right, so the lit rim is widest where the light comes from.
        using var body = Disc(new(centre.X + 4.5f, centre.Y + 4.5f), radius - 9);
        using var shade = SKShader.CreateRadialGradient(
            new(centre.X - 14, centre.Y - 14), radius * 1.5f, [new(0xFF0E2A42), Palette.SpaceDark], SKShaderTileMode.Clamp);
        using var dark = new SKPaint { Shader = shade, IsAntialias = true };
        canvas.DrawPath(body, dark);
    }

    private static SKPath Disc(SKPoint centre, float radius)
    {
        using var builder = new SKPathBuilder();
        builder.AddCircle(centre.X, centre.Y, radius);
        return builder.Detach();
    }
}
