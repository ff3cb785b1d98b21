using System.Globalization;
using System.Text;

namespace Voidrim.LocalServer;

/// <summary>
/// What can be seen of a text that a player has typed. Characters without width, and blanks of several kinds, would make two names out
/// of one, and lines that say nothing.
/// </summary>
internal static class VisibleText
{
    /// <summary>Letters and signs that are drawn as nothing, beside those whose category says so.</summary>
    private static readonly (int First, int Last)[] Blanks =
    [
        (0x034F, 0x034F), (0x115F, 0x1160), (0x17B4, 0x17B5), (0x180B, 0x180F), (0x2800, 0x2800), (0x3164, 0x3164), (0xFE00, 0xFE0F),
        (0xFFA0, 0xFFA0), (0xE0000, 0xE0FFF),
    ];

    public static string Of(string text) =>
        string.Join(' ', string.Concat(text.EnumerateRunes().Where(IsVisible)).Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));

    private static bool IsVisible(Rune sign) => Rune.GetUnicodeCategory(sign) != UnicodeCategory.Format
        && !Array.Exists(Blanks, range => sign.Value >= range.First && sign.Value <= range.Last);
}
