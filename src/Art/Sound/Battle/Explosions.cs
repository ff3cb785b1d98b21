namespace Voidrim.Art.Sound;

/// <summary>
/// Explosions grow with their number: 0 to 9 from a fighter to a cruiser, then again in other colours;
/// from 100 on they are stations and cities. What burns alternates: fuel, a reactor, the hull itself.
/// </summary>
internal static class Explosions
{
    public static Recipe Make(Variant v)
    {
        var size = Size(v.Number);
        return new(SoundClass.Explosion, 1.4 + (4.4 * size),
            Space.Void with { Seconds = 1.2 + (1.8 * size), Level = 0.14f + (0.12f * (float)size) }, t => Play(t, v, size))
        {
            Weight = -6 + (8 * size),
        };
    }

    private static double Size(int number) => number >= 100 ? 0.85 + (0.15 * (number % 100 % 4) / 3) : 0.08 + (0.07 * (number % 10));

    private static void Play(Take t, Variant v, double size)
    {
        Blast(t, v, 0, size, 1);
        if (size > 0.45)
        {
            // The hull gives way a moment after the first hit.
            Blast(t, v, v.Range(1, 0.18, 0.32), size * 0.85, 0.7f);
        }

        switch (v.Kind(3))
        {
            case 1: Reactor(t, v, size); break;
            case 2: Hull(t, v, size); break;
        }

        Debris(t, v, size);
    }

    /// <summary>Stored energy runs out as a falling tone.</summary>
    private static void Reactor(Take t, Variant v, double size)
    {
        var note = v.Note(-3, 3);
        t.Spread(side => Warm.Tone(note + 24 + side, note - 7, 0.08 + (0.2 * size), new(0.004, 0.05, 0.5 + (0.9 * size)), 1), 0.01, 0.55f);
        t.Spread(_ => Air.Sweep(t.Dice, 4600, 700, new(0.004, 0.03, 0.5 + size), 2.2), 0.01, 0.5f);
    }

    /// <summary>Large plates bend and ring.</summary>
    private static void Hull(Take t, Variant v, double size)
    {
        var note = v.Note(-6, 0) - (int)(7 * size);
        t.Add(Struck.Note(Body.Metal, note, 0.7 + size, 0.002), 0.01, 0.8f, -0.2);
        t.Add(Struck.Note(Body.Metal, note + 6.4, 0.5 + size, 0.002), v.Range(2, 0.07, 0.16), 0.6f, 0.25);
    }

    /// <summary>Four layers: the snap that the ear finds first, the blow, the burst of fire, and the rumble that rolls away.</summary>
    private static void Blast(Take t, Variant v, double at, double size, float level)
    {
        double heat = v.Range(0, 2600, 5200);
        t.Add(Boom.Fire(t.Dice, 9000, 1200, 0.02, new(0.002, 0.008, 0.12)), at, 0.4f * level, t.Dice.Range(-0.2f, 0.2f));
        t.Add(Boom.Drop(210 - (80 * size), 64 - (26 * size), 0.03 + (0.05 * size), new(0.003, 0.02 + (0.08 * size), 0.3 + (0.9 * size))),
            at, 0.65f * level);
        t.Spread(_ => Boom.Fire(t.Dice, heat, 420, 0.1 + (0.2 * size), new(0.005, 0.03 + (0.09 * size), 0.5 + (1.2 * size))), at,
            0.8f * level, 0.45);
        t.Spread(_ => Boom.Fire(t.Dice, 700, 130 - (50 * size), 0.5 * size, new(0.04, 0.1 + (0.3 * size), 0.8 + (3.2 * size))), at,
            0.45f * level, 0.6);
    }

    /// <summary>Splinters: the larger the wreck, the more of them and the longer they fly.</summary>
    private static void Debris(Take t, Variant v, double size)
    {
        var count = 4 + (int)(22 * size);
        var span = 0.3 + (1.7 * size);
        for (var i = 0; i < count; i++)
        {
            var when = 0.06 + (span * Math.Pow(t.Dice.Next(), 1.5));
            var level = 0.3f * (float)Math.Exp(-1.8 * when / span) * t.Dice.Range(0.3f, 1);
            double pan = t.Dice.Range(-0.6f, 0.6f);
            if (t.Dice.Chance(0.3f))
            {
                t.Add(Struck.Note(Body.Metal, v.Note(-1, 7) + t.Dice.Range(-0.4f, 0.4f), 0.2, 0.002), when, level * 0.5f, pan);
            }
            else
            {
                var fire = Boom.Fire(t.Dice, t.Dice.Range(1800, 5500), 500, 0.02, new(0.001, 0.003, t.Dice.Range(0.05f, 0.16f)));
                t.Add(fire, when, level, pan);
            }
        }
    }
}
