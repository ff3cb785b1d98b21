using Voidrim.Art.Solids;
using SkiaSharp;

namespace Voidrim.Art.Ships;

/// <summary>The paints of a ship: plain and grey for low ranks, bright and rich for high ones.</summary>
internal sealed class Livery
{
    private static readonly uint[] OwnHulls = [0x7E8995, 0x7F93A3, 0x8BA2BA, 0x9AA5C4, 0xB9BFC9, 0xD3D0CB];

    /// <param name="side">Hostile hulls are rusty.</param>
    /// <param name="rank">From 1 to 6.</param>
    /// <param name="trim">Of trim and lamps; by default the rank's, or red on hostile hulls.</param>
    public Livery(Side side, int rank, SKColor? trim = null)
    {
        bool hostile = side == Side.Hostile;
        uint hull = hostile ? 0x6E5552 : OwnHulls[rank - 1];
        SKColor colour = new(hull | 0xFF000000);
        Light = trim ?? (hostile ? new SKColor(0xFFFF5A3C) : Palette.Rank(rank));
        Hull = new Finish(colour) { Gloss = 0.3f + (rank * 0.05f) }.Plated(0.42f);
        Second = new Finish(colour.Mix(new SKColor(hostile ? 0xFF2C1A20 : 0xFF23344A), 0.55f)).Plated(0.3f);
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
