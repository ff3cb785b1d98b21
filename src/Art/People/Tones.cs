/*
 * Supplies fixed colours for skin, hair, eyes and clothing, written as alpha, red, green and blue,
 * so a new one needs the leading FF to be opaque.
 */
using SkiaSharp;

namespace Voidrim.Art.People;

/// <summary>The paint box for people.</summary>
internal static class Tones
{
    // Skin
    public static readonly SKColor Pale = 0xFFFBDCC8, Fair = 0xFFF6C9A6, Olive = 0xFFE5B487, Tan = 0xFFD29868, Brown = 0xFFAE7048,
    Deep = 0xFF875437;

    // Hair
    public static readonly SKColor Black = 0xFF2C2838, Chestnut = 0xFF6B4028, Auburn = 0xFF9C3A26, Ginger = 0xFFDE6E2C, Blond = 0xFFEBC26A;
    public static readonly SKColor Grey = 0xFF9AA0AE, White = 0xFFE6E8F0, Pink = 0xFFE8609A, Mint = 0xFF38C2B0, Indigo = 0xFF4A4EB8;

    // Eyes
    public static readonly SKColor Hazel = 0xFF96602C, Blue = 0xFF3E92DC, Green = 0xFF3FA868, Honey = 0xFFF0A828, Lilac = 0xFFA878E8;

    // Cloth and trim
    public static readonly SKColor Navy = 0xFF2A4680, Crimson = 0xFFA82C3C, Forest = 0xFF33704E, Plum = 0xFF623A8C, Slate = 0xFF4A566C;
    /// <summary>
    /// Ivory and Coal are less than 35 per cent saturated, so as cloth they make Portrait use the
    /// hue 205 for the halo: Coal has (60 - 44) / 60, about 27.
    /// </summary>
    public static readonly SKColor Ivory = 0xFFE6E2D8, Rust = 0xFFD4682A, Teal = 0xFF1F8090, Coal = 0xFF2C2E3C, Leather = 0xFF7A4C30,
        Ochre = 0xFFD2A232;
    public static readonly SKColor Gold = 0xFFF4C04E, Steel = 0xFFB4C2D4, Glow = 0xFF4FD1FF;
}
