using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>Splits a text where the game's own face has no glyph and a font of the system must help out.</summary>
internal static class FontRuns
{
    private static readonly Dictionary<(int Character, int Weight), SKTypeface> Helpers = [];

    public static IEnumerable<(string Text, SKTypeface Typeface)> Split(string text, Face face)
    {
        var own = LoadedFace.Of(face);
        var run = new StringBuilder();
        var current = own.Typeface;
        foreach (var rune in text.EnumerateRunes())
        {
            var next = own.Has(rune.Value) ? own.Typeface : Helper(rune.Value, own.Typeface);
            if (next != current && run.Length > 0)
            {
                yield return (run.ToString(), current);
                run.Clear();
            }

            current = next;
            run.Append(rune);
        }

        if (run.Length > 0)
        {
            yield return (run.ToString(), current);
        }
    }

    private static SKTypeface Helper(int character, SKTypeface own)
    {
        var key = (character, own.FontWeight);
        if (!Helpers.TryGetValue(key, out var helper))
        {
            // Chinese and Japanese share characters but not their shapes, so the language matters.
            string[] languages = [CultureInfo.CurrentUICulture.Name];
            var match = SKFontManager.Default.MatchCharacter(
                null, own.FontWeight, (int)SKFontStyleWidth.Normal, SKFontStyleSlant.Upright, languages, character);
            Helpers[key] = helper = match ?? own;
        }

        return helper;
    }
}
