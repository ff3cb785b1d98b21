using System.Text;

namespace Voidrim.Client;

/// <summary>Hides forbidden words in what players type. The list comes from a file of the program.</summary>
public static class ReplaceKey
{
    /// <summary>The forbidden words; none until the file has been read.</summary>
    public static string[] keyList = [];

    public static string doReplace(string __str)
    {
        var words = keyList.Where(word => word.Length > 0);
        if (!AppKey.IsChinese)
        {
            return words.Aggregate(__str, (text, word) => text.Replace(word, "*", StringComparison.Ordinal));
        }

        // Signs and spaces between its letters do not hide a word.
        var letters = ReplaceBadChar(__str);
        var hidden = words.Where(word => letters.Contains(word, StringComparison.Ordinal)).SelectMany(word => word).ToHashSet();
        return hidden.Count == 0 ? __str : string.Concat(__str.Select(letter => hidden.Contains(letter) ? '*' : letter));
    }

    /// <summary>For a name: forbidden words vanish from it while it is typed.</summary>
    public static string WithoutBadWords(string text) => doReplace(text).Replace("*", "");

    /// <summary>Removes everything but letters and digits.</summary>
    public static string ReplaceBadChar(string? str)
    {
        var kept = new StringBuilder();
        foreach (var letter in str ?? "")
        {
            if (char.IsAsciiLetterOrDigit(letter)
                || letter is (>= '\u0400' and <= '\u052F') or (>= '\u0800' and <= '\u9FA5') or (>= '\uAC00' and <= '\uD7A3'))
            {
                kept.Append(letter);
            }
        }

        return kept.ToString();
    }
}
