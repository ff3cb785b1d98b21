/*
 * Draws the player's plate from its top left corner: the face in a square at the left, and beside
 * it the name, the VIP tag, the power and the bar of progress. Part paints only the fading ground,
 * which is the same for all players; everything that changes is drawn over it each time. The level
 * comes after the face, because its badge lies on the frame.
 */
using Material.Icons;
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>Who the player is, at the top left of every main screen. Fixed size.</summary>
public static class PlayerPlate
{
    public static readonly SKSize Size = new(328, 88);
    private static readonly Part Part = new(Stretch.None, default, 8, Paint);

    /// <param name="progress">Share of the way to the next level.</param>
    public static void Draw(SKCanvas canvas, SKPoint corner, Motif face, string name, int level, float progress, int vip, string power)
    {
        var box = SKRect.Create(corner, Size);
        Part.Draw(canvas, box);
        FaceFrame.Draw(canvas, box.FromLeft(box.Height), face, Colours.Cyan);
        DrawLevel(canvas, box.FromLeft(box.Height), level);

        // The face is as wide as the plate is high, so the lines run from 88 + 14 = 102 to 328 -
        // 16 = 312, which is 210 wide.
        var lines = box.Without(left: box.Height + 14, right: 16);
        // The name gives up 64 units even without a VIP tag: it ends at 248 and the tag starts at
        // 252, so a changed tag width has to be matched here.
        canvas.Text(name, SKRect.Create(lines.Left, box.Top + 8, lines.Width - 64, 28), TextStyle.BodyStrong, Colours.Text);
        // A VIP level of zero or less shows no tag.
        if (vip > 0)
        {
            DrawVip(canvas, SKRect.Create(box.Right - 76, box.Top + 11, 56, 22), vip);
        }

        Motifs.Icon(MaterialIconKind.SwordCross, Colours.Amber)(canvas, SKRect.Create(lines.Left, box.Top + 42, 18, 18));
        canvas.Text(power, SKRect.Create(lines.Left + 26, box.Top + 39, 150, 24), TextStyle.BodyStrong, Colours.Amber);
        BarFace.Draw(canvas, SKRect.Create(lines.Left, box.Bottom - 16, lines.Width - 8, 6), progress, Colours.Cyan);
    }

    private static void DrawLevel(SKCanvas canvas, SKRect face, int level)
    {
        // The badge hangs 6 over the right and 4 over the bottom of the face, and so reaches a
        // little below the plate.
        var badge = SKRect.Create(face.Right - 28, face.Bottom - 20, 34, 24);
        using var shape = Cut.Path(badge, Cut.Small);
        canvas.Fill(shape, new SKColor(0xFF0A2A40));
        canvas.Outline(shape, Colours.Cyan, 1.5f);
        canvas.Text($"{level}", badge, TextStyle.CaptionStrong, Colours.Text, Align.Centre);
    }

    private static void DrawVip(SKCanvas canvas, SKRect box, int vip)
    {
        using var shape = Cut.Path(box, 5);
        canvas.Fill(shape, new SKColor(0xFFFFD98A), new SKColor(0xFFD98A2B));
        canvas.Text($"VIP {vip}", box, TextStyle.CaptionStrong, Colours.OnAmber, Align.Centre);
    }

    /// <summary>The plate fades out to the right, so it does not fence off the world behind it.</summary>
    private static void Paint(SKCanvas canvas, SKRect box)
    {
        using var shape = Cut.Path(box);
        canvas.FillAcross(shape, Colours.Panel, Colours.Panel, Colours.Panel.Fade(0.75f), Colours.Panel.Fade(0));
        // The upper line starts after the cut corner; from the very left it would stand in the
        // open.
        canvas.FillAcross(box.FromTop(1).Without(left: Cut.Large), Colours.Line, Colours.Line.Fade(0));
        canvas.FillAcross(box.FromBottom(1), Colours.Line, Colours.Line.Fade(0));
    }
}
