namespace Voidrim.Tables;

/// <summary>
/// The cells of a table, row after row: whole numbers, fractions and flags in one list, strings in the other.
/// Kept this way, reading needs neither objects for rows that nobody asks for nor code of its own for each table.
/// </summary>
internal sealed class TableCells(TableColumns columns)
{
    private readonly List<int> numbers = [];
    private readonly List<string> strings = [];

    public int Count { get; private set; }

    public int Int(int row, int column) => numbers[(row * columns.Numbers) + column];

    public string String(int row, int column) => strings[(row * columns.Strings) + column];

    /// <summary>A table with a single row of zeros and empty strings.</summary>
    public static TableCells Blank(TableColumns columns)
    {
        var cells = new TableCells(columns);
        cells.numbers.AddRange(new int[columns.Numbers]);
        cells.strings.AddRange(Enumerable.Repeat("", columns.Strings));
        cells.EndRow();
        return cells;
    }

    /// <summary>These rows and the others behind them.</summary>
    public TableCells With(TableCells others)
    {
        var all = new TableCells(columns) { Count = Count + others.Count };
        all.numbers.AddRange([.. numbers, .. others.numbers]);
        all.strings.AddRange([.. strings, .. others.strings]);
        return all;
    }

    public void Add(int number) => numbers.Add(number);

    public void Add(string text) => strings.Add(text);

    public void EndRow() => Count++;

    /// <summary>Forgets the cells of a row that has not ended.</summary>
    public void DropRow()
    {
        numbers.RemoveRange(Count * columns.Numbers, numbers.Count - (Count * columns.Numbers));
        strings.RemoveRange(Count * columns.Strings, strings.Count - (Count * columns.Strings));
    }
}
