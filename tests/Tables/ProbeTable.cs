/*
 * Gives the loader tests a table whose shipped text lies in a temporary folder and whose update is
 * a property. The constructor puts its own source into the static TableSource.Current, and Dispose
 * restores the former one and deletes the folder. As the whole process shares that source, the
 * tests of this assembly must not run in parallel.
 */
using System.Text;
using Xunit.Sdk;
using Xunit.v3;

[assembly: Parallelization(Mode = ParallelMode.None)]

namespace Voidrim.Tables.Tests;

/// <summary>A row of three columns, to feed the loader with.</summary>
internal sealed class Probe(TableCells cells, int row) : a_base_obj(cells, row)
{
    public int Id => Int(0);

    public int Rank => Int(1);

    public string Name => String(0);
}

/// <summary>A table that has never been read, with its shipped and its updated text, and what it reported.</summary>
internal sealed class ProbeTable : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor's body, so this is still the outer source.
    /// </summary>
    private readonly TableSource before = TableSource.Current;
    private readonly string folder = Directory.CreateTempSubdirectory("tables").FullName;

    public ProbeTable(string? shipped, Loader loader = Loader.Current)
    {
        var raw = new RawTable("probe_config", "Id int,Rank sbyte,Name string", loader);
        Table = new Table<Probe>(raw, (cells, row) => new Probe(cells, row));
        // Null writes no file, which is how a test gets a missing table.
        if (shipped is not null)
        {
            Ship(shipped);
        }

        // Updated is read at each call, so a test can set it later.
        TableSource.Current = new TableSource { Folder = folder, UpdatedText = _ => Updated, Tip = Tips.Add, Log = Log.Add };
    }

    public Table<Probe> Table { get; }

    public string? Updated { get; set; }

    public List<string> Tips { get; } = [];

    public List<string> Log { get; } = [];

    public string Ids => string.Join(" ", Table.GetList().Select(row => row.Id));

    public void Ship(string text) => File.WriteAllText(Path.Combine(folder, "probe_config.json"), text, Encoding.UTF8);

    public void Reload() => Table.GetList(isRef: true);

    public void Dispose()
    {
        TableSource.Current = before;
        Directory.Delete(folder, recursive: true);
    }
}
