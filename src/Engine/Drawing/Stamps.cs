using System.Numerics;
using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>Sprites that follow each other and come from the same page, drawn by one call.</summary>
internal sealed class Stamps(Tints tints)
{
    private const int Most = 1024;

    /// <summary>Mixing two sizes of a picture as well would take a machine without a graphics card thirty times as long.</summary>
    public static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    private readonly SKRect[] sources = new SKRect[Most];
    private readonly SKRotationScaleMatrix[] places = new SKRotationScaleMatrix[Most];
    private readonly SKColor[] colours = new SKColor[Most];

    /// <summary>The canvas takes whole arrays: one set for each power of two.</summary>
    private readonly (SKRect[] Sources, SKRotationScaleMatrix[] Places, SKColor[] Colours)[] runs =
        [.. Enumerable.Range(0, 11)
        .Select(power => (new SKRect[1 << power], new SKRotationScaleMatrix[1 << power], new SKColor[1 << power]))];

    private readonly SKPaint over = new();
    private readonly SKPaint light = new() { BlendMode = SKBlendMode.Plus };
    private readonly SKPaint alone = new();
    private SKImage? page;
    private bool plus;
    private int count;

    /// <summary>Collects a sprite; false if its shape can't be had by turning and scaling alone.</summary>
    public bool Add(SKCanvas canvas, Matrix3x2 place, SKImage image, SKRect source, SKRect box, SKColor colour, bool isLight)
    {
        var (across, down) = (box.Width / source.Width, box.Height / source.Height);
        var (cos, sin) = (place.M11 * across, place.M12 * across);
        if (!IsClose(place.M22 * down, cos) || !IsClose(place.M21 * down, -sin))
        {
            return false;
        }

        if (page != image || plus != isLight || count == Most)
        {
            Flush(canvas);
            page = image;
            plus = isLight;
        }

        var corner = Vector2.Transform(new(box.Left, box.Top), place);
        sources[count] = source;
        places[count] = new SKRotationScaleMatrix(cos, sin, corner.X, corner.Y);
        colours[count++] = colour;
        return true;
    }

    public void DrawAlone(SKCanvas canvas, SKImage image, SKRect source, SKRect box, SKColor colour, bool isLight) =>
        canvas.DrawImage(image, source, box, Smooth, Dip(colour, isLight));

    /// <summary>Fills a box with a picture that repeats itself.</summary>
    /// <param name="height">Of the picture, in its pixels.</param>
    /// <param name="shift">How far it has moved to the right, in its pixels.</param>
    public void DrawTiled(SKCanvas canvas, SKShader tile, float height, SKRect box, SKColor colour, bool isLight, float shift)
    {
        var paint = Dip(colour, isLight);
        var scale = box.Height / height;
        paint.Shader = tile;
        canvas.Save();
        canvas.Translate(box.Left, box.Top);
        canvas.Scale(scale);
        canvas.Translate(shift, 0);
        canvas.DrawRect(-shift, 0, box.Width / scale, height, paint);
        canvas.Restore();
        paint.Shader = null;
    }

    /// <summary>Draws what was collected; true if that changed the canvas' matrix.</summary>
    public bool Flush(SKCanvas canvas)
    {
        if (count == 0)
        {
            return false;
        }

        canvas.ResetMatrix();
        for (var start = 0; start < count;)
        {
            var power = BitOperations.Log2((uint)(count - start));
            var run = runs[power];
            var length = 1 << power;
            sources.AsSpan(start, length).CopyTo(run.Sources);
            places.AsSpan(start, length).CopyTo(run.Places);
            colours.AsSpan(start, length).CopyTo(run.Colours);
            canvas.DrawAtlas(page, run.Sources, run.Places, run.Colours, SKBlendMode.Modulate, Smooth, plus ? light : over);
            start += length;
        }

        count = 0;
        page = null;
        return true;
    }

    private SKPaint Dip(SKColor colour, bool isLight)
    {
        alone.Color = SKColors.White.WithAlpha(colour.Alpha);
        alone.BlendMode = isLight ? SKBlendMode.Plus : SKBlendMode.SrcOver;
        alone.ColorFilter = tints.Of(colour);
        return alone;
    }

    private static bool IsClose(float a, float b) => MathF.Abs(a - b) <= (0.002f * (MathF.Abs(a) + MathF.Abs(b))) + 1e-5f;
}
