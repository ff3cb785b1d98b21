using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>A bitmap that is drawn in parallel, in horizontal bands.</summary>
internal sealed class Bands : IDisposable
{
    /// <summary>More bands than cores, because some take longer than others.</summary>
    private const int Most = 12;

    private readonly SKBitmap pixels;
    private readonly SKSurface whole;
    private readonly SKSurface[] bands;
    private readonly int bandHeight;

    public Bands(int width, int height)
    {
        pixels = new SKBitmap(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul));
        whole = SKSurface.Create(pixels.Info, pixels.GetPixels(), pixels.RowBytes);
        bandHeight = (height + Most - 1) / Most;
        bands = new SKSurface[(height + bandHeight - 1) / bandHeight];
        for (var i = 0; i < bands.Length; i++)
        {
            var top = i * bandHeight;
            var info = pixels.Info.WithSize(width, Math.Min(height - top, bandHeight));
            bands[i] = SKSurface.Create(info, pixels.GetPixels() + (top * pixels.RowBytes), pixels.RowBytes);
        }
    }

    public int Width => pixels.Width;

    public int Height => pixels.Height;

    public int RowBytes => pixels.RowBytes;

    /// <summary>Blue, green, red and opacity of each pixel, a byte each.</summary>
    public nint Pixels => pixels.GetPixels();

    /// <param name="parts">Null for all of it.</param>
    public void Draw(SKPicture picture, SKRectI[]? parts = null)
    {
        if (parts is null)
        {
            DrawAll(picture);
            return;
        }

        // Too little work to wake other cores for. One by one they take a third less time than clipped together.
        foreach (var part in parts)
        {
            whole.Canvas.Save();
            whole.Canvas.ClipRect(part);
            whole.Canvas.Clear(SKColors.Black);
            whole.Canvas.DrawPicture(picture);
            whole.Canvas.Restore();
        }
    }

    public void Dispose()
    {
        foreach (var band in bands)
        {
            band.Dispose();
        }

        whole.Dispose();
        pixels.Dispose();
    }

    private void DrawAll(SKPicture picture) => Parallel.For(0, bands.Length, i =>
    {
        var canvas = bands[i].Canvas;
        canvas.Clear(SKColors.Black);
        canvas.Save();
        canvas.Translate(0, -i * bandHeight);
        canvas.DrawPicture(picture);
        canvas.Restore();
    });
}
