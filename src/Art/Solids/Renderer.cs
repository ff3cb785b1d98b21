using System.Numerics;
using SkiaSharp;

namespace Voidrim.Art.Solids;

/// <summary>The lamps of a scene, their directions given on the screen: right, down, to the viewer.</summary>
internal sealed record Lighting
{
    public static readonly Lighting Studio = new();

    /// <summary>For ships seen from ahead: a low sun behind them draws their edges, and their undersides fall into the dark.</summary>
    public static readonly Lighting Dock = new()
    {
        KeyColour = new(1.6f, 1.5f, 1.34f), Sky = new(0.2f, 0.29f, 0.46f), Ground = new(0.03f, 0.05f, 0.11f), Rim = new(0.1f, 0.28f, 0.42f),
        Falloff = 0.6f, Shoulder = 0.42f,
    };

    /// <summary>All pictures are lit from the upper left.</summary>
    public Vector3 Key { get; init; } = Vector3.Normalize(new(-0.55f, -0.62f, 0.6f));

    public Vector3 KeyColour { get; init; } = new(1.62f, 1.55f, 1.42f);

    /// <summary>How much the key light fades from the upper left to the lower right of the picture.</summary>
    public float Falloff { get; init; } = 0.45f;

    /// <summary>Light from the open sky and from below.</summary>
    public Vector3 Sky { get; init; } = new(0.26f, 0.33f, 0.46f);

    public Vector3 Ground { get; init; } = new(0.05f, 0.06f, 0.12f);

    /// <summary>A thin cold light along the edges that turn away from the key light.</summary>
    public Vector3 Rim { get; init; } = new(0.10f, 0.30f, 0.45f);

    /// <summary>How much bright surfaces are held back, so that white ones keep their plates.</summary>
    public float Shoulder { get; init; }

    /// <summary>How far the glow of lamps reaches, as a part of the picture's width.</summary>
    public float Halo { get; init; } = 0.018f;
}

/// <summary>Draws a model with light, cast shadows, dark corners, bright edges and glowing lamps.</summary>
internal static class Renderer
{
    // Each pixel is the mean of this many samples in both directions.
    private const int Samples = 2;

    // Rows of the picture that are lit at a time.
    private const int Strip = 64;

    // Pixels of a picture that takes tens of megabytes of working memory.
    private const int Large = 512 * 512;

    private static readonly Lock Turns = new();

    public static SKImage Draw(Model model, Camera camera, int width, int height, Lighting? lighting = null)
    {
        lighting ??= Lighting.Studio;
        if (width * height < Large)
        {
            return DrawNow(model, camera, width, height, lighting);
        }

        // Each keeps all cores busy, so nothing is lost if they take turns.
        lock (Turns)
        {
            return DrawNow(model, camera, width, height, lighting);
        }
    }

    private static SKImage DrawNow(Model model, Camera camera, int width, int height, Lighting lighting)
    {
        var fine = camera with { Scale = camera.Scale * Samples, Centre = camera.Centre * Samples };
        using var depth = new DepthMap(width * Samples, height * Samples, fine, model.Faces);
        using var shader = new Shader(model.Faces, fine, lighting, depth, Strip * Samples);

        var length = width * height * 4;
        using Buffer<byte> lit = new(length), glow = new(length);
        for (var top = 0; top < height; top += Strip)
        {
            var bottom = Math.Min(height, top + Strip);
            shader.Prepare(top * Samples, bottom * Samples);
            Parallel.For(top, bottom, y =>
            {
                for (var x = 0; x < width; x++)
                {
                    var at = ((y * width) + x) * 4;
                    Resolve(shader, x * Samples, y * Samples, lit.Span.Slice(at, 4), glow.Span.Slice(at, 4));
                }
            });
        }

        using var solid = SKImage.FromPixelCopy(Picture.Info(width, height), lit.Span);
        using var lamps = SKImage.FromPixelCopy(Picture.Info(width, height), glow.Span);
        return Picture.Draw(width, height, canvas =>
        {
            canvas.Place(solid, 0, 0);
            AddHalo(canvas, lamps, width * lighting.Halo, 0.9f);
            AddHalo(canvas, lamps, width * lighting.Halo * 3, 0.5f);
        });
    }

    private static void Resolve(Shader shader, int left, int top, Span<byte> lit, Span<byte> glow)
    {
        Vector3 colour = default, light = default;
        var covered = 0;
        for (var y = top; y < top + Samples; y++)
        {
            for (var x = left; x < left + Samples; x++)
            {
                if (shader.TryShade(x, y, out Vector3 sample, out Vector3 given))
                {
                    colour += sample;
                    light += given;
                    covered++;
                }
            }
        }

        lit.Clear();
        glow.Clear();
        if (covered > 0)
        {
            const float Scale = 255f / (Samples * Samples);
            Write(lit, colour * Scale, covered * Scale);
            light = Vector3.Min(light * Scale, new(255));
            Write(glow, light, MathF.Max(light.X, MathF.Max(light.Y, light.Z)));
        }
    }

    private static void Write(Span<byte> pixel, Vector3 colour, float alpha)
    {
        pixel[0] = (byte)MathF.Min(colour.X, alpha);
        pixel[1] = (byte)MathF.Min(colour.Y, alpha);
        pixel[2] = (byte)MathF.Min(colour.Z, alpha);
        pixel[3] = (byte)alpha;
    }

    private static void AddHalo(SKCanvas canvas, SKImage lamps, float reach, float strength)
    {
        using var blur = SKImageFilter.CreateBlur(reach, reach);
        using var paint = new SKPaint { ImageFilter = blur, BlendMode = SKBlendMode.Screen, Color = SKColors.White.Fade(strength) };
        canvas.Place(lamps, 0, 0, paint);
    }
}
