namespace Voidrim.LocalServer;

/// <summary>Which modules have made their one-time calls for a player, by <see cref="Module.Key"/>.</summary>
[Saved("entries")]
internal sealed class Entries
{
    public HashSet<string> Welcomed { get; set; } = [];

    public HashSet<string> PlaygroundFilled { get; set; } = [];
}
