namespace Voidrim.Tables;

/// <summary>Words what is wrong with a row: the failure, the table, the row's key and the cell.</summary>
internal static class BadRowReport
{
    public static string Of(Loader loader, string table, TableColumns columns, string failure, RowReader row) => loader switch
    {
        Loader.Current => failure + table + Key(columns, row) + Cell(columns, row),
        Loader.Oldest => $"message:{failure}\n{table}配置有错误数据\n Key:{row.KeyText ?? "null"}  数据配置有误",
        _ => failure + table + (row.KeyText ?? "null"),
    };

    private static string Key(TableColumns columns, RowReader row) =>
        row.KeyText is { } key ? $"字段名：{columns.NameOf(0)}  值：{key}" : "null";

    private static string Cell(TableColumns columns, RowReader row) =>
        row.Column < 0 ? "" : $"字段名：{columns.NameOf(row.Column)} 类型：{columns.TypeOf(row.Column)} 值：{row.CellText}";
}
