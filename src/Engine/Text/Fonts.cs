using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>Finds a font of the system for letters that the game's own faces lack: Chinese, Japanese, Korean, signs.</summary>
public static class Fonts
{
    private static readonly Dictionary<(int Character, int Weight), SKTypeface> Helpers = [];

    /// <summary>
    /// The player's language, "ja" or "zh-TW". Chinese and Japanese share characters but not their shapes.
    /// </summary>
    public static string Language
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Helpers.Clear();
                Write.Forget();
            }
        }
    } = "zh-CN";

    /// <summary>Splits a part of a text into runs of one font. Line breaks belong to none.</summary>
    internal static IEnumerable<(int Start, int End, SKTypeface Typeface)> Split(string text, int start, int end, Face face)
    {
        var own = LoadedFace.Of(face);
        var current = own.Typeface;
        for (var at = start; at < end;)
        {
            Rune.DecodeFromUtf16(text.AsSpan(at), out var rune, out var length);
            var isBreak = rune.Value == '\n';
            var next = own.Has(rune.Value) ? own.Typeface : isBreak || Joins(rune) ? current : Helper(rune.Value, own.Typeface);
            if ((next != current || isBreak) && at > start)
            {
                yield return (start, at, current);
                start = at;
            }

            current = next;
            at += length;
            start += isBreak ? length : 0;
        }

        if (end > start)
        {
            yield return (start, end, current);
        }
    }

    /// <summary>Accents and joiners are drawn with the letter before them.</summary>
    private static bool Joins(Rune rune) => Rune.GetUnicodeCategory(rune)
        is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.Format;

    private static SKTypeface Helper(int character, SKTypeface own)
    {
        var key = (character, own.FontWeight);
        if (!Helpers.TryGetValue(key, out var helper))
        {
            var match = SKFontManager.Default.MatchCharacter(
                "sans-serif", own.FontWeight, (int)SKFontStyleWidth.Normal, SKFontStyleSlant.Upright, [Language], character);
            if (match is null)
            {
                Log.WarnOnce($"No font of this system has the letter U+{character:X4}");
            }

            Helpers[key] = helper = match ?? own;
        }

        return helper;
    }
}
