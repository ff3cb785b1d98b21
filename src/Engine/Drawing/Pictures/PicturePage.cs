using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>The pixels of one large picture or of many small ones. They never change: another thread may be drawing them.</summary>
internal sealed class PicturePage(SKImage image)
{
    private readonly List<Rendition> pictures = [];

    public SKImage Image => image;

    public long Bytes => (long)image.Width * image.Height * 4;

    /// <summary>The drawing in which it was last seen.</summary>
    public long LastUse { get; set; }

    /// <summary>Pictures on it were given up, whose pixels go only when the others have moved.</summary>
    public bool HasGaps { get; set; }

    public IReadOnlyList<Rendition> Contents => pictures;

    public void Add(Rendition picture, SKRect place)
    {
        pictures.Add(picture);
        picture.Put(this, place);
    }

    public void Remove(Rendition picture) => pictures.Remove(picture);

    /// <summary>Frees the pixels, as soon as no recorded drawing needs them any more.</summary>
    public void Dispose()
    {
        while (pictures.Count > 0)
        {
            pictures[^1].Drop();
        }

        image.Dispose();
    }
}
