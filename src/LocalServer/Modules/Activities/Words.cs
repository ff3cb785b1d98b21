namespace Voidrim.LocalServer;

internal static class Words
{
    /// <summary>What to send for a word of <c>content/words</c>, so that the client shows it in the player's language.</summary>
    public static string KeyOf(string word) => word.Length > 0 ? $"words_text_{word}" : "";
}
