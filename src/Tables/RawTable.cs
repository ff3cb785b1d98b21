using System.Text;
using System.Text.Json;

namespace Voidrim.Tables;

/// <summary>
/// One table without the names of its columns: reads its text on first use and keeps the rows until a reload brings better ones.
/// Any thread may ask for rows, also while another reloads.
/// </summary>
internal sealed class RawTable(
    string name, string columns, Loader loader = Loader.Current, bool isReadAtLogin = true, int? leastCells = null)
{
    private readonly Lock loading = new();
    private TableCells? cells;

    /// <summary>The language that the rows were read for.</summary>
    private string? cellsSuffix;

    public string Name => name;

    public bool IsReadAtLogin => isReadAtLogin;

    public TableColumns Columns => field ??= new TableColumns(columns, leastCells);

    private bool LeavesOutBadRows => loader is Loader.Appending or Loader.Oldest;

    /// <param name="errors">Takes what the report of a bad row returns.</param>
    /// <param name="isRef">Read again, even if there are rows.</param>
    /// <param name="tempjson">A text to read in place of the table's own, once the table has rows.</param>
    /// <param name="suffix">Language whose text table is read in place of the table.</param>
    public TableCells GetCells(List<string>? errors = null, bool isRef = false, string? tempjson = null, string? suffix = null)
    {
        if (cells is not null && !isRef && tempjson is null)
        {
            return cells;
        }

        lock (loading)
        {
            if (cells is null || isRef || tempjson is not null)
            {
                cells = Load(TableSource.Current, errors, tempjson, suffix);
            }

            return cells;
        }
    }

    private TableCells Load(TableSource source, List<string>? errors, string? tempjson, string? suffix)
    {
        if (tempjson is not null && cells is not null)
        {
            var given = Read(Encoding.UTF8.GetBytes(tempjson), source, errors);
            return loader == Loader.Appending && given is not null ? cells.With(given) : Better(given);
        }

        // Rows of another language can't stand in for an update that is broken or empty.
        var isOtherLanguage = cells is not null && suffix != cellsSuffix;
        cellsSuffix = suffix;
        if (source.Updated(name, suffix) is { } updated && (Read(updated, source, errors) ?? (isOtherLanguage ? null : cells)) is { } useful
            && !(isOtherLanguage && useful.Count == 0))
        {
            return Better(useful);
        }

        return Better(source.Shipped(name, suffix) is { } shipped ? Read(shipped, source, errors) : null);
    }

    /// <summary>New rows replace the old ones; a text that cannot be used, or has no rows, leaves them.</summary>
    private TableCells Better(TableCells? found) =>
        found is not null && (cells is null || found.Count > 0 || LeavesOutBadRows) ? found : cells ?? new TableCells(Columns);

    /// <summary>The rows of a text, or nothing when it cannot be used.</summary>
    private TableCells? Read(ReadOnlySpan<byte> json, TableSource source, List<string>? errors)
    {
        var found = new TableCells(Columns);
        try
        {
            var reader = new RowReader(Columns, json);
            while (reader.NextRow())
            {
                try
                {
                    reader.ReadRow(found);
                }
                catch (Exception mistake) when (mistake is FormatException or OverflowException)
                {
                    source.Report(name, BadRowReport.Of(loader, name, Columns, mistake.Message, reader));
                    errors?.Add("");
                    if (!LeavesOutBadRows)
                    {
                        return null;
                    }

                    found.DropRow();
                }

                reader.EndRow();
            }

            return found;
        }
        catch (JsonException mistake)
        {
            source.ReportUnreadable(name, mistake.Message);
            return null;
        }
    }
}
