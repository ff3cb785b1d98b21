using SkiaSharp;

namespace Voidrim.Art;

/// <summary>The planets and the sun of one place, as a transparent layer between far gas and near stars.</summary>
public static class Bodies
{
    public static SKImage Draw(int seed, int width, int height) => Picture.Draw(width, height, canvas =>
    {
        var rng = new Rng(nameof(Bodies), seed);
        var sunny = rng.Chance(0.45f);
        if (sunny)
        {
            var star = (SunKind)rng.Below(5);
            Put(size => Sun.Draw(star, seed, size), rng.Range(0.1f, 0.9f), rng.Range(0.05f, 0.3f), rng.Range(0.4f, 0.7f));
        }

        // One large body leans in from an edge; the middle stays free for what happens there.
        var kind = (PlanetKind)rng.Below(6);
        var side = rng.Chance(0.5f) ? rng.Range(0.02f, 0.16f) : rng.Range(0.84f, 0.98f);
        Put(size => Planet.Draw(kind, seed, size), side, rng.Range(0.6f, 0.95f), rng.Range(0.6f, 0.95f));
        Put(size => Planet.Draw(PlanetKind.Moon, seed + 1, size), 1 - side + rng.Range(-0.1f, 0.1f), rng.Range(0.15f, 0.5f),
            rng.Range(0.08f, 0.16f));

        void Put(Func<int, SKImage> draw, float x, float y, float part)
        {
            var size = Math.Max(8, (int)(part * height));
            using var body = draw(size);
            canvas.Place(body, (x * width) - (size / 2f), (y * height) - (size / 2f));
        }
    });
}
