using System.Text.RegularExpressions;

namespace Voidrim.Tables;

public sealed partial class talk_cue_config
{
    /// <summary>What kind of answer a line of the chat asks for.</summary>
    public static string CueOf(string line) =>
        GetList().FirstOrDefault(row => row.Words.Split('|').Any(word => Has(line, word)))?.Cue
        ?? (line.Contains('?') || line.Contains('？') ? TalkCue.Question : TalkCue.Answer);

    /// <summary>Some languages put no spaces between words; in the others "this" holds no "hi".</summary>
    private static bool Has(string line, string word) => word[0] >= '\u3000'
        ? line.Contains(word, StringComparison.Ordinal)
        : Regex.IsMatch(line, $@"(?<!\p{{L}}){Regex.Escape(word)}(?!\p{{L}})", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant);
}
