using SkiaSharp;
using Voidrim.Art.Solids;

namespace Voidrim.Art.Ships;

/// <summary>The paints of a ship: plain and grey for low ranks, bright and rich for high ones.</summary>
internal sealed class Livery
{
    // Steel with a navy deck, then ever brighter hulls whose decks wear the colour of the rank, but for those whose trim is loud enough.
    private static readonly (uint Hull, uint Deck)[] Own =
    [
        (0x98A3AE, 0x34506E), (0x98A6AE, 0x24704A), (0xA0B0C4, 0x22569E), (0xB4B4C4, 0x322E4C), (0xC8CCD2, 0xA87C1C), (0xDCDAD6, 0x242838),
    ];

    // Sister classes, and weapons of one kind, wear different coats.
    private static readonly uint[] Coats = [0x30343E, 0xA83430, 0xB89850, 0x2C7A78, 0x3450A0, 0x5C7434, 0xB85C20];

    // From scrap through rust and blood to black with gold, so that ranks tell apart even when small.
    private static readonly (uint Hull, uint Second, uint Light)[] Hostile =
    [
        (0x756A64, 0x3A302E, 0xC8745A), (0x84563E, 0x3A2018, 0xFF8A3C), (0x8A3E36, 0x34141A, 0xFF4A34),
        (0x6E3450, 0x2A1028, 0xFF4A8A), (0x4A2C34, 0x140C14, 0xFF3A2A), (0x2E2A34, 0x0E0A10, 0xFFC03A),
    ];

    // The first rank has no colour of its own: its ships wear signal orange.
    private static readonly SKColor FirstTrim = new(0xFFE08A3C);
    private static readonly SKColor Cabin = new(0xFFFFD9A0);

    /// <param name="side">Hostile hulls are rusty.</param>
    /// <param name="rank">From 1 to 6.</param>
    /// <param name="trim">Of trim and lamps; by default the rank's, or red on hostile hulls.</param>
    /// <param name="coat">Any number; 0 leaves the hull bare, others paint it.</param>
    public Livery(Side side, int rank, SKColor? trim = null, int coat = 0)
    {
        var hostile = side == Side.Hostile;
        var (hull, second, light) = hostile
            ? Hostile[rank - 1]
            : (Own[rank - 1].Hull, Own[rank - 1].Deck, (uint)(rank == 1 ? FirstTrim : Palette.Rank(rank)));
        var colour = new SKColor(hull | 0xFF000000);
        colour = coat > 0 && !hostile ? colour.Mix(new SKColor(Coats[(coat - 1) % Coats.Length] | 0xFF000000), 0.7f) : colour;
        Light = trim ?? new SKColor(light | 0xFF000000);
        Hull = new Finish(colour)
        {
            Gloss = 0.4f + (rank * 0.05f), Pattern = Pattern.Ports, Grain = 0.42f, Contrast = 0.55f, HasKeel = true,
            Glow = hostile ? Light.Rgb() : Cabin.Rgb(),
        };
        Second = new Finish(colour.Mix(new SKColor(second | 0xFF000000), hostile ? 0.55f : 0.92f)) { Contrast = 0.6f }.Plated(0.3f);
        Dark = new Finish(hostile ? 0x2A1C20u : 0x1E2937u) { Gloss = 0.2f };
        Trim = new Finish(Light.Mix(new SKColor(0xFF10182A), 0.3f)) { Gloss = 0.7f, Contrast = 0.7f }.Plated(0.5f);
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
