using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Voidrim.Art;

/// <summary>Colour arithmetic, on SkiaSharp colours and on vectors of red, green, blue from 0 to 1.</summary>
internal static class Tint
{
    public static Vector3 Rgb(this SKColor colour) => new Vector3(colour.Red, colour.Green, colour.Blue) / 255f;

    public static Vector3 Rgb(uint hex) => new SKColor(hex | 0xFF000000).Rgb();

    public static SKColor Fade(this SKColor colour, float alpha) => colour.WithAlpha((byte)(Math.Clamp(alpha, 0, 1) * 255));

    public static SKColor Mix(this SKColor a, SKColor b, float t) => new(
        (byte)(a.Red + ((b.Red - a.Red) * t)),
        (byte)(a.Green + ((b.Green - a.Green) * t)),
        (byte)(a.Blue + ((b.Blue - a.Blue) * t)),
        (byte)(a.Alpha + ((b.Alpha - a.Alpha) * t)));

    public static SKColor Lighter(this SKColor colour, float amount) => colour.Mix(SKColors.White.WithAlpha(colour.Alpha), amount);

    public static SKColor Darker(this SKColor colour, float amount) => colour.Mix(SKColors.Black.WithAlpha(colour.Alpha), amount);

    /// <summary>0 below <paramref name="from"/>, 1 above <paramref name="to"/>, smooth between.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static float Step(float from, float to, float value)
    {
        var t = Math.Clamp((value - from) / (to - from), 0, 1);
        return t * t * (3 - (2 * t));
    }

    /// <summary>Reads a colour ramp at a position from 0 to 1.</summary>
    public static Vector3 Ramp(ReadOnlySpan<Vector3> colours, float position)
    {
        var at = Math.Clamp(position, 0, 1) * (colours.Length - 1);
        var i = Math.Min((int)at, colours.Length - 2);
        return Vector3.Lerp(colours[i], colours[i + 1], at - i);
    }
}
