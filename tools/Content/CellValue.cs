/*
 * Turns the text of a cell into a JSON value according to the type of its column, with null as the
 * sign that the text does not fit. Checker reports a mistake on that null. The order of the cases
 * in ToJson matters: strings are quoted before the test for empty text, so an empty string cell
 * stays "" while an empty number becomes 0.
 */
using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Voidrim.Content;

/// <summary>Turns cells into the JSON that the game reads.</summary>
internal static class CellValue
{
    private static readonly JsonSerializerOptions Readable = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>The JSON of a cell, or nothing when it does not fit the type.</summary>
    public static string? ToJson(string type, string text) => type switch
    {
        "string" or "goods" => Quote(text),
        "text" => "\"\"",
        _ when text.Length == 0 => "0",
        "bool" => text is "0" or "1" ? text : null,
        "float" => double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && double.IsFinite(number)
            ? number.ToString(CultureInfo.InvariantCulture)
            : null,
        _ => long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) && Fits(type, number)
            ? number.ToString(CultureInfo.InvariantCulture)
            : null,
    };

    /// <summary>
    /// An sbyte takes -128 to 127; a type not named here is held to the range of int.
    /// </summary>
    public static bool Fits(string type, long number) => type switch
    {
        "sbyte" => number is >= sbyte.MinValue and <= sbyte.MaxValue,
        "short" => number is >= short.MinValue and <= short.MaxValue,
        _ => number is >= int.MinValue and <= int.MaxValue,
    };

    public static string Quote(string text) => JsonSerializer.Serialize(text, Readable);
}
