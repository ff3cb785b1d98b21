using System.Collections.Immutable;

namespace Voidrim.Tables;

/// <summary>Finds the first row that has a key, of any columns. Built on first use and again after a reload.</summary>
internal sealed class RowIndex<TKey, TRow>(Func<ImmutableArray<TRow>> rows, Func<TRow, TKey> key)
    where TKey : notnull
    where TRow : class
{
    private Built? built;

    public TRow? First(TKey wanted) => ByKey.GetValueOrDefault(wanted);

    public Dictionary<TKey, TRow> ByKey
    {
        get
        {
            var now = rows();
            var current = built;
            if (current is null || current.Rows != now)
            {
                built = current = new Built(now, Build(now));
            }

            return current.ByKey;
        }
    }

    private Dictionary<TKey, TRow> Build(ImmutableArray<TRow> now)
    {
        var byKey = new Dictionary<TKey, TRow>(now.Length);
        foreach (var row in now)
        {
            byKey.TryAdd(key(row), row);
        }

        return byKey;
    }

    private sealed record Built(ImmutableArray<TRow> Rows, Dictionary<TKey, TRow> ByKey);
}
