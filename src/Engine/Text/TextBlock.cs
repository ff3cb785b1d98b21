using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>The room that a text is given.</summary>
/// <param name="Width">Lines are broken there; 0 lets them run.</param>
/// <param name="Lines">The last one ends in an ellipsis if there were more; 0 for as many as it takes.</param>
/// <param name="Spacing">Added between the lines.</param>
public readonly record struct TextRoom(float Width = 0, int Lines = 0, Align Align = Align.Left, float Spacing = 0);

/// <summary>A text that is broken into lines and turned into placed glyphs: made once, then drawn by one call for each colour.</summary>
public sealed partial class TextBlock : IDisposable
{
    private const string More = "…";
    private const float SmallestShare = 0.7f;
    private const float ShareStep = 0.05f;
    private static readonly Dictionary<(SKTypeface, float Size, bool IsItalic), SKFont> Fonts = [];

    /// <summary>The engine draws on one thread, so all texts share one brush.</summary>
    private static readonly SKPaint Ink = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };

    private readonly string text;
    private readonly TextStyle style;
    private readonly TextRoom room;
    private readonly float[] widths;
    private readonly List<TextLine> lines;
    private readonly List<(SKTextBlob Glyphs, SKColor? Colour)> inks = [];
    private readonly List<(SKRect Box, SKColor? Colour)> rules = [];
    private readonly List<(SKRect Box, string Link)> links = [];

    public TextBlock(MarkedText marked, TextStyle style, TextRoom room = default)
    {
        this.style = style;
        this.room = room;
        var runs = Shape(marked, style, out widths);
        var width = room.Width > 0 ? room.Width : float.MaxValue;
        lines = LineBreaks.Find(marked.Text, widths, width);
        if (room.Lines > 0 && lines.Count > room.Lines)
        {
            marked = marked.Cut(Shortened(marked.Text), More);
            runs = Shape(marked, style, out widths);
            lines = LineBreaks.Find(marked.Text, widths, width);
        }
        else if (lines.Count > 1 && room.Align is not Align.Left)
        {
            lines = LineBreaks.Find(marked.Text, widths, width, isEven: true);
        }

        text = marked.Text;
        Width = MathF.Ceiling(lines.Max(line => line.Width));
        Height = (lines.Count * Step) - room.Spacing;
        Place(runs);
    }

    public float Width { get; }

    public float Height { get; }

    /// <summary>
    /// Lines that are not wrapped, unless the room has more than one: wider ones are written smaller, as far as they can be read, and then
    /// shortened.
    /// </summary>
    /// <param name="smallest">Share of the letters' size that is still allowed; 1 to shorten only.</param>
    public static TextBlock Fit(MarkedText marked, TextStyle style, TextRoom room, float smallest = SmallestShare)
    {
        var full = new TextBlock(marked, style, room with { Width = 0 });
        if (room.Width <= 0 || full.Width <= MathF.Ceiling(room.Width))
        {
            return full;
        }

        full.Dispose();
        if (room.Lines > 1)
        {
            return FitLines(marked, style, room, smallest);
        }

        var size = style.Size * MathF.Max(room.Width / full.Width, smallest);
        return new TextBlock(marked, style with { Size = size }, room with { Lines = marked.Text.Count(letter => letter == '\n') + 1 });
    }

    private static TextBlock FitLines(MarkedText marked, TextStyle style, TextRoom room, float smallest)
    {
        for (var share = 1f; share > smallest; share -= ShareStep)
        {
            var block = new TextBlock(marked, style with { Size = style.Size * share }, room with { Lines = 0 });
            if (block.lines.Count <= room.Lines && !LineBreaks.BreaksWord(block.text, block.lines))
            {
                return block;
            }

            block.Dispose();
        }

        return new TextBlock(marked, style with { Size = style.Size * smallest }, room);
    }

    /// <summary>From one line to the next.</summary>
    private float Step => style.LineHeight + room.Spacing;

    /// <summary>Lines are centred by the height of their capitals, as the eye does it.</summary>
    private float Baseline => MathF.Round((style.LineHeight + (LoadedFace.Of(style.Face).CapitalHeight * style.Size)) / 2);

    /// <param name="x">The left edge.</param>
    /// <param name="y">The upper edge.</param>
    /// <param name="colour">Of what has no colour of its own.</param>
    /// <param name="tint">Colours and fades all of it.</param>
    public void Draw(SKCanvas canvas, float x, float y, SKColor colour, SKColor tint)
    {
        foreach (var (glyphs, own) in inks)
        {
            Ink.Color = (own ?? colour).AsInk().Times(tint.AsInk());
            canvas.DrawText(glyphs, x, y, Ink);
        }

        foreach (var (box, own) in rules)
        {
            Ink.Color = (own ?? colour).AsInk().Times(tint.AsInk());
            canvas.DrawRect(box.Left + x, box.Top + y, box.Width, box.Height, Ink);
        }
    }

    /// <summary>Draws the letters with a sheen from above and a deep lower edge, over their own glow.</summary>
    public void DrawMetal(SKCanvas canvas, float x, float y, SKColor colour, SKColor tint)
    {
        var (top, bottom) = (y + Baseline - (LoadedFace.Of(style.Face).CapitalHeight * style.Size), y + Baseline);
        using (var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, style.Size / 5))
        {
            Ink.MaskFilter = blur;
            DrawBehind(canvas, x, y, colour.Fade(0.55f).Times(tint), outline: 2);
            Ink.MaskFilter = null;
        }

        DrawBehind(canvas, x, y + 2, Colours.Deep.Times(tint), outline: 1.2f);
        SKColor[] sheen = [colour.Mix(SKColors.White, 0.9f), colour.Mix(SKColors.White, 0.45f), colour, colour.Mix(Colours.Deep, 0.3f)];
        using var metal = SKShader.CreateLinearGradient(
            new(0, top), new(0, bottom), [.. sheen.Select(one => one.Times(tint))], [0, 0.48f, 0.52f, 1], SKShaderTileMode.Clamp);
        Ink.Shader = metal;
        Ink.Color = SKColors.White;
        foreach (var (glyphs, _) in inks)
        {
            canvas.DrawText(glyphs, x, y, Ink);
        }

        Ink.Shader = null;
    }

    /// <summary>Draws all of it in one colour: a shadow, or with a width the outline behind the letters.</summary>
    public void DrawBehind(SKCanvas canvas, float x, float y, SKColor colour, float outline = 0)
    {
        Ink.Color = colour;
        Ink.Style = outline > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        Ink.StrokeWidth = 2 * outline;
        foreach (var (glyphs, _) in inks)
        {
            canvas.DrawText(glyphs, x, y, Ink);
        }

        Ink.Style = SKPaintStyle.Fill;
    }

    /// <summary>What is linked at a point of the block; null if nothing is.</summary>
    public string? LinkAt(float x, float y) => links.Find(link => link.Box.Contains(x, y)).Link;

    /// <summary>Where the caret stands before a character: its x and the top of its line.</summary>
    public SKPoint CaretAt(int index)
    {
        var row = lines.FindLastIndex(line => line.Start <= index);
        var line = lines[row];
        return new(Left(line) + Sum(line.Start, Math.Min(index, line.End)), row * Step);
    }

    /// <summary>The character before which a caret stands that is set at a point.</summary>
    public int IndexAt(float x, float y)
    {
        var line = lines[Math.Clamp((int)MathF.Floor(y / Step), 0, lines.Count - 1)];
        var at = Left(line);
        var index = line.Start;
        for (var i = line.Start; i < line.End; i++)
        {
            if (widths[i] > 0)
            {
                index = i;
                if (x < at + (widths[i] / 2))
                {
                    return index;
                }

                at += widths[i];
            }
        }

        // Behind the last letter; a line that goes on has its blank there, which belongs to it.
        var isWrapped = line.End < text.Length && text[line.End] != '\n';
        return isWrapped ? index : line.End;
    }

    /// <summary>The parts of the lines that a range of characters covers.</summary>
    public IEnumerable<SKRect> BoxesOf(int start, int end)
    {
        for (var row = 0; row < lines.Count; row++)
        {
            var line = lines[row];
            var (from, to) = (Math.Max(start, line.Start), Math.Min(end, line.End));
            if (from < to)
            {
                yield return SKRect.Create(Left(line) + Sum(line.Start, from), row * Step, Sum(from, to), style.LineHeight);
            }
        }
    }

    public void Dispose()
    {
        foreach (var (glyphs, _) in inks)
        {
            glyphs.Dispose();
        }

        inks.Clear();
    }
}
