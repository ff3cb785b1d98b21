using System.Numerics;
using SkiaSharp;
using Voidrim.Art.Space;

namespace Voidrim.Art;

/// <summary>The feeling of a piece of space.</summary>
public enum BackdropMood
{
    Calm,
    Violet,
    Ember,
    Teal,
}

/// <summary>Deep space in three layers that move at different speeds when the map is dragged. Every layer tiles.</summary>
public static class Backdrop
{
    /// <summary>The opaque layer behind all others: gas and the farthest stars.</summary>
    /// <param name="mood">Its colours.</param>
    /// <param name="seed">Its clouds and stars.</param>
    /// <param name="width">Of the picture.</param>
    /// <param name="height">Of the picture.</param>
    /// <param name="hasBrightStars">They stand elsewhere in each size; a picture with a place for everything sets its own.</param>
    public static SKImage Base(BackdropMood mood, int seed = 0, int width = 2000, int height = 1100, bool hasBrightStars = true)
    {
        var sky = Sky.Of(mood);
        var rng = new Rng(nameof(Base) + mood, seed);
        using var gas = Picture.Compute(
            width, height, new BasePixels(sky, new Nebula(sky, width, height, rng.Below(1000), 0), width, height));
        return Picture.Draw(width, height, canvas =>
        {
            canvas.Place(gas, 0, 0);
            var area = width * height;
            StarField.Paint(canvas, rng, width, height, area / 700, 1f);
            StarField.PaintBright(canvas, rng, width, height, hasBrightStars ? area / 250_000 : 0, 26);
        });
    }

    /// <summary>A transparent layer of thin dust and small stars.</summary>
    public static SKImage Dust(BackdropMood mood, int seed = 0, int width = 2000, int height = 1100)
    {
        var sky = Sky.Of(mood);
        var rng = new Rng(nameof(Dust) + mood, seed);
        using var gas = Picture.Compute(
            width, height, new DustPixels(new Nebula(sky, width, height, rng.Below(1000), 0.12f), width, height));
        return Picture.Draw(width, height, canvas =>
        {
            canvas.Place(gas, 0, 0);
            StarField.Paint(canvas, rng, width, height, width * height / 5000, 1.1f);
        });
    }

    /// <summary>A transparent layer of near, bright stars.</summary>
    public static SKImage Stars(BackdropMood mood, int seed = 0, int width = 2000, int height = 1100)
    {
        var rng = new Rng(nameof(Stars) + mood, seed);
        return Picture.Draw(width, height, canvas =>
        {
            StarField.Paint(canvas, rng, width, height, width * height / 14_000, 1.7f);
            StarField.PaintBright(canvas, rng, width, height, width * height / 160_000, 46);
        });
    }

    private readonly struct BasePixels(Sky sky, Nebula nebula, int width, int height) : IPixels
    {
        // White text must stay readable on the brightest cloud.
        private const float Brightest = 0.44f;

        public Vector4 At(int x, int y)
        {
            var gas = nebula.At((float)x / width, (float)y / height);

            // A grain of less than one step of brightness hides the bands of slow dark gradients.
            var grain = (Noise.Cell(x, y) - 0.5f) / 160;
            return new Vector4(sky.Deep + (sky.Cloud * 0.09f) + Dim(gas) + new Vector3(grain), 1);
        }

        // Compresses the strongest channel and keeps the hue.
        private static Vector3 Dim(Vector4 gas)
        {
            var strongest = MathF.Max(gas.X, MathF.Max(gas.Y, gas.Z));
            return new Vector3(gas.X, gas.Y, gas.Z) * (Brightest / (strongest + Brightest));
        }
    }

    private readonly struct DustPixels(Nebula nebula, int width, int height) : IPixels
    {
        public Vector4 At(int x, int y)
        {
            var gas = nebula.At((float)x / width, (float)y / height);
            var alpha = gas.W * gas.W * 0.4f;
            return gas with { W = alpha + (alpha * (Noise.Cell(x, y) - 0.5f) / 8) };
        }
    }
}
