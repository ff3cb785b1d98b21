namespace Voidrim.Engine;

/// <summary>A line of a text; what stands at its end is a blank, a line break or the next line.</summary>
public readonly record struct TextLine(int Start, int End, float Width);

/// <summary>Finds where a text may go on in the next line: between words, and between Chinese or Japanese characters.</summary>
public static class LineBreaks
{
    private const string NeverFirst = "、。，．！？：；）」』】〉》…・～％”’,.:;!?%)]"
        + "ー々ゃゅょっャュョッァィゥェォぁぃぅぇぉヶ";

    private const string NeverLast = "（「『【〈《“‘([+×";

    private const string ClauseMarks = "、。，！？：；";

    /// <summary>Korean puts a blank after them.</summary>
    private const string SpacedClauseMarks = ".,!?:;";

    /// <summary>A word of two characters and the mark after it.</summary>
    private const int FewestInLastLine = 3;

    /// <summary>Letters of the last word in a line.</summary>
    private const int FewestBeforeBreak = 3;

    /// <summary>Japanese particles and endings. They end a phrase unless more hiragana follow.</summary>
    private const string PhraseEndings = "はがにへとでのもやてらばたるないく";

    /// <summary>Boxes made to measure must not lose their last letter.</summary>
    private const float Tolerance = 0.5f;

    /// <param name="widths">Of each character; one that belongs to the character before it has none.</param>
    /// <param name="isEven">Whether no line is to be much longer than the others, as it looks best in the middle of a window.</param>
    public static List<TextLine> Find(string text, ReadOnlySpan<float> widths, float room, bool isEven = false)
    {
        var lines = new List<TextLine>();
        for (var start = 0; start <= text.Length;)
        {
            var end = text.IndexOf('\n', start);
            end = end < 0 ? text.Length : end;
            var first = lines.Count;
            Wrap(text, start, end, widths, room + Tolerance, MayBreak, lines);
            if (lines.Count > first + 1)
            {
                Improve(text, start..end, widths, room + Tolerance, isEven, lines, first);
            }

            start = end + 1;
        }

        return lines;
    }

    /// <summary>Whether a word had to be broken because it is wider than the lines.</summary>
    public static bool BreaksWord(string text, List<TextLine> lines) => BreaksElsewhere(text, lines, MayBreak);

    private static void Improve(
        string text, Range paragraph, ReadOnlySpan<float> widths, float room, bool isEven, List<TextLine> lines, int first)
    {
        if (IsEastAsian(text.AsSpan(paragraph)))
        {
            if (!Rewrap(text, widths, room, EndsClause, lines, first) && !Rewrap(text, widths, room, EndsPhrase, lines, first))
            {
                FillLast(text, widths, lines, first);
            }

            return;
        }

        var mayBreak = Rewrap(text, widths, room, KeepsTogether, lines, first) ? KeepsTogether : (Func<string, int, bool>)MayBreak;
        for (var narrow = 0f; isEven && room - narrow > 1;)
        {
            var middle = (room + narrow) / 2;
            (narrow, room) = Rewrap(text, widths, middle, mayBreak, lines, first) ? (narrow, middle) : (middle, room);
        }
    }

    private static bool IsEastAsian(ReadOnlySpan<char> text) =>
        text.ContainsAnyInRange('\u3000', '\u9FFF') || text.ContainsAnyInRange('\uAC00', '\uD7A3');

    private static bool BreaksElsewhere(string text, List<TextLine> lines, Func<string, int, bool> mayBreak) =>
        lines.Exists(line => line.End > line.Start && line.End < text.Length && text[line.End] != '\n' && !mayBreak(text, line.End));

    /// <summary>
    /// Chinese and Japanese may be broken inside a word, but read better if they aren't, and Korean reads better in whole clauses. A
    /// paragraph is broken at the better places only if it takes no further line, for which its box may have no room.
    /// </summary>
    private static bool Rewrap(
        string text, ReadOnlySpan<float> widths, float room, Func<string, int, bool> mayBreak, List<TextLine> lines, int first)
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

    /// <summary>A single character in the last line has mostly lost the other half of its word: the lines above give some away.</summary>
    private static void FillLast(string text, ReadOnlySpan<float> widths, List<TextLine> lines, int first)
    {
        var (before, last) = (lines[^2], lines[^1]);
        if (last.End - last.Start is > 0 and < FewestInLastLine and var length)
        {
            var narrower = before.Width - ((FewestInLastLine - length) * last.Width / length);
            Rewrap(text, widths, narrower + Tolerance, MayBreak, lines, first);
        }
    }

    private static void Wrap(
        string text, int start, int end, ReadOnlySpan<float> widths, float room, Func<string, int, bool> mayBreak, List<TextLine> lines)
    {
        var width = 0f;
        var next = start;
        for (var i = start; i < end; i++)
        {
            if (i > start && mayBreak(text, i))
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

    private static bool MayBreak(string text, int at)
    {
        var (before, after) = (text[at - 1], text[at]);
        var isUnit = IsWide(after) && char.IsAsciiDigit(before == ' ' && at > 1 ? text[at - 2] : before);
        return after != ' ' && !isUnit
            && (before == ' ' || ((IsWide(before) || IsWide(after)) && !NeverFirst.Contains(after) && !NeverLast.Contains(before)));
    }

    /// <summary>A number stays with what it counts, a short word as "a" or "on" with the next, and a dash with the last.</summary>
    private static bool KeepsTogether(string text, int at)
    {
        var end = text[at - 1] == ' ' ? at - 1 : at;
        var start = text.LastIndexOf(' ', Math.Max(end - 1, 0)) + 1;
        return MayBreak(text, at) && text[at] is not ('—' or '–')
            && (text[start] is '—' or '–' || (end - start >= FewestBeforeBreak && !char.IsAsciiDigit(text[end - 1])));
    }

    private static bool EndsClause(string text, int at) => MayBreak(text, at)
        && (ClauseMarks.Contains(text[at - 1]) || (at > 1 && text[at - 1] == ' ' && SpacedClauseMarks.Contains(text[at - 2])));

    private static bool EndsPhrase(string text, int at) => MayBreak(text, at)
        && (text[at - 1] is ' ' or '・' or 'を' || ClauseMarks.Contains(text[at - 1]) || NeverLast.Contains(text[at])
            || (PhraseEndings.Contains(text[at - 1]) && text[at] is (< 'ぁ' or > 'ゖ')));

    private static bool IsWide(char character) =>
        character is (>= '\u3000' and <= '\u30FF') or (>= '\u3400' and <= '\u9FFF') or (>= '\uFF00' and <= '\uFF60');
}
