namespace Voidrim.Tables;

/// <summary>Words what is wrong with a row: the failure, the table, the row's key and the cell.</summary>
internal static class BadRowReport
{
    public static string Of(Loader loader, string table, string columns, string failure, Cells cells) => loader switch
    {
        Loader.Current => failure + table + Key(columns, cells) + Cell(columns, cells),
        Loader.Oldest => $"message:{failure}\n{table}配置有错误数据\n Key:{cells.KeyText ?? "null"}  数据配置有误",
        _ => failure + table + (cells.KeyText ?? "null"),
    };

    private static string Key(string columns, Cells cells) =>
        cells.KeyText is { } key ? $"字段名：{columns[..columns.IndexOf(' ')]}  值：{key}" : "null";

    private static string Cell(string columns, Cells cells)
    {
        if (cells.Column < 0)
        {
            return "";
        }

        var column = columns.Split(',')[cells.Column].Split(' ');
        return $"字段名：{column[0]} 类型：{column[1]} 值：{cells.CellText}";
    }
}
