using System.Text;
using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>How a piece of a text differs from the rest.</summary>
/// <param name="Link">What the game wants to know when the piece is touched.</param>
public readonly record struct TextFormat(
    SKColor? Colour = null, bool Bold = false, bool Italic = false, bool Underline = false, bool Strike = false, string? Link = null);

/// <summary>A piece of a text that has one format.</summary>
public readonly record struct TextPiece(int Start, int End, TextFormat Format);

/// <summary>
/// A text with formats. They are written as codes in brackets: [FF2525] a colour, [b] [i] [u] [s] bold, italic, underlined and
/// struck through, [url=…] a link. [/b], [/url] and so on end the latest of their kind, [-] whatever was opened last.
/// </summary>
public sealed class MarkedText
{
    /// <summary>Takes no room; behind a bracket it keeps a code from being one.</summary>
    private const char Joiner = '\u2060';

    private readonly StringBuilder text = new();
    private readonly List<TextPiece> pieces = [];
    private readonly List<(char Kind, SKColor Colour, string? Link)> open = [];

    private MarkedText(string source, bool hasCodes)
    {
        for (var i = 0; i < source.Length; i++)
        {
            if (hasCodes && source[i] == '[' && ReadCode(source, ref i))
            {
                continue;
            }

            // Tables write a line break as a backslash and an n.
            if (hasCodes && source[i] == '\\' && i + 1 < source.Length && source[i + 1] == 'n')
            {
                text.Append('\n');
                i++;
            }
            else if (source[i] != '\r')
            {
                text.Append(source[i]);
            }
        }

        EndPiece();
        if (pieces.Count == 0)
        {
            pieces.Add(default);
        }

        Text = text.ToString();
    }

    private MarkedText(string text, List<TextPiece> pieces)
    {
        Text = text;
        this.pieces = pieces;
    }

    public string Text { get; }

    public IReadOnlyList<TextPiece> Pieces => pieces;

    /// <summary>Reads the codes in a text of the game.</summary>
    public static MarkedText Read(string source) => new(source, true);

    /// <summary>Takes a text as it stands, as those of other players are shown.</summary>
    public static MarkedText Plain(string source) => new(source, false);

    /// <summary>Makes a player's text safe to be put into one of the game.</summary>
    public static string Escape(string text) => text.Replace("[", $"[{Joiner}").Replace("\\n", $"\\{Joiner}n");

    /// <summary>Takes a text as it stands and underlines a part of it.</summary>
    internal static MarkedText Underlined(string text, int start, int end) =>
        new(text, [new(0, start, default), new(start, end, new TextFormat(Underline: true)), new(end, text.Length, default)]);

    /// <summary>The beginning of the text with other letters behind it.</summary>
    internal MarkedText Cut(int length, string end)
    {
        var kept = pieces.Where(piece => piece.Start < length || piece.Start == 0).ToList();
        kept[^1] = kept[^1] with { End = length + end.Length };
        return new MarkedText(Text[..length] + end, kept);
    }

    /// <summary>Reads the code that begins at a bracket and steps to its end; false if it is just a bracket.</summary>
    private bool ReadCode(string source, ref int at)
    {
        var end = source.IndexOf(']', at);
        if (end < 0)
        {
            return false;
        }

        var code = source.AsSpan(at + 1, end - at - 1);
        if (code is "-")
        {
            Close(open.Count - 1);
        }
        else if (code is "b" or "i" or "u" or "s")
        {
            Open((code[0], default, null));
        }
        else if (code is "/b" or "/i" or "/u" or "/s")
        {
            var kind = code[1];
            Close(open.FindLastIndex(opened => opened.Kind == kind));
        }
        else if (code.StartsWith("url="))
        {
            Open(('l', default, code["url=".Length..].ToString()));
        }
        else if (code is "/url")
        {
            Close(open.FindLastIndex(opened => opened.Kind == 'l'));
        }
        else if (code.Length == 6 && uint.TryParse(code, System.Globalization.NumberStyles.AllowHexSpecifier, null, out var colour))
        {
            Open(('c', colour == 0xFFFF00 ? Skin.Colours.Yellow : new SKColor(colour | 0xFF000000), null));
        }
        else
        {
            return false;
        }

        at = end;
        return true;
    }

    private void Open((char Kind, SKColor Colour, string? Link) code)
    {
        EndPiece();
        open.Add(code);
    }

    private void Close(int index)
    {
        if (index >= 0)
        {
            EndPiece();
            open.RemoveAt(index);
        }
    }

    private void EndPiece()
    {
        var start = pieces.Count > 0 ? pieces[^1].End : 0;
        if (text.Length > start)
        {
            pieces.Add(new TextPiece(start, text.Length, Format()));
        }
    }

    private TextFormat Format()
    {
        var format = default(TextFormat);
        foreach (var (kind, colour, link) in open)
        {
            format = kind switch
            {
                'b' => format with { Bold = true },
                'i' => format with { Italic = true },
                'u' => format with { Underline = true },
                's' => format with { Strike = true },
                'l' => format with { Link = link },
                _ => format with { Colour = colour },
            };
        }

        return format;
    }
}
