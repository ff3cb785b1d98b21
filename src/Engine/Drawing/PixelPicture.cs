using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>
/// A picture that takes long to draw. It is made in the background when it is first seen, for the scale of the screen, and kept
/// as pixels. On a new scale the old ones do until the sharp ones are there.
/// </summary>
/// <param name="make">Draws it at a scale, in device pixels per unit; any thread may call.</param>
public sealed class PixelPicture(string name, float width, float height, Func<float, SKImage> make) : Picture(name, width, height)
{
    private Workshop? workshop;
    private PicturePage? page;
    private SKShader? tile;
    private float ordered;

    public override bool IsReady => page is not null;

    /// <summary>Its pixels fit the screen as it is now.</summary>
    internal bool IsSharp => page is not null && Made == ordered;

    /// <summary>Where it lies on its page.</summary>
    internal SKRect Source { get; private set; }

    /// <summary>The scale that its pixels were made for.</summary>
    internal float Made { get; private set; }

    /// <summary>Version of its source, for the cache on disk.</summary>
    internal string Version { get; private set; } = "";

    public override void Draw(Pen pen, SKRect box, SKColor colour, WidgetState state)
    {
        if (Find(pen.Scale) is { } found)
        {
            pen.Stamp(found.Image, Source, box, colour);
        }
    }

    public override void DrawPart(Pen pen, SKRect box, SKRect part, SKColor colour)
    {
        if (Find(pen.Scale) is { } found && part is { Width: > 0, Height: > 0 })
        {
            var (across, down) = (Source.Width / box.Width, Source.Height / box.Height);
            var cut = new SKRect(
                Source.Left + ((part.Left - box.Left) * across), Source.Top + ((part.Top - box.Top) * down),
                Source.Right - ((box.Right - part.Right) * across), Source.Bottom - ((box.Bottom - part.Bottom) * down));
            pen.Stamp(found.Image, cut, part, colour);
        }
    }

    public override void DrawTiled(Pen pen, SKRect box, SKColor colour, float shift)
    {
        if (Find(pen.Scale) is { } found)
        {
            // Apart from its page, or the neighbours would show in the seams.
            using var own = tile is null ? found.Image.Subset(SKRectI.Round(Source)) : null;
            tile ??= own!.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Clamp, Stamps.Smooth);
            pen.Tile(tile, Source.Height, box, colour, shift * Source.Width);
        }
    }

    public override void DrawSliced(Pen pen, SKRect box, SKColor colour, float edge)
    {
        if (Find(pen.Scale) is not { } found)
        {
            return;
        }

        var wide = edge * Source.Width / Width;
        ReadOnlySpan<float> across = [box.Left, box.Left + edge, box.Right - edge, box.Right];
        ReadOnlySpan<float> down = [box.Top, box.Top + edge, box.Bottom - edge, box.Bottom];
        ReadOnlySpan<float> acrossPage = [Source.Left, Source.Left + wide, Source.Right - wide, Source.Right];
        ReadOnlySpan<float> downPage = [Source.Top, Source.Top + wide, Source.Bottom - wide, Source.Bottom];
        for (var i = 0; i < 9; i++)
        {
            var (x, y) = (i % 3, i / 3);
            pen.Stamp(
                found.Image, new SKRect(acrossPage[x], downPage[y], acrossPage[x + 1], downPage[y + 1]),
                new SKRect(across[x], down[y], across[x + 1], down[y + 1]), colour);
        }
    }

    internal void Enter(Workshop madeIn, string version) => (workshop, Version) = (madeIn, version);

    /// <summary>Has it made for a scale, unless that is done or on its way.</summary>
    internal void Order(float scale)
    {
        if (ordered != scale && workshop is not null)
        {
            Volatile.Write(ref ordered, scale);
            workshop.Order(this, scale);
        }
    }

    /// <summary>False if the screen has changed again since the order.</summary>
    internal bool Awaits(float scale) => Volatile.Read(ref ordered) == scale;

    internal SKImage Make(float scale) => make(scale);

    internal bool IsOn(PicturePage wanted) => page == wanted;

    internal void Put(PicturePage on, SKRect place, float scale)
    {
        page?.Remove(this);
        tile?.Dispose();
        (page, Source, Made, tile) = (on, place, scale, null);
    }

    /// <summary>Loses its pixels; it is made again when it is next seen.</summary>
    internal void Forget()
    {
        tile?.Dispose();
        (page, ordered, tile) = (null, 0, null);
    }

    private PicturePage? Find(float scale)
    {
        Order(scale);
        workshop?.Await(this);
        workshop?.Touch(page);
        return page;
    }
}
