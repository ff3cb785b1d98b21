using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>A picture that is to be made for the <see cref="Workshop"/>, by any of its threads.</summary>
/// <param name="isMissing">The picture is there at no other size either.</param>
internal sealed class PictureJob(Rendition rendition, bool isMissing)
{
    public Rendition Rendition => rendition;

    /// <summary>Null if it was no longer wanted, or failed.</summary>
    public SKImage? Image { get; private set; }

    /// <summary>The picture was prepared, and then missed before its turn came: the other job makes it.</summary>
    public bool IsRepeated { get; private set; }

    /// <summary>Nobody ordered it: it stands in for another size that is still being drawn.</summary>
    public bool IsStopgap { get; private init; }

    /// <summary>While nothing is there and the wanted size must be drawn, the natural one from disk will do. Looks only once.</summary>
    public PictureJob? FindStopgap(PictureCache? cache)
    {
        if (!isMissing || cache is null || rendition.Growth == 1 || rendition.IsDropped)
        {
            return null;
        }

        isMissing = false;
        var (picture, screen) = (rendition.Picture, rendition.Screen);
        return !cache.Has(picture, rendition.Scale) && cache.Read(picture, screen) is { } natural
            ? new(new(picture, screen, 1), false) { Image = natural, IsStopgap = true }
            : null;
    }

    public void Do(PictureCache? cache)
    {
        var (picture, scale) = (rendition.Picture, rendition.Scale);
        IsRepeated = !rendition.Take();
        if (IsRepeated || rendition.IsDropped)
        {
            return;
        }

        try
        {
            Image = cache is null ? picture.Make(scale) : cache.Get(picture, scale);
        }
        catch (Exception error)
        {
            Log.Error($"Drawing \"{picture.Name}\"", error);
        }
    }
}
