using System.Collections.Concurrent;

namespace Voidrim.Art.Sound;

/// <summary>What is costly to make and large to keep: it is made on first use, and knows its last one. Any thread may ask.</summary>
internal sealed class Recent<TKey, TValue>(Func<TKey, TValue> make)
    where TKey : notnull
{
    private readonly ConcurrentDictionary<TKey, Entry> entries = new();

    public TValue Get(TKey key)
    {
        Entry entry = entries.GetOrAdd(key, static (key, make) => new(new(() => make(key))), make);
        entry.UsedAt = Environment.TickCount64;
        return entry.Made.Value;
    }

    /// <param name="time">As <see cref="Environment.TickCount64"/> gives it.</param>
    public void ForgetUnusedSince(long time)
    {
        foreach (var old in entries.Where(entry => entry.Value.UsedAt < time))
        {
            entries.TryRemove(old);
        }
    }

    /// <summary>Gives up what has not been used for longest, until the rest has room.</summary>
    /// <param name="size">Of one, in the same unit.</param>
    public void Shrink(long room, Func<TValue, long> size)
    {
        foreach (var entry in entries.Where(entry => entry.Value.Made.IsValueCreated).OrderByDescending(entry => entry.Value.UsedAt))
        {
            room -= size(entry.Value.Made.Value);
            if (room < 0)
            {
                entries.TryRemove(entry);
            }
        }
    }

    private sealed class Entry(Lazy<TValue> made)
    {
        public Lazy<TValue> Made => made;

        public long UsedAt { get; set; }
    }
}
