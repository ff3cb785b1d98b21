using System.Buffers;
using System.Runtime.InteropServices;
using System.Text;

namespace Voidrim.Protocol;

/// <summary>Writes values one after the other into a borrowed buffer that grows with them.</summary>
internal ref struct BodyWriter(Func<string, string>? translate)
{
    private byte[] buffer = [];
    private Span<byte> free;
    private int depth;

    public readonly ReadOnlySpan<byte> Written => buffer.AsSpan(0, buffer.Length - free.Length);

    public void Add(bool value) => Put(value, 1);

    public void Add(sbyte value) => Put(value, 1);

    public void Add(short value) => Put(value, 2);

    public void Add(float value) => Put(value, 4);

    public void Add(int value)
    {
        Add(value != 0);
        Put(value, value != 0 ? 4 : 0);
    }

    public void Add(long value)
    {
        Add(value != 0);
        Put(value, value != 0 ? 8 : 0);
    }

    public void Add(string? value)
    {
        Add(value is not null);
        if (value is not null)
        {
            // The text goes behind its length, which is written last and must find its room.
            var most = sizeof(long) + Encoding.UTF8.GetMaxByteCount(value.Length);
            if (free.Length < most)
            {
                Grow(most);
            }

            var count = Encoding.UTF8.GetBytes(value, free[2..]);
            AddCount(count);
            free = free[count..];
        }
    }

    /// <summary>A name goes out as the player reads it where the writer was given a translation, else as it is stored.</summary>
    public void AddName(string? stored, bool isPlainName) =>
        Add(stored is null || isPlainName || translate is null ? stored : translate(stored));

    public void Add(IRecord? record)
    {
        Add(record is not null);
        if (record is null)
        {
            return;
        }

        // Otherwise the stack would overflow, which ends the process.
        if (++depth > BodyReader.MaxDepth)
        {
            throw new ArgumentException($"{record.GetType().Name} contains itself.");
        }

        record.Write(ref this);
        depth--;
    }

    /// <summary>How many elements of a list or bytes of a text follow; the wire has 16 bits for it.</summary>
    public void AddCount(int count)
    {
        if (count > ushort.MaxValue)
        {
            throw new ArgumentException($"A list or text of {count} is too long to send.");
        }

        Put((ushort)count, 2);
    }

    /// <summary>Gives the buffer back. Without this call it is merely lost to the garbage collector.</summary>
    public readonly void Return() => ArrayPool<byte>.Shared.Return(buffer);

    /// <summary>Writes a value and keeps the first bytes of it: choosing a length is quicker than choosing whether to write.</summary>
    private void Put<T>(T value, int kept)
        where T : unmanaged
    {
        if (free.Length < sizeof(long))
        {
            Grow(sizeof(long));
        }

        var to = free;
        MemoryMarshal.Write(to, value);
        free = to[kept..];
    }

    private void Grow(int count)
    {
        var written = Written;
        var larger = ArrayPool<byte>.Shared.Rent(Math.Max(64 << 10, 2 * (written.Length + count)));
        written.CopyTo(larger);
        free = larger.AsSpan(written.Length);
        Return();
        buffer = larger;
    }
}
