using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What players are given and pay during a request, so that a request that fails half-way can be taken back.</summary>
internal sealed class Ledger
{
    private List<LedgerEntry> entries = [];
    private int depth;

    /// <summary>What the last request, or the last try of a computer player, has given and taken for good.</summary>
    public IReadOnlyList<LedgerEntry> LastSettled { get; private set; } = [];

    public void Note(Player player, sbyte sort, int id, int num)
    {
        if (depth > 0 && num != 0)
        {
            entries.Add(new(player, sort, id, num));
        }
    }

    /// <summary>Does the work. If it throws, all that was given and paid meanwhile is taken back, and the exception goes on.</summary>
    public T RefundOnFailure<T>(Func<T> work)
    {
        var first = entries.Count;
        depth++;
        try
        {
            return work();
        }
        catch
        {
            for (var i = entries.Count - 1; i >= first; i--)
            {
                var (player, sort, id, num) = entries[i];
                player.LogType = Reason.Silent;
                player.Give(sort, id, -num);
            }

            entries.RemoveRange(first, entries.Count - first);
            throw;
        }
        finally
        {
            if (--depth == 0)
            {
                Close();
            }
        }
    }

    /// <summary>What is left in the ledger stands for good.</summary>
    private void Close()
    {
        var spent = entries.FindAll(entry => entry is { Sort: GoodsSort.Money, Num: < 0 });
        LastSettled = entries;
        entries = [];
        spent.ForEach(entry => entry.Player.World.Each(module => module.OnCrystalsSpent(entry.Player, -entry.Num)));
    }
}

/// <summary>Goods that a player has got or, with a negative number, paid.</summary>
internal sealed record LedgerEntry(Player Player, sbyte Sort, int Id, int Num);
