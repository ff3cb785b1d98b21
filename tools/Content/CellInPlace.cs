using Voidrim.Generators.Tables;

namespace Voidrim.Content;

/// <summary>A cell with all that a rule can ask about it.</summary>
internal sealed record CellInPlace(World World, KnownNames Names, ContentRow Row, ColumnSchema Column)
{
    public string Text => Row[Column.Name].Text;

    public long Number => Row.Number(Column.Name);

    public bool IsInFirstRow => Row == Row.Table.Rows[0];
}
