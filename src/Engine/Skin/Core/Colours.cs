using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>Every colour of the interface, named by its job.</summary>
public static class Colours
{
    // Surfaces, from the lowest to the highest.
    public static readonly SKColor Deep = Shades.Deep;
    public static readonly SKColor Well = new(0xD0060C18);
    public static readonly SKColor Panel = new(0xEB0C1728);
    public static readonly SKColor RaisedTop = new(0xFF182C49);
    public static readonly SKColor Raised = new(0xFF0F1C30);

    // Lines.
    public static readonly SKColor Line = new(0xFF2A4A6E);
    public static readonly SKColor LineStrong = new(0xFF4F82B8);
    public static readonly SKColor Shine = new(0x14FFFFFF);

    // Writing.
    public static readonly SKColor Text = new(0xFFE8F1FF);
    public static readonly SKColor Muted = new(0xFF8BA3BE);
    public static readonly SKColor Faint = new(0xFF566F8E);
    public static readonly SKColor OnAmber = new(0xFF2B1500);

    // Meaning.
    public static readonly SKColor Cyan = Shades.Cyan;
    public static readonly SKColor Amber = Shades.Amber;
    public static readonly SKColor AmberDeep = Shades.AmberDeep;
    public static readonly SKColor Danger = Shades.Danger;
    public static readonly SKColor Good = Shades.Good;

    /// <summary>Danger in letters: these are too thin for the pure red, which is hard to read on a dark panel.</summary>
    public static readonly SKColor DangerInk = new(0xFFFF6B60);

    /// <summary>What a text sets apart; texts and tables write it as plain yellow, which would glare.</summary>
    public static readonly SKColor Yellow = new(0xFFFFE066);

    // Whose it is.
    public static readonly SKColor Own = Cyan;
    public static readonly SKColor League = Good;
    public static readonly SKColor Neutral = Shades.Neutral;
    public static readonly SKColor Hostile = Shades.Hostile;

    /// <summary>Colour of a quality rank, 1 (common) to 6 (finest).</summary>
    public static SKColor Rank(int rank) => Shades.Rank(rank);

    /// <summary>The same colour with a part of its opacity.</summary>
    public static SKColor Fade(this SKColor colour, float opacity) =>
        colour.WithAlpha((byte)MathF.Round(colour.Alpha * Math.Clamp(opacity, 0, 1)));

    public static SKColor Mix(this SKColor from, SKColor to, float share) => new(
        Between(from.Red, to.Red, share),
        Between(from.Green, to.Green, share),
        Between(from.Blue, to.Blue, share),
        Between(from.Alpha, to.Alpha, share));

    /// <summary>The colour in which letters are written: reds are lightened, all others stay.</summary>
    public static SKColor AsInk(this SKColor colour) =>
        colour is { Red: > 0xB0, Green: < 0x50, Blue: < 0x50 } ? DangerInk.WithAlpha(colour.Alpha) : colour;

    /// <summary>Multiplies two colours and their opacities, like two filters one behind the other.</summary>
    public static SKColor Times(this SKColor colour, SKColor tint) => tint == SKColors.White ? colour : new(
        (byte)(colour.Red * tint.Red / 255),
        (byte)(colour.Green * tint.Green / 255),
        (byte)(colour.Blue * tint.Blue / 255),
        (byte)(colour.Alpha * tint.Alpha / 255));

    private static byte Between(byte from, byte to, float share) => (byte)MathF.Round(from + ((to - from) * share));
}
