using System.Buffers;
using System.Buffers.Binary;
using System.Text;

namespace Voidrim.Protocol;

/// <summary>Writes values one after the other into a borrowed buffer that grows with them.</summary>
internal ref struct BodyWriter(Func<string, string>? translate)
{
    /// <summary>Records within records; a record that contains itself ends here and not with the process.</summary>
    private const int MaxDepth = 64;

    private byte[] buffer = ArrayPool<byte>.Shared.Rent(1024);
    private int length;
    private int depth;

    public readonly Span<byte> Written => buffer.AsSpan(0, length);

    public void Add(bool value) => Take(1)[0] = value ? (byte)1 : (byte)0;

    public void Add(sbyte value) => Take(1)[0] = (byte)value;

    public void Add(short value) => BinaryPrimitives.WriteInt16LittleEndian(Take(2), value);

    public void Add(float value) => BinaryPrimitives.WriteSingleLittleEndian(Take(4), value);

    public void Add(int value)
    {
        Add(value != 0);
        if (value != 0)
        {
            BinaryPrimitives.WriteInt32LittleEndian(Take(4), value);
        }
    }

    public void Add(long value)
    {
        Add(value != 0);
        if (value != 0)
        {
            BinaryPrimitives.WriteInt64LittleEndian(Take(8), value);
        }
    }

    public void Add(string? value)
    {
        Add(value is not null);
        if (value is not null)
        {
            Count(Encoding.UTF8.GetByteCount(value));
            Encoding.UTF8.GetBytes(value, Take(Encoding.UTF8.GetByteCount(value)));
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

        if (++depth > MaxDepth)
        {
            throw new ArgumentException($"{record.GetType().Name} contains itself.");
        }

        record.Write(ref this);
        depth--;
    }

    /// <summary>How many elements of a list or bytes of a text follow; the wire has 16 bits for it.</summary>
    public void Count(int count)
    {
        if (count > ushort.MaxValue)
        {
            throw new ArgumentException($"A list or text of {count} is too long to send.");
        }

        BinaryPrimitives.WriteUInt16LittleEndian(Take(2), (ushort)count);
    }

    public Span<byte> Take(int count)
    {
        if (count > buffer.Length - length)
        {
            Grow(count);
        }

        length += count;
        return buffer.AsSpan(length - count, count);
    }

    /// <summary>Gives the buffer back. Without this call it is merely lost to the garbage collector.</summary>
    public readonly void Return() => ArrayPool<byte>.Shared.Return(buffer);

    private void Grow(int count)
    {
        var larger = ArrayPool<byte>.Shared.Rent(Math.Max(length + count, buffer.Length * 2));
        Written.CopyTo(larger);
        Return();
        buffer = larger;
    }
}
