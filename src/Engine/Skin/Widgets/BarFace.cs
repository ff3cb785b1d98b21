/*
 * Draws a progress bar in layers: a track over the whole box, a load whose width follows the
 * share, and an optional text on top. Track and load are Parts that stretch sideways only, so a
 * moving bar mostly copies the same images instead of painting new ones.
 */
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>How far something has come. Thin (8 px) beside other things, thick (28 px) with its own text.</summary>
public static class BarFace
{
    public const float Thin = 8;
    private static readonly Part TrackPart = new(Stretch.Across, new Edges(8, 0, 8, 0), 0, PaintTrack);
    /// <summary>
    /// Loads wider than 20 units (edges of 8 and 8 around a middle of 4) share one image per height
    /// and look; narrower ones get an image for each rounded width.
    /// </summary>
    private static readonly Part<(SKColor Colour, bool Deep)> LoadPart = new(Stretch.Across, new Edges(8, 0, 8, 0), 8, PaintLoad);

    /// <param name="share">From 0 to 1.</param>
    public static void Draw(SKCanvas canvas, SKRect box, float share, SKColor colour, string? text = null)
    {
        Track(canvas, box);
        Load(canvas, box, share, colour, deep: text is not null);
        if (text is not null)
        {
            // A dark copy one unit lower goes first, so that the text stays readable across both
            // track and load.
            canvas.Text(text, box.Shrink(12, 0).Moved(0, 1), TextStyle.CaptionStrong, SKColors.Black.Fade(0.6f), Align.Centre);
            canvas.Text(text, box.Shrink(12, 0), TextStyle.CaptionStrong, Colours.Text, Align.Centre);
        }
    }

    internal static void Track(SKCanvas canvas, SKRect box) => TrackPart.Draw(canvas, box);

    /// <param name="deep">A darker tone that carries white text.</param>
    internal static void Load(SKCanvas canvas, SKRect box, float share, SKColor colour, bool deep = false)
    {
        // Thick bars keep a rim of 2 units of track around the load; in thin ones the load covers
        // the full height.
        var inner = box.Height > 12 ? box.Shrink(2) : box;
        var width = inner.Width * Math.Clamp(share, 0, 1);
        // Less than one unit draws nothing, and anything more is at least half as wide as it is
        // high. In a bar of 100 by 8, a share of 0.005 shows nothing, 0.02 is widened from 2 to 4,
        // and 0.3 gives 30.
        if (width >= 1)
        {
            LoadPart.Draw(canvas, inner.FromLeft(MathF.Max(width, inner.Height / 2)), (colour, deep));
        }
    }

    private static void PaintTrack(SKCanvas canvas, SKRect box)
    {
        using var shape = Cut.Path(box, CutOf(box));
        canvas.Fill(shape, Colours.Deep.Mix(Colours.Line, 0.35f));
        using var edge = Cut.Path(box.Shrink(0.5f), CutOf(box));
        canvas.Outline(edge, Colours.Line);
    }

    private static void PaintLoad(SKCanvas canvas, SKRect box, (SKColor Colour, bool Deep) look)
    {
        using var shape = Cut.Path(box, CutOf(box));
        var depth = look.Deep ? 0.28f : 0;
        // The plain look darkens from 0 to 30 percent black, the deep one from 28 to 58.
        canvas.Fill(shape, look.Colour.Mix(SKColors.Black, depth), look.Colour.Mix(SKColors.Black, depth + 0.3f));
        canvas.Line(box.Left + CutOf(box), box.Top + 0.5f, box.Right, box.Top + 0.5f, SKColors.White.Fade(0.45f));
        // A bright strip marks the front end of the load; it stops short of the bottom by the size
        // of the cut.
        canvas.Fill(box.FromRight(2).Without(bottom: CutOf(box)), SKColors.White.Fade(0.55f));
    }

    private static float CutOf(SKRect box) => box.Height > 12 ? Cut.Small : 3;
}
