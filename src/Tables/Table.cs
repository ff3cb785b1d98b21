using System.Collections.Immutable;

namespace Voidrim.Tables;

/// <summary>The rows of a table as objects of its class, made when they are first asked for.</summary>
internal sealed class Table<TRow>(RawTable raw, Func<TableCells, int, TRow> create)
    where TRow : a_base_obj
{
    private Typed? typed;

    /// <summary>Stands in where a table has no row at all.</summary>
    private TRow BlankRow => field ??= create(TableCells.Blank(raw.Columns), 0);

    public TRow First => GetList() is [var first, ..] ? first : BlankRow;

    /// <inheritdoc cref="RawTable.GetCells"/>
    public ImmutableArray<TRow> GetList(List<string>? errors = null, bool isRef = false, string? tempjson = null, string? suffix = null)
    {
        var now = raw.GetCells(errors, isRef, tempjson, suffix);
        var current = typed;
        if (current?.From != now)
        {
            typed = current = Make(now);
        }

        return current.Rows;
    }

    /// <summary>Apart, since a closure would take memory each time that somebody looks up a row.</summary>
    private Typed Make(TableCells now) => new(now, [.. Enumerable.Range(0, now.Count).Select(row => create(now, row))]);

    private sealed record Typed(TableCells From, ImmutableArray<TRow> Rows);
}
