/*
 * Cuts medals, badges, stars, frames and shields out of vector paths and gives them a metal look.
 * The public methods each open a picture, gather their paths from Shape, Star or the helpers for
 * digits, symbols and plates, and paint them through Bevel. Layers go from back to front, so the
 * order of the calls decides what covers what. Measures are fractions of the picture's size, which
 * keeps the proportions the same at 32 pixels and at 512. The paths are native objects and are
 * disposed when the drawing callback ends.
 */
using Material.Icons;
using SkiaSharp;
using Voidrim.Art.Items;

namespace Voidrim.Art;

/// <summary>Signs of merit: places, grades, stars and frames.</summary>
public static class Honours
{
    /// <summary>
    /// Place picks from these by position, so the order must stay gold, silver, bronze, steel.
    /// </summary>
    private static readonly (uint Light, uint Dark)[] Metals =
    [
        (0xFFFFE89A, 0xFFD08A1A), (0xFFF6FAFF, 0xFF8A9CB2), (0xFFFFCBA0, 0xFFA85C30), (0xFF8FA6C2, 0xFF3C5068),
    ];

    /// <summary>A medal with the number of a place: gold, silver, bronze, and steel for all others.</summary>
    public static SKImage Place(int place, int size) => Picture.Draw(size, size, canvas =>
    {
        // Places 1, 2 and 3 give index 0, 1 and 2; anything else, zero and negative numbers
        // included, gives 3, the steel.
        var (light, dark) = Metals[place is 1 or 2 ? place - 1 : place == 3 ? 2 : 3];
        // Reaches down to 48 while the rim ends at 37, so once the rim is painted over it only the
        // tails show below.
        using var ribbon = Shape(size, "M-30 0 L-34 46 L-20 38 L-8 48 L0 10 L8 48 L20 38 L34 46 L30 0Z");
        using var rim = Shape(size,
            "M0 -48 L12 -42 L25 -42 L31 -30 L42 -23 L41 -10 L47 2 L39 12 L36 25 L23 28 L14 37 "
            + "L0 34 L-14 37 L-23 28 L-36 25 L-39 12 L-47 2 L-41 -10 L-42 -23 L-31 -30 L-25 -42 L-12 -42Z");
        // A near-complete circle of radius 29 around (0, -6). The arc ends 0.1 beside its start
        // because SVG drops an arc whose two ends are the same point.
        using var field = Shape(size, "M0 -35 A29 29 0 1 1 -0.1 -35Z");
        Bevel.Shadow(canvas, ribbon, size * 0.03f);
        Bevel.Fill(canvas, ribbon, new(place == 1 ? 0xFFE0483A : 0xFF3E7ACF), new(place == 1 ? 0xFF8A1C1C : 0xFF1C3C7A), size * 0.012f);
        Bevel.Shadow(canvas, rim, size * 0.03f);
        Bevel.Fill(canvas, rim, new(light), new(dark), size * 0.02f);
        Bevel.Fill(canvas, field, new SKColor(dark).Darker(0.2f), new SKColor(dark).Darker(0.45f), -size * 0.015f);
        // A place of zero or less leaves the steel medal blank. The digits are centred at 0.44 of
        // the size, which is the field's own centre, -6 on the grid of ±50.
        if (place > 0)
        {
            using var digits = Digits.Path(place, new(size / 2f, size * 0.44f), size * 0.34f, size * 0.46f);
            Bevel.Fill(canvas, digits, SKColors.White, new(light), size * 0.012f);
        }
    });

    /// <summary>A six-sided badge in the colour of a rank, with as many chevrons; from 4 on a star stands over them.</summary>
    public static SKImage Grade(int grade, int size) => Picture.Draw(size, size, canvas =>
    {
        var colour = Palette.Rank(grade);
        using var rim = Shape(size, "M0 -48 L41 -24 L41 24 L0 48 L-41 24 L-41 -24Z");
        using var field = Shape(size, "M0 -39 L33.5 -19.5 L33.5 19.5 L0 39 L-33.5 19.5 L-33.5 -19.5Z");
        Bevel.Shadow(canvas, rim, size * 0.03f);
        Bevel.Fill(canvas, rim, colour.Lighter(0.5f), colour.Darker(0.35f), size * 0.018f);
        Bevel.Fill(canvas, field, colour.Darker(0.6f), colour.Darker(0.82f), -size * 0.015f);

        // Chevrons run from 1 to 3 and then start again under a star: grade 3 has three, grade 4
        // has one and a star, grade 6 has three and a star. Grades below 1 count as 1 here.
        var chevrons = ((Math.Max(1, grade) - 1) % 3) + 1;
        var starred = grade > 3;
        for (var i = 0; i < chevrons; i++)
        {
            // Rows stand 13 apart around the middle and move down by 9 to make room for a star:
            // three rows lie at -13, 0 and 13, or at -4, 9 and 22 with one.
            var y = ((i - ((chevrons - 1) / 2f)) * 13) + (starred ? 9 : 0);
            // Two chevrons give rows at -6.5 and 6.5, so the text must be culture invariant: a
            // decimal comma would be read as a separator between numbers.
            using var chevron = Shape(
                size, FormattableString.Invariant($"M0 {y - 8} L21 {y + 4} L21 {y + 11} L0 {y - 1} L-21 {y + 11} L-21 {y + 4}Z"));
            Bevel.Fill(canvas, chevron, colour.Lighter(0.75f), colour, size * 0.01f);
        }

        if (starred)
        {
            // Rises as chevrons are added, from 0.31 of the size with one to 0.27 with three, to
            // stay clear of the topmost row.
            using var star = Star(size * 0.5f, size * (0.33f - (chevrons * 0.02f)), size * 0.11f);
            Bevel.Fill(canvas, star, SKColors.White, colour.Lighter(0.4f), size * 0.01f);
        }
    });

