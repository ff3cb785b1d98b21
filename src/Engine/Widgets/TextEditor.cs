using System.Globalization;
using System.Text;

namespace Voidrim.Engine;

/// <summary>A text that is being written, with its caret, selection and limits. It knows no screen.</summary>
internal sealed class TextEditor
{
    private const int MostUndone = 100;
    private readonly List<(string Text, int Caret)> earlier = [];

    public string Text { get; private set; } = "";

    /// <summary>The character before which the next one is written.</summary>
    public int Caret { get; private set; }

    /// <summary>The other end of the selection.</summary>
    public int Anchor { get; private set; }

    public int Start => Math.Min(Caret, Anchor);

    public int End => Math.Max(Caret, Anchor);

    public string Selected => Text[Start..End];

    /// <summary>Most characters as servers count them, where an emoji is two or more; 0 for any number.</summary>
    public int MaxLength { get; set; }

    /// <summary>Most bytes in UTF-8, as servers count names; 0 for any number.</summary>
    public int MaxBytes { get; set; }

    /// <summary>Single characters and ranges, "0-9a-f"; empty for all.</summary>
    public string Allowed { get; set; } = "";

    public bool HasLines { get; set; }

    /// <summary>Replaces all. The caret stays where it was, as far as there is text.</summary>
    public void Replace(string text)
    {
        var wasAtEnd = Caret == Text.Length;
        Text = text;
        Caret = Anchor = wasAtEnd ? text.Length : Snap(Math.Min(Caret, text.Length));
    }

    /// <summary>Writes over the selection as much as is allowed.</summary>
    public void Type(string typed)
    {
        var rest = Text.Remove(Start, End - Start);
        var added = new StringBuilder();
        var (length, bytes) = (rest.Length, Encoding.UTF8.GetByteCount(rest));
        var elements = StringInfo.GetTextElementEnumerator(typed.Replace("\r\n", "\n"));
        while (elements.MoveNext())
        {
            var element = elements.GetTextElement();
            if (!IsAllowed(ref element))
            {
                continue;
            }

            length += element.Length;
            bytes += Encoding.UTF8.GetByteCount(element);
            if ((MaxLength > 0 && length > MaxLength) || (MaxBytes > 0 && bytes > MaxBytes))
            {
                break;
            }

            added.Append(element);
        }

        if (added.Length > 0 || End > Start)
        {
            Change(rest.Insert(Start, added.ToString()), Start + added.Length);
        }
    }

    /// <summary>Deletes the selection, or what lies between the caret and another place.</summary>
    public void Delete(int to)
    {
        var (start, end) = Start < End ? (Start, End) : (Math.Min(Caret, to), Math.Max(Caret, to));
        if (end > start)
        {
            Change(Text.Remove(start, end - start), start);
        }
    }

    public void Undo()
    {
        if (earlier.Count > 0)
        {
            (Text, Caret) = earlier[^1];
            Anchor = Caret;
            earlier.RemoveAt(earlier.Count - 1);
        }
    }

    public void MoveTo(int index, bool selecting = false)
    {
        Caret = Snap(Math.Clamp(index, 0, Text.Length));
        Anchor = selecting ? Anchor : Caret;
    }

    public void Select(int start, int end)
    {
        Anchor = start;
        Caret = end;
    }

    /// <summary>The next place for the caret, one character or one word on.</summary>
    public int Next(int way, bool byWord)
    {
        var at = Step(Caret, way);
        while (byWord && at > 0 && at < Text.Length && !(IsWordAt(at) && !IsWordAt(at - 1)))
        {
            at = Step(at, way);
        }

        return at;
    }

    /// <summary>The word around a place.</summary>
    public (int Start, int End) WordAt(int index)
    {
        var (start, end) = (index, index);
        while (start > 0 && IsWordAt(start - 1))
        {
            start--;
        }

        while (end < Text.Length && IsWordAt(end))
        {
            end++;
        }

        return (start, end);
    }

    private void Change(string text, int caret)
    {
        if (earlier.Count == MostUndone)
        {
            earlier.RemoveAt(0);
        }

        earlier.Add((Text, Caret));
        Text = text;
        Caret = caret;
        Anchor = caret;
    }

    private bool IsWordAt(int index) => char.IsLetterOrDigit(Text[index]) || char.IsSurrogate(Text[index]);

    private int Step(int from, int way)
    {
        if (way > 0)
        {
            return from + StringInfo.GetNextTextElementLength(Text.AsSpan(from));
        }

        return from > 0 ? Snap(from - 1) : 0;
    }

    /// <summary>The beginning of the character that a place lies in: letters and their accents are not torn apart.</summary>
    private int Snap(int index)
    {
        var start = 0;
        while (start < index)
        {
            var next = start + StringInfo.GetNextTextElementLength(Text.AsSpan(start));
            if (next > index)
            {
                return start;
            }

            start = next;
        }

        return start;
    }

    private bool IsAllowed(ref string element)
    {
        if (element == "\n" && !HasLines)
        {
            element = " ";
        }

        if (char.IsControl(element[0]) && element != "\n")
        {
            return false;
        }

        if (Allowed.Length == 0)
        {
            return true;
        }

        for (var i = 0; i < Allowed.Length; i++)
        {
            var isRange = i + 2 < Allowed.Length && Allowed[i + 1] == '-';
            if (element[0] >= Allowed[i] && element[0] <= Allowed[isRange ? i + 2 : i])
            {
                return true;
            }

            i += isRange ? 2 : 0;
        }

        return false;
    }
}
