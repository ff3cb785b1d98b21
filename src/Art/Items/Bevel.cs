using SkiaSharp;

namespace Voidrim.Art.Items;

/// <summary>Fills flat shapes so that they look like cut metal: lit at the upper left, dark at the lower right.</summary>
internal static class Bevel
{
    /// <param name="canvas">Where to paint.</param>
    /// <param name="shape">The outline.</param>
    /// <param name="top">Colour of the lit upper part.</param>
    /// <param name="bottom">Colour of the lower part.</param>
    /// <param name="depth">Width of the slanted edge.</param>
    public static void Fill(SKCanvas canvas, SKPath shape, SKColor top, SKColor bottom, float depth)
    {
        var bounds = shape.Bounds;
        using var gradient = SKShader.CreateLinearGradient(
            new SKPoint(bounds.Left, bounds.Top), new SKPoint(bounds.Left + (bounds.Width * 0.35f), bounds.Bottom), [top, bottom],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = gradient };
        canvas.DrawPath(shape, paint);

        canvas.Save();
        canvas.ClipPath(shape, SKClipOperation.Intersect, true);
        Edge(canvas, shape, -depth, SKColors.Black.Fade(0.55f));
        Edge(canvas, shape, depth, SKColors.White.Fade(0.75f));
        canvas.Restore();
    }

    /// <summary>A soft shadow below a shape, which lifts it off its ground.</summary>
    public static void Shadow(SKCanvas canvas, SKPath shape, float distance)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, distance * 0.8f);
        using var paint = new SKPaint { IsAntialias = true, MaskFilter = blur, Color = SKColors.Black.Fade(0.6f) };
        canvas.Save();
        canvas.Translate(distance * 0.5f, distance);
        canvas.DrawPath(shape, paint);
        canvas.Restore();
    }

    /// <summary>Light around a shape.</summary>
    public static void Glow(SKCanvas canvas, SKPath shape, SKColor colour, float reach)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, reach);
        using var paint = new SKPaint { IsAntialias = true, MaskFilter = blur, Color = colour };
        canvas.DrawPath(shape, paint);
    }

    // Everything outside the shifted shape, blurred, reaches into the shape along one side only.
    private static void Edge(SKCanvas canvas, SKPath shape, float shift, SKColor colour)
    {
        using var outside = new SKPath(shape) { FillType = shape.FillType == SKPathFillType.EvenOdd
            ? SKPathFillType.InverseEvenOdd
            : SKPathFillType.InverseWinding };
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, MathF.Abs(shift) * 0.45f);
        using var paint = new SKPaint { IsAntialias = true, MaskFilter = blur, Color = colour };
        canvas.Save();
        canvas.Translate(shift * 0.7f, shift);
        canvas.DrawPath(outside, paint);
        canvas.Restore();
    }
}
