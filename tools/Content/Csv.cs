/*
 * Turns the text into rows of cells in a single forward pass, lazily, so a MistakeException
 * surfaces only when the caller's enumeration reaches the bad spot. Read looks at the first
 * character of each line and either skips the line or has ReadRow collect cells until no comma
 * follows. Every step moves the shared position, and whatever passes a line break must also update
 * line and lineStart, or later cells report wrong places.
 */
using System.Text;

namespace Voidrim.Content;

/// <summary>One cell and where it begins, both counted from 1.</summary>
internal sealed record Cell(string Text, int Line, int Column);

/// <summary>Reads comma-separated values (RFC 4180). Blank lines and lines that begin with "#" are for people.</summary>
internal sealed class Csv(string text)
{
    private readonly string text = text;
    private int position;
    private int line = 1;
    private int lineStart;

    public static IEnumerable<IReadOnlyList<Cell>> Read(string text)
    {
        var csv = new Csv(text.TrimStart('\uFEFF'));
        while (csv.position < csv.text.Length)
        {
            if (csv.text[csv.position] is '#' or '\r' or '\n')
            {
                csv.SkipLine();
            }
            else
            {
                yield return csv.ReadRow();
            }
        }
    }

    private void SkipLine()
    {
        var end = text.IndexOf('\n', position);
        // Stops on the line break, not after it, because EndLine consumes it and counts the line.
        position = end < 0 ? text.Length : end;
        EndLine();
    }

    private List<Cell> ReadRow()
    {
        var row = new List<Cell>();
        do
        {
            // Taken before ReadCell, since a quoted cell can span lines and move both line and
            // lineStart.
            var (startLine, startColumn) = (line, position - lineStart + 1);
            row.Add(new Cell(ReadCell(), startLine, startColumn));
        }
        while (Accept(','));
        Accept('\r');
        EndLine();
        return row;
    }

    private string ReadCell()
    {
        if (!Accept('"'))
        {
            // An empty result is valid: "a," gives the cells "a" and "".
            var end = text.AsSpan(position).IndexOfAny(",\r\n");
            var plain = end < 0 ? text[position..] : text.Substring(position, end);
            position += plain.Length;
            return plain;
        }

        var quoted = new StringBuilder();
        // Needs no + 1: the quotation mark is already consumed, so at the start of a line position
        // - lineStart is 1.
        var (startLine, startColumn) = (line, position - lineStart);
        while (position < text.Length)
        {
            var next = text[position++];
            // A doubled mark stands for one: Accept swallows the second and the first is appended,
            // so "a""b" in quotes reads a"b.
            if (next == '"' && !Accept('"'))
            {
                return quoted.ToString();
            }

            quoted.Append(next);
            if (next == '\n')
            {
                line++;
                lineStart = position;
            }
        }

        throw new MistakeException(startLine, startColumn, "the quotation mark is never closed");
    }

    private bool Accept(char wanted)
    {
        if (position >= text.Length || text[position] != wanted)
        {
            return false;
        }

        position++;
        return true;
    }

    private void EndLine()
    {
        if (position < text.Length && !Accept('\n'))
        {
            throw new MistakeException(line, position - lineStart + 1, "after the quotation mark only a comma or a new line can follow");
        }

        line++;
        lineStart = position;
    }
}
