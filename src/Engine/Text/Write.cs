/*
 * Draws single lines of text through a cache of shaped blocks. Text first asks Block for the line
 * without a limit, and for a fitted one only when that is too wide; Measure gives the width before
 * any such fitting. The cache owns the blocks and disposes them, so a block is used at once and
 * not kept.
 */
using SkiaSharp;

namespace Voidrim.Engine;

public enum Align
{
    Left,
    Centre,
    Right,
}

/// <summary>Draws short texts on the canvas. They are shaped once and cached.</summary>
public static class Write
{
    private const int CacheLimit = 4096;
    private static readonly Dictionary<(string, TextStyle, TextRoom), TextBlock> Known = [];

    public static float Measure(string text, TextStyle style) => Block(text, style, default).Width;

    /// <summary>One line, centred down the box; what does not fit is written smaller, and ends in an ellipsis at last.</summary>
    public static void Text(
        this SKCanvas canvas, string text, SKRect box, TextStyle style, SKColor colour, Align align = Align.Left)
    {
        var block = Block(text, style, default);
        // Rounding up forgives part of a pixel: a box 99.2 wide still takes a block of 100 at full
        // size.
        if (block.Width > MathF.Ceiling(box.Width))
        {
            block = Block(text, style, new TextRoom(box.Width, 1));
        }

        block.Draw(canvas, align.Start(box, block.Width), MathF.Round(box.MidY - (style.LineHeight / 2)), colour, SKColors.White);
    }

    internal static void Forget()
    {
        foreach (var block in Known.Values)
        {
            block.Dispose();
        }

        Known.Clear();
    }

    /// <summary>
    /// For a box from 10 to 110 and a width of 40, Centre gives 40 and Right gives 70.
    /// </summary>
    internal static float Start(this Align align, SKRect box, float width) => MathF.Round(align switch
    {
        Align.Centre => box.MidX - (width / 2),
        Align.Right => box.Right - width,
        _ => box.Left,
    });

    private static TextBlock Block(string text, TextStyle style, TextRoom room)
    {
        if (!Known.TryGetValue((text, style, room), out var block))
        {
            // A full cache is emptied as a whole, which disposes the blocks handed out earlier.
            if (Known.Count >= CacheLimit)
            {
                Forget();
            }

            var marked = MarkedText.Plain(text);
            Known[(text, style, room)] = block = room.Lines == 1 ? TextBlock.Fit(marked, style, room) : new TextBlock(marked, style, room);
        }

        return block;
    }
}
