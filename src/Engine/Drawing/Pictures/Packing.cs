using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>
/// Puts small pictures together on one page, because sprites from one page are drawn by one call. It happens in the background
/// on a new page; the old ones stay as they are until the game takes the new one.
/// </summary>
internal sealed class Packing
{
    private const int PageSize = 2048;
    private const int MostFilled = PageSize * PageSize / 4;
    private const int LargestPicture = PageSize / 4;

    /// <summary>Room around each picture, so that it doesn't take colour from its neighbours when it is drawn small.</summary>
    private const int Gap = 4;

    private readonly List<(Rendition Picture, PicturePage From, SKRect Source)> moved = [];
    private readonly List<SKRect> places = [];
    private readonly HashSet<PicturePage> sources;
    private readonly Task<SKImage> drawing;

    public Packing(IEnumerable<PicturePage> pages)
    {
        sources = [.. pages];
        foreach (var page in sources)
        {
            moved.AddRange(page.Contents.Select(picture => (picture, page, picture.Source)));
        }

        moved.Sort((a, b) => b.Source.Height.CompareTo(a.Source.Height));
        var size = Place();
        drawing = Task.Run(() => Draw(size));
    }

    public bool IsDone => drawing.IsCompleted;

    /// <summary>Whether its pixels are still being copied.</summary>
    public bool Needs(PicturePage page) => sources.Contains(page);

    /// <summary>Whether a page has room for more.</summary>
    public static bool IsWorthwhile(PicturePage page) =>
        (page.HasGaps || page.Image.Width * page.Image.Height <= MostFilled)
        && page.Contents.All(picture => picture.Source is { Width: <= LargestPicture, Height: <= LargestPicture });

    /// <summary>The new page, with all pictures that have not been made anew in the meantime; null if it could not be made.</summary>
    public PicturePage? Finish()
    {
        if (drawing.Exception is { } error)
        {
            Log.Error("Packing pictures", error);
            return null;
        }

        var page = new PicturePage(drawing.Result);
        for (var i = 0; i < places.Count; i++)
        {
            var (picture, from, source) = moved[i];
            if (picture.Page == from && picture.Source == source)
            {
                page.Add(picture, places[i]);
            }
        }

        return page;
    }

    /// <summary>In rows of falling height. What finds no room stays where it is.</summary>
    private SKSizeI Place()
    {
        float x = Gap, y = Gap, row = 0, width = 0;
        foreach (var (_, _, source) in moved)
        {
            if (x + source.Width + Gap > PageSize)
            {
                (x, y, row) = (Gap, y + row + Gap, 0);
            }

            if (y + source.Height + Gap > PageSize)
            {
                break;
            }

            places.Add(SKRect.Create(x, y, source.Width, source.Height));
            x += source.Width + Gap;
            row = MathF.Max(row, source.Height);
            width = MathF.Max(width, x);
        }

        return new SKSizeI((int)width, (int)(y + row + Gap));
    }

    private SKImage Draw(SKSizeI size)
    {
        using var surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height));
        using var copy = new SKPaint { BlendMode = SKBlendMode.Src };
        for (var i = 0; i < places.Count; i++)
        {
            surface.Canvas.DrawImage(moved[i].From.Image, moved[i].Source, places[i], SKSamplingOptions.Default, copy);
        }

        return surface.Snapshot();
    }
}
