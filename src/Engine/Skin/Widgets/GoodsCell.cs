/*
 * Draws a square of goods in layers, as its Goods value asks. Part paints the ranked ground and
 * frame from rank and choice alone; the icon, count, lock, flag and name follow on each draw.
 * Their order matters: the lock dims the icon and the count beneath it, while the flag for new
 * goods is drawn after the lock and stays bright. Empty strings and false flags leave their layer
 * out.
 */
using Material.Icons;
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>What a cell says about its goods besides the picture.</summary>
public readonly record struct Goods(
    int Rank, string Count = "", string Name = "", bool Locked = false, bool New = false, bool Chosen = false);

/// <summary>A square with goods in it. The frame tells the rank. Painted once per size.</summary>
public static class GoodsCell
{
    public const float Size = 88;
    private const float Foot = 22;
    /// <summary>
    /// Whatever Paint is to depend on has to be in this pair, since Paint receives nothing else
    /// about the goods.
    /// </summary>
    private static readonly Part<(int Rank, bool Chosen)> Part = new(Stretch.None, default, 14, Paint);

    /// <param name="box">The square; a name is written under it.</param>
    public static void Draw(SKCanvas canvas, SKRect box, Motif icon, Goods goods)
    {
        Part.Draw(canvas, box, (goods.Rank, goods.Chosen));
        // The margin grows with the cell: 8.8 on each side at a width of 88. With a count the icon
        // moves up by 4 to make room for the foot. Count and Name must not be null, as their
        // length is read.
        icon(canvas, box.Shrink(box.Width * 0.1f).Moved(0, goods.Count.Length > 0 ? -4 : 0));

        if (goods.Count.Length > 0)
        {
            DrawCount(canvas, box, goods.Count);
        }

        if (goods.Locked)
        {
            DrawLock(canvas, box);
        }

        if (goods.New)
        {
            DrawNew(canvas, box);
        }

        if (goods.Name.Length > 0)
        {
            // The name's line is 8 wider than the cell on both sides and starts 4 below it, so a
            // grid has to leave that space.
            var line = SKRect.Create(box.Left - 8, box.Bottom + 4, box.Width + 16, TextStyle.Caption.LineHeight);
            canvas.Text(goods.Name, line, TextStyle.Caption, Colours.Muted, Align.Centre);
        }
    }

    private static void DrawCount(SKCanvas canvas, SKRect box, string count)
    {
        var foot = box.Shrink(2).FromBottom(Foot);
        canvas.Save();
        using (var shape = Cut.Path(box.Shrink(2)))
        {
            // The shade below is a plain rectangle; without the clip it would stick out at the cut
            // corners. The clip holds until Restore, even though the path is disposed at once.
            canvas.ClipPath(shape, antialias: true);
        }

        // The negative inset raises the top by 10. In a cell of 88 the foot runs from 64 to 86 and
        // the shade from 54, so it is already partly dark where the count begins.
        canvas.Fill(foot.Without(top: -10), Colours.Deep.Fade(0), Colours.Deep.Fade(0.85f));
        canvas.Restore();
        canvas.Text(count, foot.Shrink(8, 0), TextStyle.CaptionStrong, Colours.Text, Align.Right);
    }

    private static void DrawLock(SKCanvas canvas, SKRect box)
    {
        using var shape = Cut.Path(box);
        canvas.Fill(shape, Colours.Deep.Fade(0.66f));
        Motifs.Icon(MaterialIconKind.Lock, Colours.Muted)(canvas, box.Middle(32, 32));
    }

    private static void DrawNew(SKCanvas canvas, SKRect box)
    {
        // The flag is as wide as the word plus 7 on either side, so it follows the length of
        // Words.New; it hangs 4 over the left and 6 over the top of the cell.
        var width = MathF.Ceiling(Write.Measure(Words.New, TextStyle.CaptionStrong)) + 14;
        var flag = SKRect.Create(box.Left - 4, box.Top - 6, width, 22);
        using var shape = Cut.Path(flag, Cut.Small);
        canvas.Fill(shape, Colours.Cyan, new SKColor(0xFF2499CF));
        canvas.Text(Words.New, flag, TextStyle.CaptionStrong, new SKColor(0xFF04202F), Align.Centre);
    }

    private static void Paint(SKCanvas canvas, SKRect box, (int Rank, bool Chosen) look)
    {
        var colour = Colours.Rank(look.Rank);
        using var shape = Cut.Path(box);
        if (look.Chosen)
        {
            canvas.Glow(shape, Colours.Cyan.Fade(0.9f), 14);
        }

        canvas.Fill(shape, Colours.Raised.Mix(colour, 0.1f), Colours.Raised.Mix(colour, 0.36f));
        using (var light = SKShader.CreateRadialGradient(
            new(box.MidX, box.MidY + 4), box.Width * 0.55f, [colour.Fade(0.3f), colour.Fade(0)], SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { Shader = light, IsAntialias = true, IsDither = true })
        {
            canvas.DrawPath(shape, paint);
        }

        using var edge = Cut.Path(box.Shrink(1));
        // Choice wins over rank in the frame, but the ground keeps the colour of the rank.
        canvas.Outline(edge, look.Chosen ? Colours.Cyan : colour.Mix(Colours.Raised, 0.25f), 2);
        canvas.Line(box.Left + Cut.Large, box.Top + 2.5f, box.Right - 2, box.Top + 2.5f, SKColors.White.Fade(0.22f));
    }
}
