namespace Voidrim.Art.Sound;

/// <summary>
/// A missile leaves: the bolt opens, the engine lights, the sound runs away from the ship.
/// Three kinds follow each other in the numbers: dart, torpedo and swarm.
/// </summary>
internal static class Missiles
{
    public static Recipe Make(Variant v) => new(SoundClass.Shot, 2.8, Space.Void, v.Kind(3) switch
    {
        0 => t => Launch(t, v, 0, 0.3, 1, v.Range(1, -0.4, 0.4)),
        1 => t => Torpedo(t, v),
        _ => t => Swarm(t, v),
    })
    {
        Weight = 2,
    };

    /// <param name="weight">0 is a needle, 1 fills the tube.</param>
    private static void Launch(Take t, Variant v, double at, double weight, float level, double drift)
    {
        var away = (0.8 + (0.8 * weight)) * v.Range(0, 0.8, 1.25);
        t.Add(Struck.Note(Body.Metal, v.Note(-3, 4), 0.2, 0.002), at, 0.45f * level);
        t.Add(Boom.Drop(190 - (70 * weight), 78 - (28 * weight), 0.04, new(0.004, 0.03, 0.22 + (0.2 * weight))), at + 0.02, 0.5f * level);
        t.Add(Boom.Fire(t.Dice, 6500 - (3000 * weight), 600 - (200 * weight), 0.2, new(0.014, 0.08, away * 0.8)), at + 0.02, 0.6f * level,
            drift * 0.3);
        t.Spread(_ =>
            Air.Sweep(t.Dice, 560 - (260 * weight), v.Range(2, 1800, 4200) * (1 - (0.4 * weight)), new(0.16, 0.1, away),
                v.Range(3, 1.1, 2.6), 0.6), at + 0.04, level);
        var engine = v.Note(-3, 3) - (int)(12 * weight);
        t.Add(Warm.Tone(engine - 5, engine + 7, 0.4, new(0.1, 0.15, away * 0.9), 1), at + 0.04, 0.3f * level, drift);
    }

    /// <summary>Heavy and slow, with a turbine that winds down into the distance.</summary>
    private static void Torpedo(Take t, Variant v)
    {
        Launch(t, v, 0, 1, 0.8f, 0);
        var turbine = v.Note(-5, 1);
        t.Spread(side => Warm.Tone(turbine + 7, turbine - 5 + (side * 0.15), v.Range(1, 0.4, 0.8), new(0.12, 0.3, 1.4), 1), 0.05, 0.4f);
    }

    /// <summary>Several needles, one after the other, to both sides.</summary>
    private static void Swarm(Take t, Variant v)
    {
        var count = 3 + (v.Number / 3 % 3);
        double step = v.Range(1, 0.08, 0.13);
        for (var i = 0; i < count; i++)
        {
            Launch(t, v, i * step, 0, 0.6f, i % 2 == 0 ? -0.5 : 0.5);
        }
    }
}
