using Voidrim.Generators.Tables;

namespace Voidrim.Content;

/// <summary>What the program can do; each returns its exit code.</summary>
internal static class Commands
{
    /// <summary>Writes a file a table into the output folder, unless there are mistakes.</summary>
    public static int Build(string schemaFolder, string contentFolder, string output, string? namesFolder)
    {
        var (world, mistakes) = Read(schemaFolder, contentFolder);
        var all = mistakes.Concat(Checker.Check(world, KnownNames.FromFolder(namesFolder))).ToList();
        if (all.Count > 0)
        {
            all.ForEach(Console.WriteLine);
            return 1;
        }

        Directory.CreateDirectory(output);
        foreach (var (name, json) in TableWriter.Write(world))
        {
            WriteIfChanged(Path.Combine(output, name + ".json"), json);
        }

        return 0;
    }

    /// <summary>Prints one row of a table, or all, with what its texts say.</summary>
    public static int Show(string schemaFolder, string contentFolder, string table, string? key, string? language)
    {
        var (world, _) = Read(schemaFolder, contentFolder);
        var rows = world.RowsOf(table).Where(row => key is null || row.Key.Text == key).ToList();
        rows.ForEach(row => Console.WriteLine(RowPrinter.Print(row, language is null ? Languages.All : [language])));
        return rows.Count > 0 ? 0 : Explain($"{table} has no row {key}");
    }

    public static int Explain(string text)
    {
        Console.Error.WriteLine(text);
        return 2;
    }

    private static (World World, IReadOnlyList<Mistake> Mistakes) Read(string schemaFolder, string contentFolder)
    {
        var schema = Directory.GetFiles(schemaFolder, "*.tables").Order().SelectMany(file => SchemaReader.Read(File.ReadAllText(file))).ToList();
        return ContentReader.Read(schema, Directory.GetFiles(contentFolder, "*.csv").Order().Select(file => (file, File.ReadAllText(file))));
    }

    /// <summary>Leaves an equal file alone, so that builds copy only what is new.</summary>
    private static void WriteIfChanged(string file, string text)
    {
        if (!File.Exists(file) || File.ReadAllText(file) != text)
        {
            File.WriteAllText(file, text);
        }
    }
}
