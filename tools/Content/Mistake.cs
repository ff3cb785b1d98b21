namespace Voidrim.Content;

/// <summary>Something wrong with the content, in the form that builds and editors turn into a link.</summary>
internal sealed record Mistake(string File, int Line, int Column, string Text)
{
    public override string ToString() => $"{File}({Line},{Column}): error CONTENT: {Text}";
}

/// <summary>A file that cannot be read on from here.</summary>
internal sealed class MistakeException(int line, int column, string text) : Exception(text)
{
    public int Line => line;

    public int Column => column;
}