    /// <summary>A single star, cut from the metal of a colour.</summary>
    public static SKImage Star(SKColor colour, int size) => Picture.Draw(size, size, canvas =>
    {
        // Sits a little below the middle because a five-pointed star reaches a full radius up but
        // only about 0.81 of it down.
        using var star = Star(size / 2f, size * 0.53f, size * 0.44f);
        Bevel.Glow(canvas, star, colour.Fade(0.4f), size * 0.05f);
        Bevel.Shadow(canvas, star, size * 0.03f);
        Bevel.Fill(canvas, star, colour.Lighter(0.7f), colour.Darker(0.2f), size * 0.03f);
    });

    /// <summary>An empty frame in the colour of a rank, to lie over a picture.</summary>
    public static SKImage Frame(int rank, int size) => Picture.Draw(size, size, canvas =>
    {
        var colour = Palette.Rank(rank);
        using var outline = Plate.Outline(size);
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = size * 0.05f, StrokeJoin = SKStrokeJoin.Miter };
        // Turns the stroke into a closed shape of its own, since Bevel works on paths. The band
        // straddles the outline, half its width on either side.
        using var band = paint.GetFillPath(outline)!;
        Bevel.Glow(canvas, band, colour.Fade(0.3f), size * 0.03f);
        Bevel.Fill(canvas, band, colour.Lighter(0.45f), colour.Darker(0.25f), size * 0.012f);
    });

    /// <summary>A crowned shield with the number of a standing; with a star for what raises it.</summary>
    public static SKImage Standing(int? level, int size) => Picture.Draw(size, size, canvas =>
    {
        using var shield = Shape(size, "M-38 -20 L0 -30 L38 -20 L34 18 L0 46 L-34 18Z");
        using var field = Shape(size, "M-31 -14 L0 -22 L31 -14 L28 14 L0 37 L-28 14Z");
        using var crown = Shape(size, "M-26 -24 L-32 -46 L-14 -36 L0 -50 L14 -36 L32 -46 L26 -24 L0 -31Z");
        Bevel.Shadow(canvas, shield, size * 0.03f);
        Bevel.Fill(canvas, shield, new(0xFFFFE89A), new(0xFFC07A14), size * 0.02f);
        Bevel.Fill(canvas, field, new(0xFF6A3AC0), new(0xFF2A1460), -size * 0.012f);
        Bevel.Fill(canvas, crown, new(0xFFFFF0B8), new(0xFFE09A20), size * 0.015f);
        var middle = new SKPoint(size / 2f, size * 0.57f);
        // No level means a star in place of the number; a level of 0 still goes to the digits.
        using var sign = level is { } number
            ? Digits.Path(number, middle, size * 0.28f, size * 0.46f)
            : Star(middle.X, middle.Y, size * 0.2f);
        Bevel.Fill(canvas, sign, SKColors.White, new(0xFFFFDC7A), size * 0.012f);
    });

    /// <summary>"×3" in gold.</summary>
    public static SKImage Multiple(int times, int width, int height) => Picture.Draw(width, height, canvas =>
    {
        using var cross = Symbols.Path(MaterialIconKind.CloseThick, new(width * 0.26f, height * 0.58f), height * 0.6f);
        using var digits = Digits.Path(times, new(width * 0.64f, height / 2f), height * 0.8f, width * 0.6f);
        foreach (var path in (SKPath[])[cross, digits])
        {
            Bevel.Glow(canvas, path, Palette.Amber.Fade(0.5f), height * 0.08f);
            Bevel.Shadow(canvas, path, height * 0.04f);
            Bevel.Fill(canvas, path, new(0xFFFFF4C8), new(0xFFF09A24), height * 0.03f);
        }
    });

    /// <summary>
    /// Ten corners, 36 degrees apart, alternate between the full radius and 0.46 of it. The first
    /// lies at -90 degrees, which is straight up because y grows downwards. The caller owns the
    /// path and must dispose it.
    /// </summary>
    private static SKPath Star(float x, float y, float radius)
    {
        using var path = new SKPathBuilder();
        for (var i = 0; i < 10; i++)
        {
            var (sin, cos) = MathF.SinCos((MathF.PI * i / 5) - (MathF.PI / 2));
            var reach = i % 2 == 0 ? radius : radius * 0.46f;
            var corner = new SKPoint(x + (cos * reach), y + (sin * reach));
            if (i == 0)
            {
                path.MoveTo(corner);
            }
            else
            {
                path.LineTo(corner);
            }
        }

        path.Close();
        return path.Detach();
    }

    // Shapes are drawn around the origin within ±50.
    private static SKPath Shape(float size, string data)
    {
        // Maps the grid to pixels: at size 200 the point (0, -48) lands on (100, 4). The size is a
        // float so that size / 100 keeps its fraction. The caller disposes the path.
        var path = SKPath.ParseSvgPathData(data);
        path.Transform(SKMatrix.CreateScaleTranslation(size / 100, size / 100, size / 2, size / 2));
        return path;
    }
}
