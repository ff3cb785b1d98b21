using SkiaSharp;

namespace Voidrim.Art;

/// <summary>Whose side a thing is on; decides the colour of its lights and trim.</summary>
public enum Side
{
    Own,
    League,
    Neutral,
    Hostile,
}

/// <summary>The colours that all pictures and widgets share.</summary>
public static class Palette
{
    public static readonly SKColor SpaceDark = new(0xFF05070F);

    public static readonly SKColor Cyan = new(0xFF4FD1FF);
    public static readonly SKColor Amber = new(0xFFFFB547);
    public static readonly SKColor AmberDeep = new(0xFFF08A24);
    public static readonly SKColor Danger = new(0xFFFF2525);
    public static readonly SKColor Good = new(0xFF46C714);

    private static readonly SKColor[] Ranks =
    [
        new(0xFFC4C4C4), new(0xFF2CFF72), new(0xFF5FC3F8), new(0xFFE452FF), new(0xFFFFD33C), new(0xFFFF9F15),
    ];

    /// <summary>The colour of a quality rank, 1 to 6.</summary>
    public static SKColor Rank(int rank) => Ranks[Math.Clamp(rank, 1, 6) - 1];

    public static SKColor Of(Side side) => side switch
    {
        Side.Own => Cyan,
        Side.League => Good,
        Side.Neutral => new(0xFFC4C4C4),
        _ => new(0xFFFF4A4A),
    };
}
