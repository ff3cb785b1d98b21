namespace Voidrim.Content;

/// <summary>
/// The names that tables may use for pictures, sounds, windows and the like. A kind that has no list yet is not checked.
/// </summary>
internal sealed class KnownNames(IReadOnlyDictionary<string, Func<string, bool>> kinds)
{
    public bool Has(string kind, string name) => !kinds.TryGetValue(kind, out var isKnown) || isKnown(name);

    /// <summary>Reads a folder with a file a kind ("picture.txt"), a name a line; "planet_*" stands for all that begin so.</summary>
    public static KnownNames FromFolder(string? folder) => new(
        (folder is null ? [] : Directory.GetFiles(folder, "*.txt")).ToDictionary(
            file => Path.GetFileNameWithoutExtension(file),
            file => Among(File.ReadLines(file))));

    public static Func<string, bool> Among(IEnumerable<string> names)
    {
        var families = names.ToLookup(name => name.EndsWith('*'));
        var single = families[false].ToHashSet();
        var starts = families[true].Select(name => name[..^1]).ToArray();
        return name => single.Contains(name) || starts.Any(start => name.StartsWith(start, StringComparison.Ordinal));
    }
}
