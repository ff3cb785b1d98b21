using System.Numerics;
using SkiaSharp;

namespace Voidrim.Art.Solids;

/// <summary>What the surface of a solid shows besides its colour.</summary>
internal enum Pattern
{
    Plain,

    /// <summary>Armour plates with thin joints.</summary>
    Plates,

    /// <summary>Rows of small windows, some of them lit.</summary>
    Windows,

    /// <summary>Armour plates above, and on the sides rows of portholes, as ships have them.</summary>
    Ports,
}

/// <summary>The look of a surface: colour, shine, pattern and the light it gives off.</summary>
internal sealed record Finish(Vector3 Colour)
{
    public Finish(uint hex)
        : this(Tint.Rgb(hex))
    {
    }

    public Finish(SKColor colour)
        : this(colour.Rgb())
    {
    }

    public float Gloss { get; init; } = 0.35f;

    public Pattern Pattern { get; init; }

    /// <summary>How much plates differ from each other.</summary>
    public float Contrast { get; init; } = 1;

    /// <summary>Whether high solids narrow downwards to a keel, so that they don't stand there like boxes.</summary>
    public bool HasKeel { get; init; }

    /// <summary>Size of one plate or window, in model units.</summary>
    public float Grain { get; init; } = 1;

    /// <summary>Light given off by the whole surface, or by the lit windows.</summary>
    public Vector3 Glow { get; init; }

    /// <summary>A lamp, an energy field, an engine's mouth.</summary>
    public static Finish Light(SKColor colour, float strength = 1) =>
        new(colour.Rgb() * 0.4f) { Glow = colour.Rgb() * strength };

    public Finish Plated(float grain) => this with { Pattern = Pattern.Plates, Grain = grain };

    /// <summary>The same paint without plates and windows: for small things.</summary>
    public Finish Smooth() => this with { Pattern = Pattern.Plain, Glow = default };

    public Finish Windowed(SKColor light, float grain) =>
        this with { Pattern = Pattern.Windows, Grain = grain, Glow = light.Rgb() };
}
