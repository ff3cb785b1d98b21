using Voidrim.Art.Solids;
using SkiaSharp;

namespace Voidrim.Art.Ships;

/// <summary>The paints of a ship: plain and grey for low ranks, bright and rich for high ones.</summary>
internal sealed class Livery
{
    private static readonly uint[] OwnHulls = [0x7E8995, 0x7F93A3, 0x8BA2BA, 0x9AA5C4, 0xB9BFC9, 0xD3D0CB];

    // The decks of one's own ships; sister classes wear different coats.
    private static readonly uint[] Coats = [0x23344A, 0x54222C, 0x2C4030, 0x5A4420, 0x3A2A58, 0x16181E];

    // From scrap through rust and blood to black with gold, so that ranks tell apart even when small.
    private static readonly (uint Hull, uint Second, uint Light)[] Hostile =
    [
        (0x756A64, 0x3A302E, 0xC8745A), (0x84563E, 0x3A2018, 0xFF8A3C), (0x8A3E36, 0x34141A, 0xFF4A34),
        (0x6E3450, 0x2A1028, 0xFF4A8A), (0x4A2C34, 0x140C14, 0xFF3A2A), (0x2E2A34, 0x0E0A10, 0xFFC03A),
    ];

    /// <param name="side">Hostile hulls are rusty.</param>
    /// <param name="rank">From 1 to 6.</param>
    /// <param name="trim">Of trim and lamps; by default the rank's, or red on hostile hulls.</param>
    /// <param name="coat">Any number; chooses the colour of the decks.</param>
    public Livery(Side side, int rank, SKColor? trim = null, int coat = 0)
    {
        bool hostile = side == Side.Hostile;
        (uint hull, uint second, uint light) = hostile ? Hostile[rank - 1] : (OwnHulls[rank - 1], Coats[coat % Coats.Length], (uint)Palette.Rank(rank));
        SKColor colour = new(hull | 0xFF000000);
        Light = trim ?? new SKColor(light | 0xFF000000);
        Hull = new Finish(colour) { Gloss = 0.3f + (rank * 0.05f) }.Plated(0.42f);
        Second = new Finish(colour.Mix(new SKColor(second | 0xFF000000), 0.55f)).Plated(0.3f);
        Dark = new Finish(hostile ? 0x2A1C20u : 0x1E2937u) { Gloss = 0.2f };
        Trim = new Finish(Light.Mix(new SKColor(0xFF10182A), 0.22f)) { Gloss = 0.9f }.Plated(0.5f);
        Lamp = Finish.Light(Light, 0.9f);
        Flame = hostile ? new SKColor(0xFFFF7A30) : new SKColor(0xFF5AC8FF);
        Engine = Finish.Light(Flame.Lighter(0.4f), 1.3f);
        Glass = new Finish(0x0E2234) { Gloss = 1.6f };
    }

    public SKColor Light { get; }

    public SKColor Flame { get; }

    public Finish Hull { get; }

    public Finish Second { get; }

    public Finish Dark { get; }

    public Finish Trim { get; }

    public Finish Lamp { get; }

    public Finish Engine { get; }

    public Finish Glass { get; }
}
