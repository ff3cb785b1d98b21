using System.Globalization;

namespace Voidrim.Engine;

/// <summary>Finds where a text may go on in the next line: between words, and between Chinese or Japanese characters.</summary>
internal static class LineBreaks
{
    private const string NeverFirst = "、。，．！？：；）」』】〉》ー々…";

    public static IReadOnlyList<string> Wrap(string text, Func<string, bool> fits)
    {
        var lines = new List<string>();
        foreach (var paragraph in text.Split('\n'))
        {
            var line = "";
            foreach (var piece in Pieces(paragraph, fits))
            {
                if (line.Length > 0 && !fits((line + piece).TrimEnd()))
                {
                    lines.Add(line.TrimEnd());
                    line = "";
                }

                line += piece;
            }

            lines.Add(line.TrimEnd());
        }

        return lines;
    }

    /// <summary>The parts that stay together, each with the space after it.</summary>
    private static IEnumerable<string> Pieces(string text, Func<string, bool> fits)
    {
        var start = 0;
        for (var i = 1; i <= text.Length; i++)
        {
            if (i < text.Length && !MayBreak(text[i - 1], text[i]))
            {
                continue;
            }

            var piece = text[start..i];
            start = i;
            if (fits(piece.TrimEnd()))
            {
                yield return piece;
                continue;
            }

            // A word wider than the line, such as an address, is broken anywhere.
            var letters = StringInfo.GetTextElementEnumerator(piece);
            while (letters.MoveNext())
            {
                yield return letters.GetTextElement();
            }
        }
    }

    private static bool MayBreak(char before, char after) =>
        (before == ' ' && after != ' ') || ((IsWide(before) || IsWide(after)) && before != ' ' && after != ' ' && !NeverFirst.Contains(after));

    private static bool IsWide(char character) =>
        character is (>= '\u3000' and <= '\u30FF') or (>= '\u3400' and <= '\u9FFF') or (>= '\uFF00' and <= '\uFF60');
}
