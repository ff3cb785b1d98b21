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
    public static readonly SKColor SpaceDark = Shades.Deep;

    public static readonly SKColor Cyan = Shades.Cyan;
    public static readonly SKColor Amber = Shades.Amber;
    public static readonly SKColor AmberDeep = Shades.AmberDeep;
    public static readonly SKColor Good = Shades.Good;

    /// <summary>The colour of a quality rank, 1 to 6.</summary>
    public static SKColor Rank(int rank) => Shades.Rank(rank);

    public static SKColor Of(Side side) => side switch
    {
        Side.Own => Cyan,
        Side.League => Good,
        Side.Neutral => Shades.Neutral,
        _ => Shades.Hostile,
    };
}
