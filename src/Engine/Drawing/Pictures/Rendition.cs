using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>The pixels of a picture at one size.</summary>
/// <param name="screen">Device pixels per unit of the screen that it is made for.</param>
/// <param name="growth">How much larger than its natural size it is shown there.</param>
internal sealed class Rendition(PixelPicture picture, float screen, float growth)
{
    private SKShader? tile;
    private volatile bool isDropped;
    private int isTaken;

    public PixelPicture Picture => picture;

    public float Screen => screen;

    public float Growth => growth;

    /// <summary>Pixels per unit of the picture.</summary>
    public float Scale => screen * growth;

    /// <summary>Null until it is made.</summary>
    public PicturePage? Page { get; private set; }

    /// <summary>Where it lies on its page.</summary>
    public SKRect Source { get; private set; }

    /// <summary>The drawing in which it was last seen, passing scenes aside.</summary>
    public long LastStay { get; set; }

    /// <summary>It could not be made, and will not come.</summary>
    public bool HasFailed { get; set; }

    /// <summary>It is missing on the screen, and not only prepared for later.</summary>
    public bool IsMissed { get; set; }

    /// <summary>Nobody waits for it any more; any thread may ask.</summary>
    public bool IsDropped => isDropped;

    /// <summary>Repeats it from left to right: apart from its page, or the neighbours would show in the seams.</summary>
    public SKShader Tile
    {
        get
        {
            using var own = tile is null ? Page!.Image.Subset(SKRectI.Round(Source)) : null;
            return tile ??= own!.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Clamp, Stamps.Smooth);
        }
    }

    /// <summary>True for the one who is to make it; any thread may ask.</summary>
    public bool Take() => Interlocked.Exchange(ref isTaken, 1) == 0;

    public void Put(PicturePage on, SKRect place)
    {
        Leave();
        Page = on;
        Source = place;
    }

    /// <summary>Loses its pixels; another is made when the picture is next seen at this size.</summary>
    public void Drop()
    {
        isDropped = true;
        Leave();
        picture.Forget(this);
    }

    private void Leave()
    {
        Page?.Remove(this);
        tile?.Dispose();
        Page = null;
        tile = null;
    }
}
