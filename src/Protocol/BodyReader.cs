using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Voidrim.Protocol;

/// <summary>
/// Takes values off a body in the order in which they were written. Whatever is wrong with the body ends in an
/// <see cref="InvalidDataException"/>, and no count in it is believed before the bytes for it are there.
/// </summary>
internal ref struct BodyReader(ReadOnlySpan<byte> body)
{
    /// <summary>Records within records; real ones stay below ten.</summary>
    public const int MaxDepth = 64;

    private readonly ReadOnlySpan<byte> body = body;
    private int depth;

    /// <summary>How many bytes have been read.</summary>
    public int Position { get; private set; }

    public bool Bool() => Take<byte>() != 0;

    public sbyte Int8() => Take<sbyte>();

    public short Int16() => Take<short>();

    // Nobody can foresee which numbers are 0, so as long as there are bytes to look at, these two do without a branch.

    public int Int32()
    {
        var mask = Bool() ? -1 : 0;
        if (body.Length - Position < sizeof(int))
        {
            return mask == 0 ? 0 : Take<int>();
        }

        var value = Peek<int>() & mask;
        Position += sizeof(int) & mask;
        return value;
    }

    public long Int64()
    {
        var mask = Bool() ? -1 : 0;
        if (body.Length - Position < sizeof(long))
        {
            return mask == 0 ? 0 : Take<long>();
        }

        var value = Peek<long>() & mask;
        Position += sizeof(long) & mask;
        return value;
    }

    public float Float() => Take<float>();

    public string String()
    {
        if (!Bool())
        {
            return "";
        }

        var count = Take<ushort>();
        Expect(count);
        Position += count;
        return Encoding.UTF8.GetString(body.Slice(Position - count, count));
    }

    /// <summary>Gives a list its length, for the elements to be put in; each takes a byte at least.</summary>
    public Span<T> Fill<T>(List<T> list)
    {
        var count = Take<ushort>();
        Expect(count);
        if (count > 0)
        {
            list.Capacity = count;
            CollectionsMarshal.SetCount(list, count);
        }

        return CollectionsMarshal.AsSpan(list);
    }

    public void Enter()
    {
        if (++depth > MaxDepth)
        {
            throw new InvalidDataException("Records are nested too deeply.");
        }
    }

    public void Leave() => depth--;

    private T Take<T>()
        where T : unmanaged
    {
        Expect(Unsafe.SizeOf<T>());
        var value = Peek<T>();
        Position += Unsafe.SizeOf<T>();
        return value;
    }

    private readonly T Peek<T>()
        where T : unmanaged => MemoryMarshal.Read<T>(body[Position..]);

    private readonly void Expect(int count)
    {
        if (count > body.Length - Position)
        {
            ThrowTooShort();
        }
    }

    private static void ThrowTooShort() => throw new InvalidDataException("The body ends before its message does.");
}
