/*
 * Turns a marked text into runs of one font and format, and these into blobs, rules and link boxes
 * placed from the upper left corner of the block. The constructor first calls Shape, whose widths
 * for each character decide where lines break. If there are too many lines, Shortened finds the
 * cut and the shorter text is shaped again. Place comes last, because it needs the final lines and
 * Width; what it fills is read by the drawing methods and LinkAt.
 */
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>How a text becomes glyphs, and where they stand in its lines.</summary>
public sealed partial class TextBlock
{
    private static List<Run> Shape(MarkedText marked, TextStyle style, out float[] widths)
    {
        // Invariant upper case keeps the number of characters, so the pieces still fit the text.
        var text = style.Capitals ? marked.Text.ToUpperInvariant() : marked.Text;
        var tracking = style.Tracking * style.Size;
        var runs = new List<Run>();
        widths = new float[text.Length];
        foreach (var piece in marked.Pieces)
        {
            var face = piece.Format.Bold ? style.Face.Strong() : style.Face;
            foreach (var (start, end, typeface) in Engine.Fonts.Split(text, piece.Start, piece.End, face))
            {
                var run = new Run(start, end, FontOf(typeface, style.Size, piece.Format.Italic), piece.Format, []);
                Shaper.Shape(text, start, end, typeface, run.Glyphs);
                foreach (var glyph in run.Glyphs)
                {
                    // A glyph that stands for several characters gives its width to the first; the
                    // others keep 0, which LineBreaks and IndexAt take as belonging to the
                    // character before. Marks without an advance get no tracking.
                    widths[glyph.At] += (glyph.Advance * style.Size) + (glyph.Advance > 0 ? tracking : 0);
                }

                runs.Add(run);
            }
        }

        return runs;
    }

    /// <summary>
    /// The fonts are shared by all blocks, so a run must not dispose its own. Italics are the same
    /// typeface, slanted.
    /// </summary>
    private static SKFont FontOf(SKTypeface typeface, float size, bool isItalic)
    {
        if (!Fonts.TryGetValue((typeface, size, isItalic), out var font))
        {
            Fonts[(typeface, size, isItalic)] = font = new SKFont(typeface, size)
            {
                Subpixel = true, Edging = SKFontEdging.Antialias, Hinting = SKFontHinting.None, SkewX = isItalic ? -0.2f : 0,
            };
        }

        return font;
    }

    /// <summary>How many characters are left if the last line must have room for an ellipsis.</summary>
    private int Shortened(string full)
    {
        var more = Write.Measure(More, style);
        var start = lines[room.Lines - 1].Start;
        // Letters are taken up to the end of the paragraph, not of the wrapped line, so the
        // ellipsis may stand inside a word that had moved to the next line.
        var end = full.IndexOf('\n', start);
        end = end < 0 ? full.Length : end;
        var width = more;
        var cut = start;
        // The ellipsis is counted first: in a room of 100, with an ellipsis of 10 and letters of
        // 8, eleven letters fit and make 98.
        for (var i = start; i < end && (room.Width <= 0 || width + widths[i] <= room.Width); i++)
        {
            width += widths[i];
            cut = i + 1;
        }

        // A letter and its accent stay together, and no blank stands before the ellipsis.
        while (cut > start && ((cut < end && widths[cut] == 0) || full[cut - 1] == ' '))
        {
            cut--;
        }

        return cut;
    }

    /// <summary>
    /// Lines are aligned within the block's own Width, that of its widest line, not within the
    /// room. In a block of 100, a line of 70 starts at 15 if centred and at 30 if set to the right.
    /// </summary>
    private float Left(TextLine line) => room.Align switch
    {
        Align.Centre => MathF.Round((Width - line.Width) / 2),
        Align.Right => Width - line.Width,
        _ => 0,
    };

    private float Sum(int start, int end)
    {
        var sum = 0f;
        for (var i = start; i < end; i++)
        {
            sum += widths[i];
        }

        return sum;
    }

    /// <summary>Gives all glyphs their places, those of one colour together.</summary>
    private void Place(List<Run> runs)
    {
        var tracking = style.Tracking * style.Size;
        var byColour = new Dictionary<SKColor, SKTextBlobBuilder>();
        for (var row = 0; row < lines.Count; row++)
        {
            var line = lines[row];
            var (x, baseline) = (Left(line), (row * Step) + Baseline);
            foreach (var run in runs)
            {
                if (run.End <= line.Start || run.Start >= line.End)
                {
                    continue;
                }

                var start = x;
                var colour = run.Colour;
                // A dictionary takes no null as a key, so default stands for text without a colour
                // of its own. It becomes null again below, and Draw then uses the caller's colour.
                if (!byColour.TryGetValue(colour ?? default, out var builder))
                {
                    byColour[colour ?? default] = builder = new SKTextBlobBuilder();
                }

                // The buffer needs its size beforehand, so this condition and the one in the loop
                // below must stay the same. A run that goes on over several lines gives each line
                // only its own glyphs.
                var count = run.Glyphs.Count(glyph => glyph.At >= line.Start && glyph.At < line.End);
                var buffer = builder.AllocatePositionedRun(run.Font, count);
                var ids = buffer.Glyphs;
                var places = buffer.Positions;
                var i = 0;
                foreach (var glyph in run.Glyphs)
                {
                    if (glyph.At >= line.Start && glyph.At < line.End)
                    {
                        ids[i] = glyph.Id;
                        places[i++] = new(x + (glyph.Offset.X * style.Size), baseline + (glyph.Offset.Y * style.Size));
                        x += (glyph.Advance * style.Size) + (glyph.Advance > 0 ? tracking : 0);
                    }
                }

                // The line's width leaves out blanks at its end, but x has passed them; the
                // smaller of the two keeps underlines and links from reaching beyond the last
                // letter.
                Mark(run, new SKRect(start, row * Step, MathF.Min(x, Left(line) + line.Width), (row * Step) + style.LineHeight), baseline);
            }
        }

        foreach (var (colour, builder) in byColour)
        {
            if (builder.Build() is { } glyphs)
            {
                inks.Add((glyphs, colour == default ? null : colour));
            }

            builder.Dispose();
        }
    }

    /// <summary>Adds the lines and the link of a run.</summary>
    private void Mark(Run run, SKRect box, float baseline)
    {
        // At least 1, so that small letters keep a visible rule: size 32 gives 2, while size 7
        // would round to 0.
        var thickness = MathF.Max(1, MathF.Round(style.Size / 16));
        if (run.Format.Underline)
        {
            rules.Add((SKRect.Create(box.Left, baseline + 2, box.Width, thickness), run.Colour));
        }

        if (run.Format.Strike)
        {
            rules.Add((SKRect.Create(box.Left, baseline - MathF.Round(style.Size * 0.3f), box.Width, thickness), run.Colour));
        }

        if (run.Format.Link is { } link)
        {
            // A link that is wrapped or changes its font gets several boxes, each as high as the
            // line.
            links.Add((box, link));
        }
    }

    private readonly record struct Run(int Start, int End, SKFont Font, TextFormat Format, List<Glyph> Glyphs)
    {
        /// <summary>Links are seen as such, even if the text says nothing about it.</summary>
        public SKColor? Colour => Format.Colour ?? (Format.Link is null ? null : Colours.Cyan);
    }
}
