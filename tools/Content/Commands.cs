using Voidrim.Generators.Tables;

namespace Voidrim.Content;

/// <summary>What the program can do; each returns its exit code.</summary>
internal static class Commands
{
    private const string SchemaFolder = "src/Tables/schema";
    private const string ContentFolder = "content";

    /// <summary>Writes a file a table into the output folder, unless there are mistakes.</summary>
    public static int Build(string output)
    {
        var (world, mistakes) = Read();
        var all = mistakes.Concat(Checker.Check(world, KnownNames.OfArt)).ToList();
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

    public static int DrawIcon(string file)
    {
        using var output = File.Create(file);
        IconFile.Write(output);
        return 0;
    }

    public static int List()
    {
        foreach (var table in Read().World.Tables)
        {
            Console.WriteLine($"{table.Schema.Name,-32}{table.Rows.Count,6}  {table.Schema.About}");
        }

        return 0;
    }

    /// <summary>Prints one row of a table, or all, with what its texts say.</summary>
    public static int Show(string table, string? key, string? language)
    {
        var rows = Read().World.RowsOf(table).Where(row => key is null || row.Key.Text == key).ToList();
        rows.ForEach(row => Console.WriteLine(RowPrinter.Print(row, language is null ? Languages.All : [language])));
        return rows.Count > 0 ? 0 : Explain($"{table} has no row {key}");
    }

    public static int Explain(string text)
    {
        Console.Error.WriteLine(text);
        return 2;
    }

    private static (World World, IReadOnlyList<Mistake> Mistakes) Read()
    {
        var schema = Directory.GetFiles(SchemaFolder, "*.tables").Order().SelectMany(file => SchemaReader.Read(File.ReadAllText(file)))
            .ToList();
        var files = Directory.GetFiles(Path.GetFullPath(ContentFolder), "*.csv", SearchOption.AllDirectories).Order();
        return ContentReader.Read(schema, files.Select(file => (file, File.ReadAllText(file))));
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
