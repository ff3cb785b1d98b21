using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>
/// For machines without a graphics card. The processor copies pixels thirty times as fast as it turns or colours them, so each
/// picture is turned, sized and coloured once for each of some directions, and then only copied to whole pixels.
/// </summary>
internal sealed class TurnedPictures(Tints tints)
{
    private const int Directions = 128;
    private const long MostBytes = 48L << 20;
    private const int MostKnown = 20_000;

    /// <summary>Pixels of the copies that are made in one frame: more would hold it up.</summary>
    private const int MostNew = 1 << 19;

    private readonly Dictionary<Key, Copy> known = [];
    private readonly SKPaint ink = new();
    private readonly SKPaint dye = new();
    private long bytes;
    private int left;

    public void BeginDrawing()
    {
        left = MostNew;
        if (bytes > MostBytes || known.Count > MostKnown)
        {
            // From the second time on only what the last frame has used remains.
            ForgetUnused();
        }
    }

    /// <summary>Draws on a canvas that counts in device pixels; false for a mirrored picture, which no turn can show.</summary>
    public bool Draw(SKCanvas canvas, Matrix3x2 place, SKImage page, SKRect source, SKRect box, SKColor colour)
    {
        if (place.GetDeterminant() < 0)
        {
            return false;
        }

        var across = new Vector2(place.M11, place.M12);
        var width = box.Width * across.Length();
        var height = box.Height * new Vector2(place.M21, place.M22).Length();
        var turn = (int)MathF.Round(MathF.Atan2(across.Y, across.X) / MathF.Tau * Directions) & (Directions - 1);
        var key = new Key(page, source, (int)MathF.Round(width), (int)MathF.Round(height), turn, colour.WithAlpha(255));
        if (key.Width < 1 || key.Height < 1)
        {
            return true;
        }

        var size = SizeOf(key);
        var corner = Vector2.Round(Vector2.Transform(new(box.MidX, box.MidY), place) - (size / 2));
        if (IsAsItIs(key))
        {
            ink.Color = SKColors.White.WithAlpha(colour.Alpha);
            canvas.DrawImage(page, source, SKRect.Create(corner.X, corner.Y, size.X, size.Y), SKSamplingOptions.Default, ink);
            return true;
        }

        ref var copy = ref CollectionsMarshal.GetValueRefOrAddDefault(known, key, out var wasSeen);
        copy.IsUsed = true;
        if (wasSeen && (copy.Image is not null || left > 0))
        {
            var image = copy.Image ??= Keep(key, size);
            ink.Color = SKColors.White.WithAlpha(colour.Alpha);
            canvas.DrawImage(image, corner.X, corner.Y, SKSamplingOptions.Default, ink);
        }
        else
        {
            // It must look as its copy will: the two meet on the screen where only a part is drawn anew.
            Paint(canvas, key, corner + (size / 2), colour.Alpha);
        }

        return true;
    }

    /// <summary>Gives up the copies of pages that are gone.</summary>
    public void Sweep()
    {
        foreach (var (key, copy) in known)
        {
            if (key.Page.Handle == 0)
            {
                Remove(key, copy.Image);
            }
        }
    }

    /// <summary>Gives up the copies that have not been drawn since the last call: a battle leaves thousands behind.</summary>
    public void ForgetUnused()
    {
        foreach (var (key, copy) in known)
        {
            if (copy.IsUsed)
            {
                CollectionsMarshal.GetValueRefOrNullRef(known, key).IsUsed = false;
            }
            else
            {
                Remove(key, copy.Image);
            }
        }
    }

    /// <summary>Most pictures have been made for the size at which they are seen: a copy would be the same once more.</summary>
    private static bool IsAsItIs(Key key) =>
        key.Turn == 0 && key.Width == key.Source.Width && key.Height == key.Source.Height && key.Colour == SKColors.White;

    /// <summary>The pixels that a picture takes when it is turned.</summary>
    private static Vector2 SizeOf(Key key)
    {
        var (sin, cos) = MathF.SinCos(key.Turn * MathF.Tau / Directions);
        return new(
            MathF.Ceiling(MathF.Abs(key.Width * cos) + MathF.Abs(key.Height * sin)),
            MathF.Ceiling(MathF.Abs(key.Width * sin) + MathF.Abs(key.Height * cos)));
    }

    private SKImage Keep(Key key, Vector2 size)
    {
        using var surface = SKSurface.Create(new SKImageInfo((int)size.X, (int)size.Y));
        Paint(surface.Canvas, key, size / 2, byte.MaxValue);
        var image = surface.Snapshot();
        bytes += (long)image.Width * image.Height * 4;
        left -= image.Width * image.Height;
        return image;
    }

    private void Paint(SKCanvas canvas, Key key, Vector2 middle, byte opacity)
    {
        dye.Color = SKColors.White.WithAlpha(opacity);
        dye.ColorFilter = tints.Of(key.Colour);
        canvas.Save();
        canvas.Translate(middle.X, middle.Y);
        canvas.RotateRadians(key.Turn * MathF.Tau / Directions);
        canvas.DrawImage(key.Page, key.Source, SKRect.Create(-key.Width / 2f, -key.Height / 2f, key.Width, key.Height), Stamps.Smooth, dye);
        canvas.Restore();
    }

    private void Remove(Key key, SKImage? image)
    {
        bytes -= image is null ? 0 : (long)image.Width * image.Height * 4;
        image?.Dispose();
        known.Remove(key);
    }

    /// <param name="Image">Null for what has been seen once: it may have been a single moment of a movement.</param>
    private record struct Copy(SKImage? Image, bool IsUsed);

    private readonly record struct Key(SKImage Page, SKRect Source, int Width, int Height, int Turn, SKColor Colour);
}
