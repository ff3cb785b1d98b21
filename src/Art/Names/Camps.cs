using SkiaSharp;

namespace Voidrim.Art.Names;

/// <summary>The three world camps, each with a colour and a coat of arms that no league can choose.</summary>
internal static class Camps
{
    private static readonly (uint Colour, int Arms)[] All = [(0xFFFF9A3C, 43), (0xFFA86AFF, 46), (0xFF2FD0C0, 45)];

    public static SKColor Colour(int camp) => new(Of(camp).Colour);

    public static int Arms(int camp) => Of(camp).Arms;

    private static (uint Colour, int Arms) Of(int camp) => All[(Math.Max(1, camp) - 1) % All.Length];
}
