/*
 * Draws each named picture, or each frame of a named film, and saves them all in one PNG of fixed
 * width. Save draws the cells first and then runs Place twice over the same list: without a canvas
 * to learn the height, then with one to paint. Both runs must take the same layout steps, or the
 * cells would not fit the surface made from the first result.
 */
using System.Diagnostics;
using SkiaSharp;
using Voidrim.Art;

namespace Voidrim.ArtSheet;

/// <summary>Lays pictures out in rows, each over its name, on the dark ground of the game.</summary>
internal static class Sheet
{
    private const int Width = 1500;
    private const int Gap = 10;
    private const int Caption = 14;

    public static void Save(string file, IEnumerable<string> names, float scale)
    {
        List<(string Name, SKImage? Picture)> cells = [.. names.SelectMany(Expand).Select(name => Draw(name, scale))];
        int height = Place(cells, null);
        using var surface = SKSurface.Create(new SKImageInfo(Width, height));
        surface.Canvas.Clear(new SKColor(0xFF0B1426));
        Place(cells, surface.Canvas);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 90);
        using var stream = File.Create(file);
        data.SaveTo(stream);
    }

    /// <summary>
    /// A name without frames stands for itself, so single pictures and unknown names both go on to
    /// Draw.
    /// </summary>
    private static IEnumerable<string> Expand(string name) => Pictures.Frames(name)?.Names ?? [name];

    private static (string Name, SKImage? Picture) Draw(string name, float scale)
    {
        var watch = Stopwatch.StartNew();
        var picture = Pictures.Find(name)?.Draw(scale);
        Console.WriteLine(picture is null
            ? $"{name}: unknown"
            : $"{name}: {picture.Width} × {picture.Height}, {watch.Elapsed.TotalMilliseconds:0} ms");
        return (name, picture);
    }

    /// <summary>Draws the cells, or only measures them; gives the height of the sheet.</summary>
    private static int Place(List<(string Name, SKImage? Picture)> cells, SKCanvas? canvas)
    {
        int x = Gap, y = Gap, row = 0;
        using var font = new SKFont(SKTypeface.Default, 10);
        using var ink = new SKPaint { Color = new SKColor(0xFF8BA3BE), IsAntialias = true };
        foreach (var (name, picture) in cells)
        {
            // Large backgrounds are shown small.
            float scale = picture is null ? 1 : MathF.Min(1, 700f / picture.Width);
            // The least size of 48 by 16 leaves room for the caption of a tiny or unknown picture.
            // One of 1400 by 600 gets the scale 0.5 and takes 700 by 300.
            int width = Math.Max(48, (int)((picture?.Width ?? 0) * scale)), height = Math.Max(16, (int)((picture?.Height ?? 0) * scale));
            if (x + width + Gap > Width)
            {
                (x, y, row) = (Gap, y + row + Caption + Gap, 0);
            }

            if (picture is not null)
            {
                canvas?.DrawImage(picture, SKRect.Create(x, y, picture.Width * scale, picture.Height * scale),
                    new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            }

            // Reckons with 5 pixels a letter: in a width of 48, a name of 10 letters or more is
            // cut to "…" and its last 8.
            canvas?.DrawText(
                name.Length * 5 > width ? "…" + name[^(width / 6)..] : name, x, y + height + Caption - 3, SKTextAlign.Left, font, ink);
            x += width + Gap;
            row = Math.Max(row, height);
        }

        return y + row + Caption + Gap;
    }
}
