using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>How a part follows the size of its widget.</summary>
public enum Stretch
{
    /// <summary>Painted anew for every size.</summary>
    None,

    /// <summary>The middle column grows; painted once per height.</summary>
    Across,

    /// <summary>The middle column and row grow: a nine-slice.</summary>
    Both,
}

/// <summary>Widths of the edges that never stretch.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public Edges(float all) : this(all, all, all, all) { }
}

/// <summary>
/// A piece of the skin. It is painted once per look into an image and then only copied to the screen.
/// </summary>
/// <param name="stretch">Which way the image may grow.</param>
/// <param name="edges">What stays as painted when it grows.</param>
/// <param name="bleed">Room around the box for shadow and glow.</param>
/// <param name="paint">Paints the part into a box for a given look.</param>
public sealed class Part<TLook>(Stretch stretch, Edges edges, float bleed, Action<SKCanvas, SKRect, TLook> paint)
    where TLook : notnull
{
    /// <summary>Size of the growing middle in the image; more than one pixel, so that filtering stays inside it.</summary>
    private const float Middle = 4;

    /// <summary>A size that is animated would leave one behind for every step.</summary>
    private const int MostImages = 256;

    private readonly Dictionary<(TLook, SKSize), SKImage> images = [];
    private readonly SKPaint copy = new();
    private float paintedScale;

    public void Draw(SKCanvas canvas, SKRect box, TLook look, float opacity = 1)
    {
        // Screenshots and tests may draw on several threads.
        lock (images)
        {
            var scale = PartScale.Current;
            if (scale != paintedScale || images.Count >= MostImages)
            {
                Forget(scale);
            }

            // A box too small for its edges cannot be stretched into shape; it gets an image of its own size.
            var least = new SKSize(edges.Left + Middle + edges.Right, edges.Top + Middle + edges.Bottom);
            var across = stretch is not Stretch.None && box.Width > least.Width;
            var down = stretch is Stretch.Both && box.Height > least.Height;
            var size = new SKSize(across ? least.Width : MathF.Round(box.Width), down ? least.Height : MathF.Round(box.Height));
            if (!images.TryGetValue((look, size), out var image))
            {
                images[(look, size)] = image = Render(size, look, scale);
            }

            copy.Color = SKColors.White.Fade(opacity);
            canvas.Save();
            canvas.Translate(box.Left - bleed, box.Top - bleed);
            canvas.Scale(1 / scale);
            if (across || down)
            {
                var target = SKRect.Create((box.Width + (2 * bleed)) * scale, (box.Height + (2 * bleed)) * scale);
                canvas.DrawImageNinePatch(image, Centre(image, scale, across, down), target, SKFilterMode.Linear, copy);
            }
            else
            {
                canvas.DrawImage(image, SKPoint.Empty, new SKSamplingOptions(SKFilterMode.Linear), copy);
            }

            canvas.Restore();
        }
    }

    private SKImage Render(SKSize size, TLook look, float scale)
    {
        var width = (int)MathF.Ceiling((size.Width + (2 * bleed)) * scale);
        var height = (int)MathF.Ceiling((size.Height + (2 * bleed)) * scale);
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        surface.Canvas.Scale(scale);
        paint(surface.Canvas, SKRect.Create(bleed, bleed, size.Width, size.Height), look);
        return surface.Snapshot();
    }

    /// <summary>The pixels of the image that grow.</summary>
    private SKRectI Centre(SKImage image, float scale, bool across, bool down)
    {
        var centre = new SKRectI(0, 0, image.Width, image.Height);
        if (across)
        {
            centre.Left = (int)((bleed + edges.Left + 1) * scale);
            centre.Right = (int)((bleed + edges.Left + Middle - 1) * scale);
        }

        if (down)
        {
            centre.Top = (int)((bleed + edges.Top + 1) * scale);
            centre.Bottom = (int)((bleed + edges.Top + Middle - 1) * scale);
        }

        return centre;
    }

    private void Forget(float scale)
    {
        foreach (var image in images.Values)
        {
            image.Dispose();
        }

        images.Clear();
        paintedScale = scale;
    }
}

/// <summary>A part that has only one look.</summary>
public sealed class Part(Stretch stretch, Edges edges, float bleed, Action<SKCanvas, SKRect> paint)
{
    private readonly Part<bool> looks = new(stretch, edges, bleed, (canvas, box, _) => paint(canvas, box));

    public void Draw(SKCanvas canvas, SKRect box, float opacity = 1) => looks.Draw(canvas, box, true, opacity);
}
