using SkiaSharp;
using Voidrim.Art.Solids;

namespace Voidrim.Art.City;

/// <summary>The paints of one building: the city's common walls and its own accent colour.</summary>
internal sealed class CityPaint(SKColor accent, int level)
{
    public int Level { get; } = level;

    public SKColor Accent { get; } = accent;

    public Finish Wall { get; } = new Finish(0x9DB0C6) { Gloss = 0.5f }.Plated(0.9f);

    public Finish Plain { get; } = new(0x97ABC2) { Gloss = 0.5f };

    public Finish Steel { get; } = new Finish(0x566B86) { Gloss = 0.5f }.Plated(0.7f);

    public Finish Dark { get; } = new(0x27364A) { Gloss = 0.35f };

    public Finish Glass { get; } = new(0x15344E) { Gloss = 1.4f };

    public Finish Colour { get; } = new Finish(accent.Mix(new SKColor(0xFF1E2C40), 0.3f)) { Gloss = 0.9f }.Plated(1);

    public Finish Lamp { get; } = Finish.Light(accent, 0.75f);

    /// <summary>Walls with lit windows.</summary>
    public Finish Windows { get; } = new Finish(0x6E829C).Windowed(new SKColor(0xFFFFCF86), 0.42f);

    public Finish BrightWindows { get; } = new Finish(0x50657F).Windowed(accent.Lighter(0.25f), 0.42f);

    /// <summary>Trim that turns to gold on the highest level.</summary>
    public Finish Trim { get; } = level >= 3 ? new Finish(0xE8B648) { Gloss = 1.1f } : new Finish(0x8FA2B8) { Gloss = 0.7f };
}
