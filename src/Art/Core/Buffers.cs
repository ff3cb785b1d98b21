using System.Buffers;

namespace Voidrim.Art;

/// <summary>
/// Working memory for drawing. Small pieces are used again and again; large ones are given back, or the first city would cost the
/// player half a gigabyte for the rest of the day.
/// </summary>
internal static class Buffers
{
    private const int MostKept = 1 << 20;

    /// <summary>At least so many elements, with whatever was in them.</summary>
    public static T[] Rent<T>(int length) =>
        length <= MostKept ? ArrayPool<T>.Shared.Rent(length) : GC.AllocateUninitializedArray<T>(length);

    public static void Return<T>(T[] buffer)
    {
        if (buffer.Length <= MostKept)
        {
            ArrayPool<T>.Shared.Return(buffer);
        }
    }
}
