namespace Voidrim.Engine;

/// <summary>A line of a text; what stands at its end is a blank, a line break or the next line.</summary>
public readonly record struct TextLine(int Start, int End, float Width);

/// <summary>Finds where a text may go on in the next line: between words, and between Chinese or Japanese characters.</summary>
public static class LineBreaks
{
    private const string NeverFirst = "、。，．！？：；）」』】〉》ー々…ゃゅょっャュョッァィゥェォぁぃぅぇぉヶ・～％”’,.:;!?%)]";
    private const string NeverLast = "（「『【〈《“‘([+×";

    private const string ClauseMarks = "、。，！？：；";

    /// <summary>Japanese particles and endings. They end a phrase unless more hiragana follow.</summary>
    private const string PhraseEndings = "はがにへとでのもやてらばたるないく";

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
            var first = lines.Count;
            Wrap(text, start, end, widths, room + Tolerance, MayBreak, lines);
            if (lines.Count > first + 1 && text.AsSpan(start..end).ContainsAnyInRange('\u3000', '\u9FFF')
                && !Rewrap(text, widths, room + Tolerance, EndsClause, lines, first))
            {
                Rewrap(text, widths, room + Tolerance, EndsPhrase, lines, first);
            }

            start = end + 1;
        }

        return lines;
    }

    /// <summary>Whether a word had to be broken because it is wider than the lines.</summary>
    public static bool BreaksWord(string text, List<TextLine> lines) => BreaksElsewhere(text, lines, MayBreak);

    private static bool BreaksElsewhere(string text, List<TextLine> lines, Func<char, char, bool> mayBreak) =>
        lines.Exists(line => line.End > line.Start && line.End < text.Length && text[line.End] != '\n'
            && !mayBreak(text[line.End - 1], text[line.End]));

    /// <summary>
    /// Chinese and Japanese may be broken inside a word, but read better if they aren't. The last paragraph is broken at the better places
    /// only if it takes no further line, for which its box may have no room.
    /// </summary>
    private static bool Rewrap(
        string text, ReadOnlySpan<float> widths, float room, Func<char, char, bool> mayBreak, List<TextLine> lines, int first)
    {
        var better = new List<TextLine>();
        Wrap(text, lines[first].Start, lines[^1].End, widths, room, mayBreak, better);
        if (better.Count != lines.Count - first || BreaksElsewhere(text, better, mayBreak))
        {
            return false;
        }

        lines.RemoveRange(first, better.Count);
        lines.AddRange(better);
        return true;
    }

    private static void Wrap(
        string text, int start, int end, ReadOnlySpan<float> widths, float room, Func<char, char, bool> mayBreak, List<TextLine> lines)
    {
        var width = 0f;
        var next = start;
        for (var i = start; i < end; i++)
        {
            if (i > start && mayBreak(text[i - 1], text[i]))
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

    private static bool EndsClause(char before, char after) => ClauseMarks.Contains(before) && MayBreak(before, after);

    private static bool EndsPhrase(char before, char after) => MayBreak(before, after)
        && (before is ' ' or '・' or 'を' || ClauseMarks.Contains(before) || NeverLast.Contains(after)
            || (PhraseEndings.Contains(before) && after is (< 'ぁ' or > 'ゖ')));

    private static bool IsWide(char character) =>
        character is (>= '\u3000' and <= '\u30FF') or (>= '\u3400' and <= '\u9FFF') or (>= '\uFF00' and <= '\uFF60');
}
