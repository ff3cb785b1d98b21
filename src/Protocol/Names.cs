namespace Voidrim.Protocol;

/// <summary>
/// Some names in messages may be text keys. Reading such a property gives the text in the player's language;
/// what is stored stays as it came.
/// </summary>
public static class Names
{
    /// <summary>From a key or a plain name to what the player reads.</summary>
    public static Func<string, string> Translate { get; set; } = name => name;

    internal static string Show(string? stored, bool isPlainName) =>
        string.IsNullOrEmpty(stored) ? "" : isPlainName ? stored : Translate(stored);
}
