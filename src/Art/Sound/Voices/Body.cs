namespace Voidrim.Art.Sound;

/// <summary>One of the ways in which a struck thing swings: its pitch, strength and ringing time relative to the main tone.</summary>
internal readonly record struct Mode(double Ratio, float Level, double Ring);

/// <summary>The struck and plucked materials of the game.</summary>
internal static class Body
{
    /// <summary>Clear and round; the second tone beside the first makes it shimmer.</summary>
    public static readonly Mode[] Glass =
    [
        new(1, 1, 1), new(1.0028, 0.3f, 0.85), new(2.004, 0.26f, 0.6), new(3.01, 0.16f, 0.36), new(4.2, 0.15f, 0.2), new(5.43, 0.12f, 0.12),
        new(8.2, 0.08f, 0.06),
    ];

    /// <summary>A tuned bar of light alloy, struck with felt.</summary>
    public static readonly Mode[] Metal =
    [
        new(1, 1, 1), new(1.0017, 0.25f, 1.1), new(2.756, 0.2f, 0.22), new(3.98, 0.3f, 0.38), new(5.4, 0.14f, 0.16), new(9.9, 0.12f, 0.07),
    ];

    /// <summary>Short and dry, for touches and steps.</summary>
    public static readonly Mode[] Wood =
    [
        new(1, 1, 1), new(2.57, 0.2f, 0.5), new(3.93, 0.24f, 0.35), new(6.3, 0.14f, 0.2), new(9.2, 0.1f, 0.12),
    ];

    /// <summary>A large soft bell with a tone below the one that is heard.</summary>
    public static readonly Mode[] Bell =
    [
        new(0.5, 0.28f, 1.25), new(1, 1, 1), new(1.0021, 0.4f, 0.9), new(2.003, 0.42f, 0.6), new(3.01, 0.2f, 0.42), new(4.17, 0.12f, 0.3),
        new(5.43, 0.06f, 0.2),
    ];

    /// <summary>A tight skin: its tones are not in tune with each other.</summary>
    public static readonly Mode[] Skin =
    [
        new(1, 1, 1), new(1.59, 0.5f, 0.55), new(2.14, 0.32f, 0.42), new(2.3, 0.2f, 0.35), new(2.65, 0.16f, 0.3), new(2.92, 0.12f, 0.25),
        new(3.6, 0.08f, 0.18),
    ];

    /// <summary>
    /// A string. Struck with felt it gives few high tones, plucked near its end it gives many.
    /// Each tone sounds twice, a hair apart: the pair swells and fades as the strings of a piano do.
    /// </summary>
    /// <param name="point">Where the string is touched, as a part of its length.</param>
    /// <param name="brightness">The frequency in hertz above which tones grow weak.</param>
    public static Mode[] String(double hz, double point, double brightness, double fade)
    {
        var modes = new List<Mode>();
        for (var n = 1; n <= 24 && n * hz < 9000; n++)
        {
            var ratio = n * Math.Sqrt((1 + (0.0003 * n * n)) / 1.0003);
            var level = Math.Abs(Math.Sin(Math.PI * n * point)) / Math.Pow(n, 0.7) * Math.Exp(-n * hz / brightness);
            var ring = 1 / (1 + (fade * (n - 1)));
            if (level > 0.002)
            {
                modes.Add(new(ratio, (float)level, ring));
                modes.Add(new(ratio * 1.0004, (float)level * 0.45f, ring * 1.6));
            }
        }

        return [.. modes];
    }
}
