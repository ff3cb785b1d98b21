using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>Colours of texts: the codes that stand in them, and the tints of whole labels.</summary>
public static class ColorType
{
    public const string No = "[FFFFFF]";
    public const string Green = "[46C714]";
    public const string Yellow = "[FFFF00]";
    public const string Orange = "[FF8400]";
    public const string Red = "[FF2525]";
    public const string Gray = "[424242]";
    public const string BigWhiteGray = "[AEAEAE]";
    public const string Blue = "[5CA6DE]";
    public const string WhiteGray = "[4F4F4F]";

    /// <summary>What matters less than the words around it; as <see cref="Engine.Skin.Colours.Muted"/>.</summary>
    public const string Muted = "[8BA3BE]";

    /// <summary>A gain, and who is on the player's side.</summary>
    public const string LightGreen = "[2CFF72]";

    public static readonly SKColor NoColor = SKColors.White;
    public static readonly SKColor Alpha = new(255, 255, 255, 128);
    public static readonly SKColor GreenColor = Of(0.18f, 0.78f, 0.05f);
    public static readonly SKColor YellowColor = Colours.Yellow;
    public static readonly SKColor OrangeColor = Of(1, 0.33f, 0);
    public static readonly SKColor RedColor = Of(0.88f, 0.09f, 0.09f);
    public static readonly SKColor GrayColor = Of(0.16f, 0.16f, 0.16f);
    public static readonly SKColor BigWhiteGrayColor = Of(0.68f, 0.68f, 0.68f);
    public static readonly SKColor BlueColor = Of(0.36f, 0.65f, 0.87f);
    public static readonly SKColor WhiteGrayColor = Of(0.31f, 0.31f, 0.31f);

    /// <summary>A ship that has burnt out.</summary>
    public static readonly SKColor Scorched = new(0xFFA0584A);

    /// <summary>For wrecks where warm colours mean foes.</summary>
    public static readonly SKColor BurntOut = new(0xFF566070);

    /// <summary>The name of who speaks in a chat.</summary>
    public static string OfSpeaker(bool isLeagues) => isLeagues ? "[00FF6C]" : "[70D5FF]";

    private static SKColor Of(float red, float green, float blue) => (SKColor)new SKColorF(red, green, blue);
}
