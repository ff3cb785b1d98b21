/*
 * Rebuilds a signal from its spectrum with a radix-2 inverse transform that overwrites its input.
 * Inverse first puts the values in bit-reversed order, then merges blocks of doubling length,
 * taking every rotation from one table that FindTurns fills beforehand. Values come out multiplied
 * by the length, so scaling is left to the caller.
 */
using System.Numerics;

namespace Voidrim.Art.Sound;

/// <summary>Turns a spectrum into the sound that has it.</summary>
internal static class Fft
{
    /// <summary>Inverse transform in place, not scaled; the length must be a power of two.</summary>
    public static void Inverse(Span<Complex32> data)
    {
        var size = data.Length;
        var bits = BitOperations.Log2((uint)size);
        for (uint i = 0; i < size; i++)
        {
            // Only the lowest bits count: at size 8, index 1 (001) pairs with 4 (100).
            var j = (int)(Reverse(i) >> (32 - bits));
            // Each pair is met twice; swapping both times would undo the reordering.
            if (j > i)
            {
                (data[(int)i], data[j]) = (data[j], data[(int)i]);
            }
        }

        using var buffer = new Buffer<Complex32>(size / 2);
        Span<Complex32> turns = buffer.Span;
        FindTurns(turns);
        for (var half = 1; half < size; half *= 2)
        {
            // One table serves all passes: at size 8 the stride goes 4, 2, 1, so k * stride stays
            // below size / 2.
            var stride = size / 2 / half;
            for (var start = 0; start < size; start += half * 2)
            {
                Span<Complex32> low = data.Slice(start, half), high = data.Slice(start + half, half);
                for (var k = 0; k < low.Length; k++)
                {
                    // Both values are read before either is overwritten.
                    Complex32 a = low[k], b = high[k] * turns[k * stride];
                    low[k] = a + b;
                    high[k] = a - b;
                }
            }
        }
    }

    private static void FindTurns(Span<Complex32> turns)
    {
        for (var i = 0; i < turns.Length; i++)
        {
            // The table spans half a circle; the positive sine makes the transform inverse.
            var (sin, cos) = Math.SinCos(Math.PI * i / turns.Length);
            turns[i] = new((float)cos, (float)sin);
        }
    }

    private static uint Reverse(uint x)
    {
        x = ((x >> 1) & 0x55555555) | ((x & 0x55555555) << 1);
        x = ((x >> 2) & 0x33333333) | ((x & 0x33333333) << 2);
        x = ((x >> 4) & 0x0F0F0F0F) | ((x & 0x0F0F0F0F) << 4);
        x = ((x >> 8) & 0x00FF00FF) | ((x & 0x00FF00FF) << 8);
        return (x >> 16) | (x << 16);
    }
}

/// <summary>A complex number in single precision: half the memory of the built-in one.</summary>
internal readonly record struct Complex32(float Re, float Im)
{
    public static Complex32 operator +(Complex32 a, Complex32 b) => new(a.Re + b.Re, a.Im + b.Im);

    public static Complex32 operator -(Complex32 a, Complex32 b) => new(a.Re - b.Re, a.Im - b.Im);

    public static Complex32 operator *(Complex32 a, Complex32 b) => new((a.Re * b.Re) - (a.Im * b.Im), (a.Re * b.Im) + (a.Im * b.Re));
}
