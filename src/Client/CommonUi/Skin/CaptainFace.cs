/*
 * Paints a captain's card in two layers, with the portrait meant to go between them: DrawGround
 * before it, DrawVeil after it. Both pass rank and chosen state as one look to a static Part, and
 * its paint method turns that look into colours.
 */
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>
/// The card of a captain and ship: a background behind the portrait, and a gradient over it for the texts.
/// </summary>
public static class CaptainFace
{
    private const float Foot = 108;
    private static readonly Part<(int Rank, bool Chosen)> Ground = new(Stretch.None, default, 18, PaintGround);
    private static readonly Part<(int Rank, bool Chosen)> Veil = new(Stretch.None, default, 18, PaintVeil);

    public static void DrawGround(SKCanvas canvas, SKRect box, int rank, bool chosen) => Ground.Draw(canvas, box, (rank, chosen));

    public static void DrawVeil(SKCanvas canvas, SKRect box, int rank, bool chosen) => Veil.Draw(canvas, box, (rank, chosen));

    private static void PaintGround(SKCanvas canvas, SKRect box, (int Rank, bool Chosen) look)
    {
        using var shape = Cut.Path(box);
        var colour = Colours.Rank(look.Rank);
        if (look.Chosen)
        {
            // Takes the place of the shadow; its 18 matches the third number given to Ground.
            canvas.Glow(shape, Colours.Cyan.Fade(0.8f), 18);
        }
        else
        {
            canvas.Shadow(shape, 4, 10, 0.5f);
        }

        canvas.Fill(shape, Colours.Raised.Mix(colour, 0.2f), Colours.Raised.Mix(colour, 0.45f), Colours.Raised);
    }

    private static void PaintVeil(SKCanvas canvas, SKRect box, (int Rank, bool Chosen) look)
    {
        using var shape = Cut.Path(box);
        var colour = Colours.Rank(look.Rank);
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        var foot = box.FromBottom(Foot);
        // Fades in to the 0.92 of the foot, so that no hard edge shows. With the card's bottom at
        // 300, the foot spans 192 to 300 and this strip 152 to 192.
        canvas.Fill(foot.Moved(0, -40).FromTop(40), Colours.Raised.Fade(0), Colours.Raised.Fade(0.92f));
        canvas.Fill(foot, Colours.Raised.Fade(0.92f));
        canvas.FillAcross(foot.FromTop(2), colour, colour.Fade(0.1f));
        canvas.Restore();
        // Shrunk by 1 so that the stroke of 2 ends at the box.
        using var edge = Cut.Path(box.Shrink(1));
        canvas.Outline(edge, look.Chosen ? Colours.Cyan : colour.Mix(Colours.Raised, 0.35f), 2);
    }
}
