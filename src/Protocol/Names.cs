namespace Voidrim.Protocol;

/// <summary>
/// Some names in messages may be text keys. Reading such a property gives the text in the player's language;
/// what is stored stays as it came.
/// </summary>
public static class Names
{
    [ThreadStatic]
    private static bool areReadAsStored;

    /// <summary>From a key or a plain name to what the player reads.</summary>
    public static Func<string, string> Translate { get; set; } = name => name;

    /// <summary>
    /// Does the work of a server, which has no language of its own, though it may run beside a game that has one: within it names read as
    /// they are stored, so that none can be copied or saved in translation.
    /// </summary>
    public static T ReadAsStored<T>(Func<T> work)
    {
        var before = areReadAsStored;
        areReadAsStored = true;
        try
        {
            return work();
        }
        finally
        {
            areReadAsStored = before;
        }
    }

    internal static string Show(string? stored, bool isPlainName) =>
        string.IsNullOrEmpty(stored) ? "" : isPlainName || areReadAsStored ? stored : Translate(stored);
}
