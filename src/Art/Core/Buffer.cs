using System.Runtime.InteropServices;

namespace Voidrim.Art;

/// <summary>
/// Working memory for pictures and sounds, with whatever was in it. It goes back to the system when the work is done: arrays of this size,
/// even pooled ones, would stay with the game long after.
/// </summary>
internal sealed unsafe class Buffer<T>(int length) : IDisposable
    where T : unmanaged
{
    private T* items = (T*)NativeMemory.Alloc((nuint)length, (nuint)sizeof(T));

    public Span<T> Span => new(items, length);

    public ref T this[int index] => ref Span[index];

    public void Dispose()
    {
        NativeMemory.Free(items);
        items = null;
        length = 0;
    }
}
