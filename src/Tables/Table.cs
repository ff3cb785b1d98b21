using System.Collections.Immutable;
using System.Text;
using System.Text.Json;

namespace Voidrim.Tables;

/// <summary>Makes a row of the cells that stand next.</summary>
public delegate TRow RowReader<out TRow>(ref Cells cells);

/// <summary>
/// The rows of one table: read on first use, kept until a reload brings better ones, found by key at the same cost
/// whatever their number. Rows never change, so any thread may read them, also while another reloads.
/// </summary>
public sealed class Table<TKey, TRow>
    where TKey : notnull
    where TRow : a_base_obj, new()
{
    private readonly string name;
    private readonly string columns;
    private readonly RowReader<TRow> read;
    private readonly Loader loader;
    private readonly RowIndex<TKey, TRow> byKey;
    private readonly Lock loading = new();
    private readonly TRow emptyRow = new();
    private ImmutableArray<TRow> rows;

    /// <param name="columns">Names and types of the columns, "Id int,Name string": bad rows are reported with them.</param>
    internal Table(string name, string columns, RowReader<TRow> read, Func<TRow, TKey> key, Loader loader)
    {
        this.name = name;
        this.columns = columns;
        this.read = read;
        this.loader = loader;
        byKey = new RowIndex<TKey, TRow>(() => GetList(), key);
    }

    private bool LeavesOutBadRows => loader is Loader.Appending or Loader.Oldest;

    /// <param name="errors">Takes what the report of a bad row returns.</param>
    /// <param name="isRef">Read again, even if there are rows.</param>
    /// <param name="tempjson">A text to read in place of the table's own, once the table has rows.</param>
    /// <param name="suffix">Language whose text table is read in place of the table.</param>
    public ImmutableArray<TRow> GetList(List<string>? errors = null, bool isRef = false, string? tempjson = null, string? suffix = null)
    {
        if (rows.IsDefault || isRef || tempjson is not null)
        {
            lock (loading)
            {
                if (rows.IsDefault || isRef || tempjson is not null)
                {
                    Load(errors, tempjson, suffix);
                }
            }
        }

        return rows;
    }

    /// <summary>The row of the key. Without one the first row stands in, so that callers always have something to show.</summary>
    public TRow GetObj(TKey key)
    {
        if (key is not 0 && Find(key) is { } row)
        {
            return row;
        }

        return GetList() is [var first, ..] ? first : emptyRow;
    }

    public TRow? Find(TKey key) => byKey.First(key);

    private void Load(List<string>? errors, string? tempjson, string? suffix)
    {
        var source = TableSource.Current;
        if (tempjson is not null && !rows.IsDefault)
        {
            Take(Read(Encoding.UTF8.GetBytes(tempjson), source, errors), isAddition: loader == Loader.Appending);
            return;
        }

        if (source.Updated(name, suffix) is { } updated)
        {
            var newRows = Read(updated, source, errors);
            if (newRows is not null || !rows.IsDefault)
            {
                Take(newRows);
                return;
            }
        }

        Take(source.Shipped(name, suffix) is { } shipped ? Read(shipped, source, errors) : null);
    }

    /// <summary>Rows that could not be read, or a text without any, leave the ones there are.</summary>
    private void Take(List<TRow>? newRows, bool isAddition = false)
    {
        if (rows.IsDefault || newRows?.Count > 0 || (newRows is not null && LeavesOutBadRows))
        {
            rows = isAddition ? [.. rows, .. newRows ?? []] : [.. newRows ?? []];
        }
    }

    /// <summary>The rows of a text, or nothing when it cannot be used.</summary>
    private List<TRow>? Read(ReadOnlySpan<byte> json, TableSource source, List<string>? errors)
    {
        var found = new List<TRow>();
        try
        {
            var cells = new Cells(json);
            while (true)
            {
                try
                {
                    if (!cells.NextRow())
                    {
                        return found;
                    }

                    found.Add(read(ref cells));
                }
                catch (Exception mistake) when (mistake is FormatException or OverflowException)
                {
                    source.Report(name, BadRowReport.Of(loader, name, columns, mistake.Message, cells));
                    errors?.Add("");
                    if (!LeavesOutBadRows)
                    {
                        return null;
                    }
                }

                cells.EndRow();
            }
        }
        catch (JsonException mistake)
        {
            source.ReportUnreadable(name, mistake.Message);
            return null;
        }
    }
}
