/*
 * Draws a plate centred on a point with an optional level and a name, and an optional power line
 * below it. The plate comes from a Part keyed by the owner's colour, while the texts are drawn
 * over it on each call. Its width is measured from those texts first, so the measuring and the
 * text offsets must change together.
 */
using Material.Icons;
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>Name, level and perhaps strength under a thing on the map; the left edge shows whose it is.</summary>
public static class NameTag
{
    public const float Height = 26;
    private static readonly Part<SKColor> Part = new(Stretch.Across, new Edges(12, 0, 12, 0), 0, Paint);

    public static void Draw(SKCanvas canvas, SKPoint middle, string name, SKColor owner, int level = 0, string power = "")
    {
        var levelText = level > 0 ? $"{level}" : "";
        var levelWidth = level > 0 ? Write.Measure(levelText, TextStyle.CaptionStrong) + 14 : 0;
        // The name has 12 units on each side, and a level adds its own room at the left. A name of
        // 80 with a level of 16 gives 30 + 24 + 80 = 134; the name then runs from 42 to 122.
        var width = MathF.Ceiling(Write.Measure(name, TextStyle.CaptionStrong) + 24 + levelWidth);
        var box = SKRect.Create(MathF.Round(middle.X - (width / 2)), MathF.Round(middle.Y - (Height / 2)), width, Height);
        Part.Draw(canvas, box, owner);
        // Without a level this writes an empty text into a box of no width.
        canvas.Text(levelText, box.FromLeft(levelWidth).Moved(5, 0), TextStyle.CaptionStrong, owner, Align.Centre);
        canvas.Text(name, box.Without(left: levelWidth + 12), TextStyle.CaptionStrong, Colours.Text);
        if (power.Length > 0)
        {
            DrawPower(canvas, new(middle.X, box.Bottom + 13), power);
        }
    }

    private static void DrawPower(SKCanvas canvas, SKPoint middle, string power)
    {
        // The 20 extra units hold the icon of 14, a gap of 5 and 1 to spare.
        var line = SKRect.Create(middle.X - 60, middle.Y - 10, 120, 20).Middle(Write.Measure(power, TextStyle.CaptionStrong) + 20, 20);
        Motifs.Icon(MaterialIconKind.SwordCross, Colours.Amber)(canvas, line.FromLeft(14));
        canvas.Text(power, line.Without(left: 19).Grow(1), TextStyle.CaptionStrong, Colours.Amber);
    }

    private static void Paint(SKCanvas canvas, SKRect box, SKColor owner)
    {
        using var shape = Cut.Path(box, Cut.Small, Corners.BottomRight);
        canvas.Fill(shape, Colours.Deep.Mix(owner, 0.08f).WithAlpha(0xC4));
        canvas.Fill(box.FromLeft(3), owner);
    }
}
