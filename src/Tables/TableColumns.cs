namespace Voidrim.Tables;

internal enum CellType
{
    Int,
    Short,
    Sbyte,
    Float,
    Bool,
    String,

    /// <summary>Words that stand in the language tables: the cell itself is passed over.</summary>
    Text,
}

/// <summary>Names and types of a table's columns, in the order of the cells.</summary>
internal sealed class TableColumns
{
    private readonly string[] columns;

    /// <param name="list">"Id int,Name text".</param>
    public TableColumns(string list, int? leastCells = null)
    {
        columns = list.Split(',');
        LeastCells = leastCells ?? columns.Length;
        Types = new CellType[columns.Length];
        for (var column = 0; column < columns.Length; column++)
        {
            Types[column] = ParseType(columns[column]);
            Strings += Types[column] == CellType.String ? 1 : 0;
            Numbers += Types[column] < CellType.String ? 1 : 0;
        }
    }

    public CellType[] Types { get; }

    /// <summary>
    /// A row may end after so many cells. The columns behind them are the local server's; other servers' updates lack them.
    /// </summary>
    public int LeastCells { get; }

    /// <summary>How many columns hold a number or a flag.</summary>
    public int Numbers { get; }

    public int Strings { get; }

    public string NameOf(int column) => columns[column][..columns[column].IndexOf(' ')];

    public string TypeOf(int column) => Types[column] == CellType.Text ? "string" : columns[column][(columns[column].IndexOf(' ') + 1)..];

    private static CellType ParseType(string column) => column[(column.IndexOf(' ') + 1)..] switch
    {
        "int" => CellType.Int,
        "short" => CellType.Short,
        "sbyte" => CellType.Sbyte,
        "float" => CellType.Float,
        "bool" => CellType.Bool,
        "string" => CellType.String,
        "text" => CellType.Text,
        _ => throw new ArgumentException($"\"{column}\" has no type that cells can have."),
    };
}
