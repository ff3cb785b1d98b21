using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>
/// A picture that takes long to draw. It is made in the background for each size at which it is seen, and kept as pixels.
/// Until a size is there the nearest other one does; if there is none, the picture fades in when it comes.
/// </summary>
/// <param name="make">Draws it at a scale, in device pixels per unit; any thread may call.</param>
public sealed class PixelPicture(string name, float width, float height, Func<float, SKImage> make) : Picture(name, width, height)
{
    /// <summary>Pictures are not made larger than their natural size beyond so many pixels a side.</summary>
    private const float MostPixels = 1800;
    private const float LeastGrowth = 0.125f;

    /// <summary>Sizes for each doubling. What changes its size should not be made anew in every frame.</summary>
    private const float BoxSteps = 4, ZoomSteps = 2;

    /// <summary>Windows that open and buttons that are pressed change their size by less than this.</summary>
    private const float Swell = 0.1f;

    private readonly List<Rendition> renditions = [];
    private Workshop? workshop;
    private double missedAt = double.NaN;
    private double cameAt = double.NegativeInfinity;

    public override bool IsReady => Nearest(1) is not null;

    /// <summary>Version of its source, for the cache on disk.</summary>
    internal string Version { get; private set; } = "";

    public override void Draw(Pen pen, SKRect box, SKColor colour, WidgetState state)
    {
        if (Find(pen, GrowthIn(pen, box), ref colour) is { } found)
        {
            pen.Stamp(found.Page!.Image, found.Source, box, colour);
        }
    }

    public override void DrawPart(Pen pen, SKRect box, SKRect part, SKColor colour)
    {
        if (Find(pen, GrowthIn(pen, box), ref colour) is { Source: var source } found && part is { Width: > 0, Height: > 0 })
        {
            var (across, down) = (source.Width / box.Width, source.Height / box.Height);
            var cut = new SKRect(
                source.Left + ((part.Left - box.Left) * across), source.Top + ((part.Top - box.Top) * down),
                source.Right - ((box.Right - part.Right) * across), source.Bottom - ((box.Bottom - part.Bottom) * down));
            pen.Stamp(found.Page!.Image, cut, part, colour);
        }
    }

    public override void DrawTiled(Pen pen, SKRect box, SKColor colour, float shift)
    {
        if (Find(pen, 1, ref colour) is { } found)
        {
            pen.Tile(found.Tile, found.Source.Height, box, colour, shift * found.Source.Width);
        }
    }

    internal void Enter(Workshop madeIn, string version)
    {
        workshop = madeIn;
        Version = version;
    }

    /// <summary>Has it made for a screen and a size, unless that is done or on its way.</summary>
    /// <param name="isMissed">It goes before all that is only prepared.</param>
    internal Rendition Order(float screen, float growth, bool isMissed)
    {
        for (var i = renditions.Count - 1; i >= 0; i--)
        {
            var other = renditions[i];
            if (other.Screen == screen && other.Growth == growth)
            {
                if (isMissed && other is { IsMissed: false, Page: null, HasFailed: false })
                {
                    other.IsMissed = true;
                    workshop?.Order(other);
                }

                return other;
            }

            // The window is still being resized.
            if (other.Screen != screen && other.Page is null)
            {
                other.Drop();
            }
        }

        var ordered = new Rendition(this, screen, growth) { IsMissed = isMissed };
        renditions.Add(ordered);
        workshop?.Order(ordered);
        return ordered;
    }

    /// <summary>Takes a size that nobody ordered, unless one like it has been ordered since.</summary>
    internal void Accept(Rendition stopgap)
    {
        if (renditions.Exists(other => other.Screen == stopgap.Screen && other.Growth == stopgap.Growth))
        {
            stopgap.Drop();
        }
        else
        {
            renditions.Add(stopgap);
        }
    }

    /// <summary>Draws it, with its colours in the system's own order: else each drawing would turn them around.</summary>
    internal SKImage Make(float scale)
    {
        var made = make(scale);
        if (made.ColorType == SKImageInfo.PlatformColorType)
        {
            return made;
        }

        using var own = new SKBitmap(new SKImageInfo(made.Width, made.Height));
        made.ReadPixels(own.Info, own.GetPixels());
        made.Dispose();
        own.SetImmutable();
        return SKImage.FromBitmap(own);
    }

    /// <summary>Renditions for another screen scale are no longer needed.</summary>
    internal void Receive(Rendition made)
    {
        for (var i = renditions.Count - 1; i >= 0; i--)
        {
            if (renditions[i].Screen != made.Screen)
            {
                renditions[i].Drop();
            }
        }

        if (!double.IsNaN(missedAt))
        {
            workshop!.CameLate?.Invoke(Name, workshop.Now - missedAt);
            cameAt = workshop.BeginFade(missedAt);
            missedAt = double.NaN;
        }
    }

    internal void Forget(Rendition dropped) => renditions.Remove(dropped);

    /// <summary>How much larger than its natural size it should be made for a box.</summary>
    private float GrowthIn(Pen pen, SKRect box)
    {
        var (across, down) = (box.Width / Width, box.Height / Height);
        var larger = MathF.Max(across, down);

        // Light is soft, and what is stretched far has no size that would fit.
        if (pen.AddsLight || !(larger > 0) || MathF.Min(across, down) < larger * 0.45f)
        {
            return 1;
        }

        var zoom = pen.Zoom;

        // Sizes from a layout are whole numbers and get pixels of their own; others may be on their way from one size to another.
        var isSettled = float.IsInteger(box.Width) || float.IsInteger(box.Height);
        var growth = MathF.Abs(zoom - 1) >= Swell ? Step(MathF.Max(LeastGrowth, larger * zoom), ZoomSteps)
            : MathF.Max(LeastGrowth, isSettled ? larger : Step(larger, BoxSteps));
        return MathF.Min(growth, MathF.Max(1, MostPixels / (MathF.Max(Width, Height) * pen.Scale)));

        static float Step(float exact, float steps) =>
            exact == 1 ? 1 : float.Exp2(MathF.Ceiling((MathF.Log2(exact) * steps) - 0.25f) / steps);
    }

    private Rendition? Find(Pen pen, float growth, ref SKColor colour)
    {
        if (workshop is null)
        {
            return null;
        }

        var wanted = Order(pen.Scale, growth, isMissed: true);
        workshop.Await(wanted);
        if ((wanted.Page is null ? Nearest(wanted.Scale) : wanted) is not { } found)
        {
            // Flashes and flames are over too soon to fade in, and what is drawn unseen, to have it made, is not missed.
            missedAt = double.IsNaN(missedAt) && !pen.AddsLight && colour.Alpha > 0 ? workshop.Now : missedAt;
            workshop.Misses += wanted.HasFailed ? 0 : 1;
            return null;
        }

        workshop.Touch(found);
        if (workshop.FadeSince(cameAt) is < 1 and var fade)
        {
            workshop.Misses++;
            colour = colour.WithAlpha((byte)(colour.Alpha * fade));
        }

        return found;
    }

    private Rendition? Nearest(float scale)
    {
        Rendition? nearest = null;
        foreach (var other in renditions)
        {
            if (other.Page is not null && (nearest is null || MathF.Abs(other.Scale - scale) < MathF.Abs(nearest.Scale - scale)))
            {
                nearest = other;
            }
        }

        return nearest;
    }
}
