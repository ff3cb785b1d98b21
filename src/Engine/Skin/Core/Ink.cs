using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>The few ways the skin puts colour on a shape.</summary>
public static class Ink
{
    /// <summary>Plain colour is put on many times a frame, so each thread keeps its brush and its pen.</summary>
    [ThreadStatic]
    private static SKPaint? brush;

    [ThreadStatic]
    private static SKPaint? pen;

    public static void Fill(this SKCanvas canvas, SKPath shape, SKColor colour)
    {
        canvas.DrawPath(shape, Brush(colour));
    }

    /// <summary>Fills from top to bottom with evenly spread colours.</summary>
    public static void Fill(this SKCanvas canvas, SKPath shape, params SKColor[] topToBottom)
    {
        var box = shape.Bounds;
        canvas.Blend(shape, new(0, box.Top), new(0, box.Bottom), topToBottom);
    }

    public static void Fill(this SKCanvas canvas, SKRect box, SKColor colour)
    {
        canvas.DrawRect(box, Brush(colour, isSmooth: false));
    }

    public static void Fill(this SKCanvas canvas, SKRect box, params SKColor[] topToBottom) =>
        canvas.Blend(box, new(0, box.Top), new(0, box.Bottom), topToBottom);

    public static void FillAcross(this SKCanvas canvas, SKRect box, params SKColor[] leftToRight) =>
        canvas.Blend(box, new(box.Left, 0), new(box.Right, 0), leftToRight);

    /// <summary>Fills from the middle to the ellipse that touches the box.</summary>
    /// <param name="shares">Where each colour stands on this way.</param>
    /// <param name="reach">How much farther than the ellipse the last colour lies.</param>
    public static void FillOutwards(this SKCanvas canvas, SKRect box, SKColor[] colours, float[] shares, float reach = 1)
    {
        using var shader = Outwards(box, colours, shares, reach);
        using var paint = new SKPaint { Shader = shader, IsDither = true };
        canvas.DrawRect(box, paint);
    }

    /// <inheritdoc cref="FillOutwards"/>
    public static SKShader Outwards(SKRect box, SKColor[] colours, float[] shares, float reach = 1) => SKShader.CreateRadialGradient(
        SKPoint.Empty, reach, colours, shares, SKShaderTileMode.Clamp,
        SKMatrix.CreateScale(box.Width / 2, box.Height / 2).PostConcat(SKMatrix.CreateTranslation(box.MidX, box.MidY)));

    /// <summary>Light that falls on the upper rows of a shape and fades out after a fixed distance.</summary>
    public static void Sheen(this SKCanvas canvas, SKPath shape, SKColor colour, float reach)
    {
        var top = shape.Bounds.Top;
        canvas.Blend(shape, new(0, top), new(0, top + reach), [colour, colour.WithAlpha(0)]);
    }

    public static void Outline(this SKCanvas canvas, SKPath shape, SKColor colour, float width = 1)
    {
        canvas.DrawPath(shape, Sharpened(colour, width));
    }

    public static void Line(this SKCanvas canvas, float x1, float y1, float x2, float y2, SKColor colour, float width = 1)
    {
        canvas.DrawLine(x1, y1, x2, y2, Sharpened(colour, width));
    }

    /// <summary>Soft light around a shape; only for what is chosen or alive.</summary>
    public static void Glow(this SKCanvas canvas, SKPath shape, SKColor colour, float reach)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Outer, reach / 2);
        using var paint = new SKPaint { Color = colour, IsAntialias = true, MaskFilter = blur };
        canvas.DrawPath(shape, paint);
    }

    /// <summary>Shadow that lifts a shape off what lies behind it; it does not darken the shape itself.</summary>
    public static void Shadow(this SKCanvas canvas, SKPath shape, float drop, float reach, float opacity)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, reach / 2);
        using var paint = new SKPaint { Color = SKColors.Black.Fade(opacity), IsAntialias = true, MaskFilter = blur };
        canvas.Save();
        canvas.ClipPath(shape, SKClipOperation.Difference, true);
        canvas.Translate(0, drop);
        canvas.DrawPath(shape, paint);
        canvas.Restore();
    }

    public static SKPaint Pen(SKColor colour, float width) =>
        new() { Color = colour, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width };

    private static SKPaint Brush(SKColor colour, bool isSmooth = true)
    {
        brush ??= new SKPaint();
        brush.Color = colour;
        brush.IsAntialias = isSmooth;
        return brush;
    }

    private static SKPaint Sharpened(SKColor colour, float width)
    {
        pen ??= Pen(colour, width);
        pen.Color = colour;
        pen.StrokeWidth = width;
        return pen;
    }

    private static void Blend(this SKCanvas canvas, SKPath shape, SKPoint from, SKPoint to, SKColor[] colours)
    {
        using var shader = SKShader.CreateLinearGradient(from, to, colours, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsAntialias = true, IsDither = true };
        canvas.DrawPath(shape, paint);
    }

    private static void Blend(this SKCanvas canvas, SKRect box, SKPoint from, SKPoint to, SKColor[] colours)
    {
        using var shader = SKShader.CreateLinearGradient(from, to, colours, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsDither = true };
        canvas.DrawRect(box, paint);
    }
}
