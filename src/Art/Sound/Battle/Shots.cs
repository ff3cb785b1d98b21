namespace Voidrim.Art.Sound;

/// <summary>
/// Guns. Dozens may fire at once, so each shot is short and has one clear idea.
/// Five kinds follow each other in the numbers: bolt, slug, plasma, rail and burst.
/// </summary>
internal static class Shots
{
    public static Recipe Make(Variant v) => new(SoundClass.Shot, 1.1, Space.Void with { Level = 0.1f, Seconds = 1.1 }, v.Kind(5) switch
    {
        0 => t => Bolt(t, v),
        1 => t => Slug(t, v, 0, 1),
        2 => t => Plasma(t, v),
        3 => t => Rail(t, v),
        _ => t => Burst(t, v),
    });

    /// <summary>A drop of light leaves its tube.</summary>
    private static void Bolt(Take t, Variant v)
    {
        double note = v.Note(-2, 7) + t.Dice.Range(-0.2f, 0.2f);
        double fall = v.Range(1, 0.02, 0.1);
        t.Spread(side => Warm.Tone(note + v.Range(0, 7, 26), note + (side * 0.08), fall, new(0.002, 0.02, 0.12 + (3 * fall)), 1),
            level: 0.9f, width: 0.3);
        t.Add(Boom.Drop(240, 90, 0.02, new(0.002, 0.01, 0.12)), level: 0.3f);
        t.Add(Air.Sweep(t.Dice, v.Range(2, 2200, 6500), 900, new(0.001, 0.006, 0.05 + (1.5 * fall))), level: 0.4f);
    }

    /// <summary>A shell from a barrel: pressure first, then the barrel's own ring.</summary>
    private static void Slug(Take t, Variant v, double at, float level)
    {
        double size = v.Range(0, 0, 1);
        t.Add(
            Boom.Fire(t.Dice, 8500 - (4500 * size), 800 - (400 * size), 0.03, new(0.0015, 0.012, 0.14 + (0.3 * size))), at, 0.75f * level);
        t.Add(Boom.Drop(300 - (120 * size), 98 - (44 * size), 0.02, new(0.0015, 0.012, 0.14 + (0.2 * size))), at, 0.6f * level);
        t.Add(Struck.Note(Body.Metal, v.Note(-4, 6) + t.Dice.Range(-0.15f, 0.15f), v.Range(2, 0.15, 0.5), 0.002), at + 0.003, 0.6f * level);
    }

    /// <summary>A soft, wide ball that wobbles as it goes.</summary>
    private static void Plasma(Take t, Variant v)
    {
        double note = v.Note(-4, 1) + t.Dice.Range(-0.2f, 0.2f);
        t.Spread(side => Warm.Tone(note + 12 + (side * 2), note + (side * 0.3), v.Range(1, 0.1, 0.18), new(0.012, 0.09, 0.5), 1, 0.6),
            level: 0.8f, width: 0.5);
        t.Spread(_ => Air.Sweep(t.Dice, v.Range(0, 1800, 3200), 600, new(0.015, 0.06, 0.4), 1.5), level: 0.5f);
        t.Add(Boom.Drop(170, 73, 0.03, new(0.003, 0.02, 0.18)), level: 0.35f);
    }

    /// <summary>A snap, and the air it leaves behind.</summary>
    private static void Rail(Take t, Variant v)
    {
        t.Add(Boom.Fire(t.Dice, 11000, 2000, 0.008, new(0.001, 0.003, 0.06)), level: 0.6f);
        t.Add(Boom.Drop(520, 82, 0.016, new(0.0015, 0.01, 0.16)), level: 0.6f);
        t.Spread(_ => Air.Sweep(t.Dice, v.Range(0, 3000, 4800), 600, new(0.004, 0.03, 0.75), v.Range(1, 1.4, 3.2), 0.6), level: 0.7f);
        t.Add(Struck.Note(Body.Glass, v.Note(5, 10), 0.5, 0.002), level: 0.4f);
    }

    /// <summary>Three or four small slugs in one breath.</summary>
    private static void Burst(Take t, Variant v)
    {
        var count = 3 + (v.Number / 5 % 2);
        double step = v.Range(1, 0.055, 0.085);
        for (var i = 0; i < count; i++)
        {
            Slug(t, v, (i * step) + t.Dice.Range(0, 0.004f), 0.62f + (0.1f * (i % 2)));
        }
    }
}
