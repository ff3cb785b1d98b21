namespace Voidrim.Tables;

/// <summary>The words of a localized column: they stand in the language tables under table, column and key.</summary>
internal static class LocalizedText
{
    private const int LongestKey = 128;

    /// <param name="start">The text key up to the row's own key: "hero_config_name_".</param>
    public static string Of(string start, int key)
    {
        Span<char> textKey = stackalloc char[LongestKey];
        start.CopyTo(textKey);
        key.TryFormat(textKey[start.Length..], out var digits);
        return font_config.Translate(textKey[..(start.Length + digits)]);
    }
}
