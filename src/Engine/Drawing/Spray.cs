using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>How particles come into being and fade away: sparks, trails, clouds. Lengths are units, times seconds, angles degrees.</summary>
/// <param name="Picture">Name of the picture that each of them shows.</param>
public sealed record Spray(string Picture)
{
    /// <summary>How many come at once at the beginning.</summary>
    public int Burst { get; init; }

    /// <summary>How many come in a second after that.</summary>
    public float Rate { get; init; }

    /// <summary>How long new ones come; without an end if not set.</summary>
    public float Seconds { get; init; } = float.PositiveInfinity;

    public Between Life { get; init; } = new(0.5f, 1);

    public Between Speed { get; init; } = new(20, 60);

    /// <summary>They fly off within this angle around the direction of the node; 360 for all directions.</summary>
    public float Spread { get; init; } = 360;

    /// <summary>Part of their speed that is lost in a second.</summary>
    public float Drag { get; init; }

    public Between Size { get; init; } = new(8, 16);

    /// <summary>Their size at the end, in parts of that at the beginning.</summary>
    public float Growth { get; init; } = 1;

    /// <summary>How fast they turn, to either side.</summary>
    public float Spin { get; init; }

    public SKColor From { get; init; } = SKColors.White;

    public SKColor To { get; init; } = SKColors.White.WithAlpha(0);

    /// <summary>They are light, added to what lies behind.</summary>
    public bool Glows { get; init; } = true;

    /// <summary>Any value between two.</summary>
    public readonly record struct Between(float Least, float Most)
    {
        internal float Any(Random random) => Least + ((Most - Least) * random.NextSingle());
    }
}
