/*
 * Groups the localized cells by the key the game looks them up by, and yields mistakes for each
 * group. The first entry with words in some language speaks for its group: Compare holds each of
 * its languages against the first in Languages.All, and the later filled entries only have to
 * equal it. Groups with no words at all pass.
 */
using System.Text;
using System.Text.RegularExpressions;

namespace Voidrim.Content;

/// <summary>Compares the languages: each text exists in all or none, with the same places to fill and the same number of parts.</summary>
internal static partial class TextChecks
{
    public static IEnumerable<Mistake> Check(World world) => TextEntry.Of(world).GroupBy(entry => entry.Key).SelectMany(Check);

    /// <summary>Several rows can share a text, such as the levels of one piece of equipment; one of them has to have it.</summary>
    private static IEnumerable<Mistake> Check(IGrouping<string, TextEntry> sameKey)
    {
        var filled = sameKey.Where(entry => Languages.All.Any(language => entry.In(language).Length > 0)).ToList();
        return filled.Count == 0
            ? []
            : Languages.All.SelectMany(language => Compare(filled[0], language))
                .Concat(filled.Skip(1).Where(entry => Differs(entry, filled[0]))
                    .Select(entry => MistakeAt(entry, Languages.All[0], $"{entry.Key} has another text in an earlier row")));
    }

    /// <summary>
    /// One differing language is enough, and an empty text differs from a filled one, so a later
    /// row must repeat all languages or none.
    /// </summary>
    private static bool Differs(TextEntry one, TextEntry other) => Languages.All.Any(language => one.In(language) != other.In(language));

    private static IEnumerable<Mistake> Compare(TextEntry entry, string language)
    {
        // The branches run from coarse to fine and yield at most one mistake a language. Without a
        // model text the last two are skipped; its absence is reported when its own language is
        // compared.
        var (text, model) = (entry.In(language), entry.In(Languages.All[0]));
        if (text.Length == 0)
        {
            yield return MistakeAt(entry, language, "the text is missing");
        }
        else if (!IsFormat(text))
        {
            yield return MistakeAt(entry, language, "the braces do not pair up");
        }
        else if (model.Length > 0 && !Places(text).SetEquals(Places(model)))
        {
            yield return MistakeAt(entry, language, $"takes {Show(Places(text))} where {Languages.All[0]} takes {Show(Places(model))}");
        }
        else if (model.Length > 0 && text.Count(letter => letter == '|') != model.Count(letter => letter == '|'))
        {
            yield return MistakeAt(entry, language, $"\"|\" cuts the text into other parts than in {Languages.All[0]}");
        }
    }

    private static Mistake MistakeAt(TextEntry entry, string language, string text)
    {
        // Names the cell of this one language, such as "Name.en", so that the mistake points
        // there.
        var column = $"{entry.Column.Name}.{language}";
        return entry.Row.Table.MistakeAt(entry.Row[column], column, text);
    }

    private static bool IsFormat(string text)
    {
        // Parsing throws on "{0" and also on "{x}", where no number follows the brace.
        try
        {
            CompositeFormat.Parse(text);
            return true;
        }
        catch (FormatException)
        {
            return false;
        }
    }

    /// <summary>
    /// As a set, order and repetition do not count: "{1} of {0}" matches "{0}, {1}, {0}".
    /// </summary>
    private static SortedSet<string> Places(string text) => [.. Place().Matches(text).Select(match => match.Value)];

    private static string Show(SortedSet<string> places) => places.Count == 0 ? "nothing" : string.Join(" ", places);

    [GeneratedRegex(@"\{\d+\}")]
    private static partial Regex Place();
}
