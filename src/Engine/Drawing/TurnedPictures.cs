using System.Numerics;
using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>
/// For machines without a graphics card. The processor copies pixels thirty times as fast as it turns or colours them, so each
/// picture is turned, sized and coloured once for each of some directions, and then only copied to whole pixels.
/// </summary>
internal sealed class TurnedPictures(Tints tints)
{
    private const int Directions = 128;
    private const long MostBytes = 192L << 20;
    private const int MostKnown = 20_000;

    /// <summary>Null for what has been seen once: it may have been a single moment of a movement.</summary>
    private readonly Dictionary<Key, SKImage?> known = [];
    private readonly SKPaint ink = new();
    private long bytes;

    /// <summary>Draws on a canvas that counts in device pixels; false for what is not worth keeping.</summary>
    public bool Draw(SKCanvas canvas, Matrix3x2 place, SKImage page, SKRect source, SKRect box, SKColor colour)
    {
        var across = new Vector2(place.M11, place.M12);
        var width = box.Width * across.Length();
        var height = box.Height * new Vector2(place.M21, place.M22).Length();
        var turn = (int)MathF.Round(MathF.Atan2(across.Y, across.X) / MathF.Tau * Directions) & (Directions - 1);
        var key = new Key(page, source, (int)MathF.Round(width), (int)MathF.Round(height), turn, colour.WithAlpha(255));
        if (key.Width < 1 || key.Height < 1)
        {
            return true;
        }

        if (!known.TryGetValue(key, out var image))
        {
            known[key] = null;
            return false;
        }

        if (image is null)
        {
            known[key] = image = Make(key);
            bytes += (long)image.Width * image.Height * 4;
        }

        var middle = Vector2.Transform(new(box.MidX, box.MidY), place) - (new Vector2(image.Width, image.Height) / 2);
        ink.Color = SKColors.White.WithAlpha(colour.Alpha);
        canvas.DrawImage(image, MathF.Round(middle.X), MathF.Round(middle.Y), SKSamplingOptions.Default, ink);
        if (bytes > MostBytes || known.Count > MostKnown)
        {
            Forget();
        }

        return true;
    }

    /// <summary>Gives up the copies of pages that are gone.</summary>
    public void Sweep()
    {
        foreach (var (key, image) in known)
        {
            if (key.Page.Handle == 0)
            {
                bytes -= image is null ? 0 : (long)image.Width * image.Height * 4;
                image?.Dispose();
                known.Remove(key);
            }
        }
    }

    private SKImage Make(Key key)
    {
        var (sin, cos) = MathF.SinCos(key.Turn * MathF.Tau / Directions);
        var width = (int)MathF.Ceiling(MathF.Abs(key.Width * cos) + MathF.Abs(key.Height * sin));
        var height = (int)MathF.Ceiling(MathF.Abs(key.Width * sin) + MathF.Abs(key.Height * cos));
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        using var paint = new SKPaint { ColorFilter = tints.Of(key.Colour) };
        surface.Canvas.Translate(width / 2f, height / 2f);
        surface.Canvas.RotateRadians(key.Turn * MathF.Tau / Directions);
        surface.Canvas.DrawImage(
            key.Page, key.Source, SKRect.Create(-key.Width / 2f, -key.Height / 2f, key.Width, key.Height), Stamps.Smooth, paint);
        return surface.Snapshot();
    }

    private void Forget()
    {
        foreach (var image in known.Values)
        {
            image?.Dispose();
        }

        known.Clear();
        bytes = 0;
    }

    private readonly record struct Key(SKImage Page, SKRect Source, int Width, int Height, int Turn, SKColor Colour);
}
