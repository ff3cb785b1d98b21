/*
 * Turns outlines into painted hair; HairStyles supplies the shapes and guide lines. Mass fills a
 * shape and runs strands between neighbouring guides, Curls builds one out of small circles, and
 * Plait stacks links along a line that ends in a Lock. Gleam provides the highlights. Mass and
 * Curls draw their random numbers from the person's seed, so that a person keeps the same hair
 * from one drawing to the next.
 */
using SkiaSharp;

namespace Voidrim.Art.People;

/// <summary>How hair is painted: masses combed along guide lines, curls, and plaits.</summary>
internal static class Hair
{
    /// <summary>A shape full of strands, which run between each guide line and the next.</summary>
    /// <param name="isBehind">It hangs in the shadow of the head.</param>
    public static void Mass(Brush brush, Person person, Curve shape, Curve[] guides, float lift = 4, bool isBehind = false)
    {
        var colour = isBehind ? Brush.Dark(person.HairColour, 0.2f) : person.HairColour;
        // Made anew in each call, so the masses of one person start from the same numbers.
        var rng = new Rng(nameof(Hair), person.Seed);
        brush.Solid(shape, colour, 3.5f, lift, () =>
        {
            // Fewer than two guides give no strands, only the plain shape; the cap beneath the
            // locks in HairStyles relies on this.
            for (var i = 1; i < guides.Length; i++)
            {
                var (first, second) = (guides[i - 1], guides[i]);
                // One strand for every 4 units between the middles of the guides, held between 3
                // and 9: a distance of 20 gives 5, and two equal guides still give 3.
                var count = Math.Clamp((int)((first.At(0.5f) - second.At(0.5f)).Length() / 4), 3, 9);
                for (var strand = 0; strand < count; strand++)
                {
                    // Even steps with a shift of up to half a step: strand 2 of 5 lies between 0.4
                    // and 0.5 of the way. The gleam is set another half step on, beside the dark
                    // strokes.
                    var share = (strand + rng.Range(0, 0.5f)) / count;
                    brush.Line(Curve.Between(first, second, share), Brush.Dark(colour, 0.4f).Fade(rng.Range(0.1f, 0.45f)), rng.Range(2, 5));
                    brush.Line(Curve.Between(first, second, share, rng.Range(0, 0.45f), rng.Range(0.8f, 1)),
                        Brush.Dark(colour, 0.62f).Fade(0.8f), 0.7f);
                    var gleam = Curve.Between(first, second, share + (0.5f / count), rng.Range(0.14f, 0.3f), rng.Range(0.46f, 0.62f));
                    // Light comes from the left, so gleams whose middle lies at x below 8 are
                    // stronger.
                    brush.Line(gleam, Gleam(colour).Fade(gleam.At(0.5f).X < 8 ? 0.85f : 0.5f), rng.Range(1.4f, 2.8f));
                }
            }
        });
    }

    /// <summary>One loose lock, thick at its root.</summary>
    private static void Lock(Brush brush, Person person, Curve line, float width) =>
        brush.Solid(line.Thick(width * 0.3f, width, 0), person.HairColour, width / 5, 1.5f,
            () => brush.Line(Curve.Between(line, line, 0, 0.15f, 0.6f), Gleam(person.HairColour).Fade(0.7f), width / 4));

    /// <summary>A shape whose edge and inside are made of curls.</summary>
    public static void Curls(Brush brush, Person person, Curve shape, float size, float lift)
    {
        var (rng, colour, edge) = (new Rng(nameof(Curls), person.Seed), person.HairColour, shape.Points(true));
        List<Curve> bumps = [];
        // Starts far away so that the first point passes the distance test and gets a curl; for an
        // edge that begins at 0,-70 the distance is 560.
        var last = edge[0] * 9;
        foreach (var point in edge)
        {
            if ((point - last).Length() > size * 1.15f)
            {
                last = point;
                bumps.Add(Curve.Circle(point.X, point.Y, size * rng.Range(0.75f, 1)));
                brush.Solid(bumps[^1], colour, 0, lift);
            }
        }

        // A second pass in flat colour goes over the curls and the shape, covering what Solid drew
        // where they overlap, so that the mass reads as one.
        bumps.ForEach(bump => brush.Fill(bump, colour));
        brush.Fill(shape, colour);
        brush.Within(shape, () =>
        {
            // The number of marks falls with the square of the size: 360 at size 5, 250 at size 6.
            // They are scattered over a fixed field, x -62 to 62 and y -80 to 40, so a shape
            // reaching beyond it would stay bare there.
            for (var i = 0; i < 9000 / (size * size); i++)
            {
                var (x, y) = (rng.Range(-62, 62), rng.Range(-80, 40));
                // The chance of light falls towards the lower right: at -40,-60 the random number
                // need only pass -61, so the mark is lit; at 60,30 it would have to pass 93, so
                // the mark is dark.
                var isLit = rng.Range(-50, 50) > x + (y * 0.6f) + 15;
                brush.Moved(x, y).Turned(rng.Range(-70, 20) + (isLit ? 0 : 180)).Scaled(size / 5, size / 5)
                    .Line("-3.4,1.4 -2,-1.8 1,-2.4 3.4,0", isLit ? Gleam(colour).Fade(0.6f) : Brush.Dark(colour, 0.55f).Fade(0.7f), 1.3f);
            }
        });
    }

    public static void Plait(Brush brush, Person person, Curve line, float width)
    {
        const int Links = 13;
        var end = line.At(1);
        Lock(brush.Moved(end.X, end.Y), person, "0,-2 1,9 -2,20", width * 0.8f);
        // Goes from the tip upwards, so that each link overlaps the one below. Both ends count,
        // which makes 14 links.
        for (var i = Links; i >= 0; i--)
        {
            // Even links lean one way and odd ones the other. They shrink towards the tip: at
            // width 16 the scale goes from 1.33 down to 0.93.
            var (at, side, size) = (line.At(i / (float)Links), (i % 2 * 2) - 1, width * (1 - (0.3f * i / Links)) / 12);
            var link = brush.Moved(at.X + (side * 2.4f * size), at.Y).Turned(side * 32).Scaled(size, size);
            link.Solid(
                "|0,-8! 4.4,-1 0,9!", person.HairColour, 1.5f, 1, () => link.Line("-1,-5 -1.6,0 -0.6,5", Gleam(person.HairColour), 1.4f));
        }
    }

    /// <summary>Dark hair shines blue, fair hair warm.</summary>
    private static SKColor Gleam(SKColor colour) => colour == Tones.Black ? new SKColor(0xFF6C7098) : Brush.Light(colour, 0.38f);
}
