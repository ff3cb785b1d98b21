using System.Text.Json;
using System.Text.RegularExpressions;

namespace Voidrim.Tables;

public sealed partial class font_config
{
    private static readonly RowIndex<string, font_config> ByTextKey =
        new(() => GetList(suffix: TableSource.Current.Language()), row => row.key);

    /// <summary>The words as they are shown: with their line breaks, or the key where the translation is missing.</summary>
    private string Shown => field ??= (translate.Length > 0 ? translate : key).Replace("\\n", "\n");

    /// <summary>The text of a key in the player's language; empty when the language does not have the key.</summary>
    public static string Translate(ReadOnlySpan<char> textKey) => FindText(textKey)?.Shown ?? "";

    /// <summary>The shipped words of any language, by their keys.</summary>
    public static Dictionary<string, string> Shipped(string language) =>
        JsonDocument.Parse(TableSource.Current.Shipped("font", language) ?? "[]"u8.ToArray()).RootElement.EnumerateArray()
            .ToDictionary(row => row[1].GetString()!, row => row[2].GetString()!);

    /// <summary>Writes words in the place of the names' keys that a text holds, such as "map_area_config_name_1(12,7)".</summary>
    public static string ReplaceKeys(string text, Func<string, string> wordOf) => NameKey().Replace(text, key => wordOf(key.Value));

    /// <summary>The row of a text key, or nothing.</summary>
    public static font_config? FindText(ReadOnlySpan<char> textKey) =>
        ByTextKey.ByKey.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(textKey, out var row) ? row : null;

    [GeneratedRegex("[a-z_]+_config_name_[0-9]+")]
    private static partial Regex NameKey();
}
