/*
 * Draws a captain's card in layers: ground, portrait, veil, then ship, stars and texts. The order
 * matters, since the veil has to shade the portrait's lower part and lay the card's edge over it,
 * while the facts must stay on top. Ground and veil are Parts keyed by rank and choice, so a
 * change of level, stars or power needs no new image.
 */
using Material.Icons;
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <param name="Stars">Filled stars out of five.</param>
public readonly record struct Captain(string Name, int Rank, int Level, int Stars, string Power);

/// <summary>A captain and the ship under command. The portrait fills the card, the facts sit on its shaded foot.</summary>
public static class CaptainCard
{
    public static readonly SKSize Size = new(176, 248);
    private const float Foot = 108;
    /// <summary>
    /// Nothing stretches here, so each rounded size gets its own image. The bleed matches the 18
    /// given to the glow of a chosen card.
    /// </summary>
    private static readonly Part<(int Rank, bool Chosen)> Ground = new(Stretch.None, default, 18, PaintGround);
    private static readonly Part<(int Rank, bool Chosen)> Veil = new(Stretch.None, default, 18, PaintVeil);

    public static void Draw(SKCanvas canvas, SKRect box, Captain captain, Motif face, Motif ship, bool chosen = false)
    {
        var look = (captain.Rank, chosen);
        Ground.Draw(canvas, box, look);
        canvas.Save();
        // The canvas keeps the clip itself, so the path can be disposed before the portrait is
        // drawn. Shrinking it by one keeps the portrait from showing outside the card's edge.
        using (var shape = Cut.Path(box.Shrink(1)))
        {
            canvas.ClipPath(shape, antialias: true);
        }

        // The portrait gets a square as wide as the card. At 176 by 248 it ends at 176, while the
        // foot starts at 140, so its last 36 units lie under the foot.
        face(canvas, box.FromTop(box.Width));
        canvas.Restore();
        Veil.Draw(canvas, box, look);

        var foot = box.Shrink(12, 0).FromBottom(Foot);
        // The square of 76 reaches 4 units past the foot's right side and 8 below its bottom.
        ship(canvas, SKRect.Create(foot.Right - 72, foot.Bottom - 68, 76, 76));
        canvas.Text(captain.Name, SKRect.Create(foot.Left, foot.Top + 10, foot.Width, 24), TextStyle.BodyStrong, Colours.Text);
        Stars.Draw(canvas, new(foot.Left, foot.Top + 36), captain.Stars);
        canvas.Text($"{Words.Level} {captain.Level}", SKRect.Create(foot.Left, foot.Bottom - 52, 80, 20), TextStyle.Caption, Colours.Muted);
        canvas.Text(captain.Power, SKRect.Create(foot.Left, foot.Bottom - 32, 90, 24), TextStyle.BodyStrong, Colours.Amber);
    }

    private static void PaintGround(SKCanvas canvas, SKRect box, (int Rank, bool Chosen) look)
    {
        using var shape = Cut.Path(box);
        var colour = Colours.Rank(look.Rank);
        if (look.Chosen)
        {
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
        // Fades in over the 40 units above the foot and ends at the foot's own 0.92, so that no
        // seam shows between them.
        canvas.Fill(foot.Moved(0, -40).FromTop(40), Colours.Raised.Fade(0), Colours.Raised.Fade(0.92f));
        canvas.Fill(foot, Colours.Raised.Fade(0.92f));
        canvas.FillAcross(foot.FromTop(2), colour, colour.Fade(0.1f));
        canvas.Restore();
        using var edge = Cut.Path(box.Shrink(1));
        canvas.Outline(edge, look.Chosen ? Colours.Cyan : colour.Mix(Colours.Raised, 0.35f), 2);
    }
}
