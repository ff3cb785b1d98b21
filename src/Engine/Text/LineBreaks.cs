namespace Voidrim.Engine;

/// <summary>A line of a text; what stands at its end is a blank, a line break or the next line.</summary>
public readonly record struct TextLine(int Start, int End, float Width);

/// <summary>Finds where a text may go on in the next line: between words, and between Chinese or Japanese characters.</summary>
public static class LineBreaks
{
    private const string NeverFirst = "、。，．！？：；）」』】〉》ー々…ゃゅょっャュョッァィゥェォ";
    private const string NeverLast = "（「『【〈《";

    /// <summary>Boxes made to measure must not lose their last letter.</summary>
    private const float Tolerance = 0.5f;

    /// <param name="widths">Of each character; one that belongs to the character before it has none.</param>
    public static List<TextLine> Find(string text, ReadOnlySpan<float> widths, float room)
    {
        var lines = new List<TextLine>();
        for (var start = 0; start <= text.Length;)
        {
            var end = text.IndexOf('\n', start);
            end = end < 0 ? text.Length : end;
            Wrap(text, start, end, widths, room + Tolerance, lines);
            start = end + 1;
        }

        return lines;
    }

    /// <summary>Whether a word had to be broken because it is wider than the lines.</summary>
    public static bool BreaksWord(string text, List<TextLine> lines) =>
        lines.Exists(line => line.End > line.Start && line.End < text.Length && text[line.End] != '\n' && !MayBreak(text[line.End - 1], text[line.End]));

    private static void Wrap(string text, int start, int end, ReadOnlySpan<float> widths, float room, List<TextLine> lines)
    {
        var width = 0f;
        var next = start;
        for (var i = start; i < end; i++)
        {
            if (i > start && MayBreak(text[i - 1], text[i]))
            {
                next = i;
            }

            if (i > start && text[i] != ' ' && widths[i] > 0 && width + widths[i] > room)
            {
                // A word wider than the line, such as an address, is broken anywhere.
                next = next > start ? next : i;
                lines.Add(Line(text, start, next, widths));
                start = next;
                width = Sum(widths, start, i);
            }

            width += widths[i];
        }

        lines.Add(Line(text, start, end, widths));
    }

    private static TextLine Line(string text, int start, int end, ReadOnlySpan<float> widths)
    {
        var last = end;
        while (last > start && text[last - 1] == ' ')
        {
            last--;
        }

        return new TextLine(start, end, Sum(widths, start, last));
    }

    private static float Sum(ReadOnlySpan<float> widths, int start, int end)
    {
        var sum = 0f;
        foreach (var width in widths[start..end])
        {
            sum += width;
        }

        return sum;
    }

    private static bool MayBreak(char before, char after) => before == ' '
        ? after != ' '
        : after != ' ' && (IsWide(before) || IsWide(after)) && !NeverFirst.Contains(after) && !NeverLast.Contains(before);

    private static bool IsWide(char character) =>
        character is (>= '\u3000' and <= '\u30FF') or (>= '\u3400' and <= '\u9FFF') or (>= '\uFF00' and <= '\uFF60');
}
