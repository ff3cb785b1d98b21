using System.Text;

namespace Voidrim.Tables;

/// <summary>
/// What the tables need from their surroundings: their texts, the player's language, and an ear for mistakes.
/// The program sets <see cref="Current"/> before it reads the first table; without that the shipped tables serve, in English.
/// </summary>
public sealed class TableSource
{
    public static TableSource Current { get; set; } = new();

    /// <summary>Where the shipped tables lie, a file a table.</summary>
    public string Folder { get; init; } = Path.Combine(AppContext.BaseDirectory, "tables");

    /// <summary>Text that an update server has sent for a table, by name; nothing or an empty text lets the shipped one serve.</summary>
    public Func<string, string?> UpdatedText { get; init; } = _ => null;

    /// <summary>Code of the language that texts are shown in.</summary>
    public Func<string> Language { get; init; } = () => "en";

    /// <summary>Tells the player about a table that is broken.</summary>
    public Action<string> Tip { get; init; } = _ => { };

    public Action<string> Log { get; init; } = Console.Error.WriteLine;

    internal byte[]? Updated(string table, string? suffix) =>
        UpdatedText(FileOf(table, suffix)) is { Length: > 0 } text ? Encoding.UTF8.GetBytes(text) : null;

    internal byte[]? Shipped(string table, string? suffix)
    {
        var file = Path.Combine(Folder, FileOf(table, suffix) + ".json");
        if (File.Exists(file))
        {
            return File.ReadAllBytes(file);
        }

        ReportUnreadable(table, $"{file} is missing");
        return null;
    }

    internal void Report(string table, string mistake)
    {
        Log($"{table}: a row is broken, the rows in use stay: {mistake}");
        Tip(mistake);
    }

    internal void ReportUnreadable(string table, string mistake)
    {
        Log($"{table}: the text cannot be read, the rows in use stay: {mistake}");
        Tip("config error：" + table);
    }

    private static string FileOf(string table, string? suffix) => suffix is null ? table : $"font_{suffix}_config";
}
