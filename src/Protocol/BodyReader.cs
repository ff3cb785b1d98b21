using System.Buffers.Binary;
using System.Text;

namespace Voidrim.Protocol;

/// <summary>
/// Takes values off a body in the order in which they were written. Whatever is wrong with the body ends in an
/// <see cref="InvalidDataException"/>, and no count in it is believed before the bytes for it are there.
/// </summary>
internal ref struct BodyReader(ReadOnlySpan<byte> body, int position)
{
    /// <summary>Records within records; real ones stay below ten.</summary>
    private const int MaxDepth = 64;

    private readonly ReadOnlySpan<byte> body = body;
    private int depth;

    public int Position { get; private set; } = position;

    public bool Bool() => Take(1)[0] != 0;

    public sbyte Int8() => (sbyte)Take(1)[0];

    public short Int16() => BinaryPrimitives.ReadInt16LittleEndian(Take(2));

    public int Int32() => Bool() ? BinaryPrimitives.ReadInt32LittleEndian(Take(4)) : 0;

    public long Int64() => Bool() ? BinaryPrimitives.ReadInt64LittleEndian(Take(8)) : 0;

    public float Float() => BinaryPrimitives.ReadSingleLittleEndian(Take(4));

    public string String() => Bool() ? Encoding.UTF8.GetString(Take(BinaryPrimitives.ReadUInt16LittleEndian(Take(2)))) : "";

    /// <summary>The length of the list that follows, with room made for it: each element takes a byte at least.</summary>
    public int Count<T>(List<T> list)
    {
        int count = BinaryPrimitives.ReadUInt16LittleEndian(Take(2));
        if (count > body.Length - Position)
        {
            throw TooShort();
        }

        list.Capacity = count;
        return count;
    }

    public void Enter()
    {
        if (++depth > MaxDepth)
        {
            throw new InvalidDataException("Records are nested too deeply.");
        }
    }

    public void Leave() => depth--;

    private ReadOnlySpan<byte> Take(int count)
    {
        if (count > body.Length - Position)
        {
            throw TooShort();
        }

        var taken = body.Slice(Position, count);
        Position += count;
        return taken;
    }

    private static InvalidDataException TooShort() => new("The body ends before its message does.");
}
