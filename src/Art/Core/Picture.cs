using System.Numerics;
using SkiaSharp;

namespace Voidrim.Art;

/// <summary>Gives the colour of one pixel: red, green, blue and alpha from 0 to 1, not premultiplied.</summary>
internal interface IPixels
{
    Vector4 At(int x, int y);
}

/// <summary>The two ways to make a picture: strokes on a canvas, or a formula for each pixel.</summary>
internal static class Picture
{
    // Finished pictures have the system's own order of colours, or each drawing of them would turn those around.
    private static readonly int Red = SKImageInfo.PlatformColorType is SKColorType.Bgra8888 ? 2 : 0, Blue = 2 - Red;

    public static SKImage Draw(int width, int height, Action<SKCanvas> paint)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        paint(surface.Canvas);
        return surface.Snapshot();
    }

    /// <summary>Computes every pixel, the rows spread over the processor's cores.</summary>
    public static SKImage Compute<T>(int width, int height, T pixels)
        where T : IPixels
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, height));
        Parallel.For(0, height, y =>
        {
            Span<byte> row = bitmap.GetPixelSpan().Slice(y * bitmap.RowBytes, width * 4);
            for (var x = 0; x < width; x++)
            {
                Write(row.Slice(x * 4, 4), pixels.At(x, y));
            }
        });
        bitmap.SetImmutable();
        return SKImage.FromBitmap(bitmap);
    }

    public static void Place(this SKCanvas canvas, SKImage image, float x, float y, SKPaint? paint = null) =>
        canvas.DrawImage(image, x, y, SKSamplingOptions.Default, paint);

    /// <summary>For pixels that are written as red, green, blue and alpha.</summary>
    public static SKImageInfo Info(int width, int height) => new(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);

    private static void Write(Span<byte> pixel, Vector4 colour)
    {
        colour = Vector4.Clamp(colour, Vector4.Zero, Vector4.One);
        var scale = colour.W * 255;
        pixel[Red] = (byte)((colour.X * scale) + 0.5f);
        pixel[1] = (byte)((colour.Y * scale) + 0.5f);
        pixel[Blue] = (byte)((colour.Z * scale) + 0.5f);
        pixel[3] = (byte)(scale + 0.5f);
    }
}
