using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>A captain during battle: face, hull of the ship, and how far the next skill has loaded.</summary>
public static class CaptainHead
{
    public static readonly SKSize Size = new(84, 84);
    private static readonly Part Ready = new(Stretch.None, default, 24, PaintReady);

    /// <param name="hull">0 to 1; at 0 the captain is out.</param>
    /// <param name="skill">0 to 1; at 1 the head glows and can be touched.</param>
    public static void Draw(SKCanvas canvas, SKPoint corner, Motif face, int rank, float hull, float skill)
    {
        var box = SKRect.Create(corner, Size);
        if (skill >= 1 && hull > 0)
        {
            Ready.Draw(canvas, box);
        }

        FaceFrame.Draw(canvas, box, face, skill >= 1 && hull > 0 ? Colours.Amber : Colours.Rank(rank).Mix(Colours.Raised, 0.3f));
        if (hull <= 0 || skill < 1)
        {
            DrawLoading(canvas, box.Shrink(2), hull > 0 ? skill : 0);
        }

        var bar = SKRect.Create(box.Left, box.Bottom + 8, box.Width, BarFace.Thin);
        BarFace.Draw(canvas, bar, hull, hull > 0.35f ? Colours.Good : Colours.Hostile);
    }

    /// <summary>The bright part of the face rises as the skill loads.</summary>
    private static void DrawLoading(SKCanvas canvas, SKRect box, float skill)
    {
        using var shape = Cut.Path(box);
        var level = box.Bottom - (box.Height * Math.Clamp(skill, 0, 1));
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        canvas.Fill(new SKRect(box.Left, box.Top, box.Right, level), Colours.Deep.Fade(0.55f));
        canvas.Fill(SKRect.Create(box.Left, level - 1, box.Width, 2), Colours.Cyan);
        canvas.Restore();
    }

    private static void PaintReady(SKCanvas canvas, SKRect box)
    {
        using var shape = Cut.Path(box);
        canvas.Glow(shape, Colours.Amber.Fade(0.95f), 26);
    }
}
