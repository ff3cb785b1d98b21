using SkiaSharp;

namespace Voidrim;

/// <summary>The colours that interface and pictures have in common. <c>Art</c> compiles this file too.</summary>
internal static class Shades
{
    public static readonly SKColor Deep = new(0xFF05070F);
    public static readonly SKColor Cyan = new(0xFF4FD1FF);
    public static readonly SKColor Amber = new(0xFFFFB547);
    public static readonly SKColor AmberDeep = new(0xFFF08A24);
    public static readonly SKColor Danger = new(0xFFFF2525);
    public static readonly SKColor Good = new(0xFF46C714);
    public static readonly SKColor Neutral = new(0xFFC4C4C4);
    public static readonly SKColor Hostile = new(0xFFFF4A4A);

    private static readonly SKColor[] Ranks =
    [
        new(0xFFC4C4C4), new(0xFF2CFF72), new(0xFF5FC3F8), new(0xFFE452FF), new(0xFFFFD33C), new(0xFFFF9F15),
    ];

    /// <summary>Of a quality rank, 1 (common) to 6 (finest).</summary>
    public static SKColor Rank(int rank) => Ranks[Math.Clamp(rank, 1, Ranks.Length) - 1];
}
