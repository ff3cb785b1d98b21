/*
 * Gives access to parsed cells by column name. A ContentTable works out the position of each
 * header name once, and its rows ask it for that position whenever a cell is read.
 */
using Voidrim.Generators.Tables;

namespace Voidrim.Content;

/// <summary>A table as people edit it: cells by column name, texts by column and language.</summary>
internal sealed class ContentTable(TableSchema schema, string file, IReadOnlyList<Cell> header, IEnumerable<IReadOnlyList<Cell>> rows)
{
    /// <summary>
    /// ToDictionary throws on a repeated name, so the header must have passed
    /// ContentReader.CheckHeader first.
    /// </summary>
    private readonly Dictionary<string, int> positions = header.Select((cell, index) => (cell.Text, index)).ToDictionary();

    public TableSchema Schema => schema;

    public string File => file;

    /// <summary>
    /// Made on first use and then kept: CellInPlace.IsInFirstRow compares rows by reference and
    /// needs the same objects each time.
    /// </summary>
    public IReadOnlyList<ContentRow> Rows => field ??= [.. rows.Select(cells => new ContentRow(this, cells))];

    public bool Has(string column) => positions.ContainsKey(column);

    public int PositionOf(string column) => positions.GetValueOrDefault(column, -1);

    public Mistake MistakeAt(Cell cell, string column, string text) => new(file, cell.Line, cell.Column, $"{schema.Name} {column}: {text}");
}

/// <summary>One row; a column that the file leaves out reads as empty.</summary>
internal sealed class ContentRow(ContentTable table, IReadOnlyList<Cell> cells)
{
    public ContentTable Table => table;

    public Cell this[string column] => table.PositionOf(column) is >= 0 and var position && position < cells.Count
        ? cells[position]
        : new Cell("", cells[0].Line, cells[0].Column);

    public Cell Key => this[table.Schema.Key.Name];

    public Cell TextOf(string column, string language) => this[$"{column}.{language}"];

    public long Number(string column) => long.TryParse(this[column].Text, out var number) ? number : 0;
}
