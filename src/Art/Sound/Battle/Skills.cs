/*
 * Builds the recipe for a captain's skill. The remainder of its number by six picks one of six
 * methods, which the recipe's callback runs on a Take after the deep layers of a grand skill. The
 * chosen method receives one key note, and its tones and chords are steps from that note, so they
 * stay in tune with each other. Layers are laid over each other by their start times; where one
 * answers another, both take the time from one variable.
 */
namespace Voidrim.Art.Sound;

/// <summary>
/// What captains can do. Six kinds follow each other in the numbers: shield, strike, wave, cure, snare and rally;
/// with every six numbers the key note and the colour change. Grand skills stand on a deeper floor.
/// </summary>
internal static class Skills
{
    public static Recipe Make(Variant v, bool grand = false) => new(SoundClass.Skill, grand ? 4 : 3.2, Space.Hall, t =>
    {
        if (grand)
        {
            t.Add(Boom.Drop(110, 36.7, 0.1, new(0.01, 0.15, 1.2)), level: 0.6f);
            t.Spread(_ => Boom.Fire(t.Dice, 2600, 160, 0.3, new(0.03, 0.1, 1.6)), level: 0.3f);
        }

        var note = v.Note(-2, 2);
        Action<Take, Variant, int> play = (v.Number % 6) switch
        {
            0 => Shield,
            1 => Strike,
            2 => Wave,
            3 => Cure,
            4 => Snare,
            _ => Rally,
        };
        play(t, v, note);
    })
    {
        Weight = grand ? 2 : 0,
    };

    /// <summary>A dome of glass closes from the floor to the top.</summary>
    private static void Shield(Take t, Variant v, int note)
    {
        t.Spread(_ => Air.Sweep(t.Dice, 400, v.Range(0, 2600, 4400), new(0.35, 0.1, 0.9), 1.4), level: 0.42f);
        t.Spread(side => Warm.Tone(note - 12, note - 12 + (side * 0.06), 0, new(0.12, 0.4, 0.8), 1), level: 0.3f);
        t.Play(60, Chord(Band.Bloom, -8, 0.05, 0.9, note - 5, note, note + 7));
        for (var i = 0; i < 7; i++)
        {
            // The steps above the key run 12, 19, 12, 19, 24, 31, 24: i / 4 is a whole division
            // and lifts the last three by an octave.
            t.Add(Struck.Note(Body.Glass, note + (i % 2 == 0 ? 12 : 19) + (i / 4 * 12), 1, 0.005), 0.04 + (i * v.Range(1, 0.035, 0.055)),
                0.42f, Math.Sin(i * 1.9) * 0.5);
        }
    }

    /// <summary>A breath in, then everything at once.</summary>
    private static void Strike(Take t, Variant v, int note)
    {
        // Both swells rise for this long and the blow starts at the same moment, so the two uses
        // must change together.
        double charge = v.Range(0, 0.2, 0.34);
        t.Spread(_ => Air.Sweep(t.Dice, 400, 4200, new(charge, 0, 0.02), 1.3, 1.6), level: 0.45f);
        t.Spread(side => Warm.Tone(note - 12, note + (side * 0.1), charge * 0.7, new(charge, 0, 0.04), 1), level: 0.3f);
        t.Add(Boom.Drop(230, 49, 0.04, new(0.002, 0.05, 0.5)), charge, 0.6f);
        t.Spread(_ => Boom.Fire(t.Dice, 7000, 420, 0.12, new(0.002, 0.04, 0.9)), charge, 0.75f);
        t.Add(Struck.Note(Body.Bell, note, 1.3, 0.002), charge, 0.9f);
        t.Add(Struck.Note(Body.Metal, note + 7, 0.9, 0.002), charge, 0.5f, 0.25);
    }

    /// <summary>Rings that run outwards, each weaker and lower than the last.</summary>
    private static void Wave(Take t, Variant v, int note)
    {
        double step = v.Range(1, 0.19, 0.27);
        for (var ring = 0; ring < 4; ring++)
        {
            // Levels run 1, 0.66, 0.44, 0.29 while the tones end 5, 3, 1 and -1 steps from the
            // key. The first ring is in the middle, the others change sides.
            var level = MathF.Pow(0.66f, ring);
            var pan = ring == 0 ? 0 : (ring % 2 == 0 ? 0.4 : -0.4);
            t.Add(Boom.Drop(200 - (25 * ring), 62, 0.03, new(0.004, 0.02, 0.22)), ring * step, 0.45f * level);
            t.Add(Warm.Tone(note + 19, note + 5 - (ring * 2), 0.07, new(0.006, 0.05, 0.45), 1), ring * step, 0.5f * level, pan);
            t.Add(Air.Sweep(t.Dice, v.Range(0, 2800, 4400), 500, new(0.01, 0.03, 0.45), 1.2), ring * step, 0.6f * level, pan);
        }
    }

    /// <summary>Warm light climbs through the hull.</summary>
    private static void Cure(Take t, Variant v, int note)
    {
        int[] ladder = [0, 7, 12, 19, 24];
        double step = v.Range(1, 0.075, 0.11);
        for (var i = 0; i < ladder.Length; i++)
        {
            // Five steps carry the place from -0.4 to 0.4 and the level from 0.55 to 0.39; a
            // longer ladder would run further to one side.
            t.Add(Struck.Note(Body.Glass, note + ladder[i], 1 + (0.1 * i), 0.005), i * step, 0.55f - (0.04f * i), (i * 0.2) - 0.4);
        }

        t.Play(60, Chord(Band.Bloom, -6, 0.05, 1, note, note + 7, note + 12), Chord(Band.Choir, -12, 0, 1.2, note + 7, note + 12));
        t.Spread(_ => Air.Sweep(t.Dice, 700, v.Range(0, 2800, 4600), new(0.45, 0.05, 0.6), 1.3), level: 0.28f);
        Phrase.Dust(t, 0.5, 1, 8, 0.1f);
    }

    /// <summary>A net falls: tones sink and stumble, the power flickers.</summary>
    private static void Snare(Take t, Variant v, int note)
    {
        // The offset between the sides shrinks from 1 to 0.2 as the tone sinks, so it starts rough
        // and ends nearly in tune.
        t.Spread(
            side => Warm.Tone(note + 19 + side, note - 5 + (side * 0.2), v.Range(0, 0.22, 0.4), new(0.01, 0.3, 0.8), 1, 0.4), level: 0.55f);
        t.Add(Boom.Drop(150, 46, 0.16, new(0.004, 0.1, 0.6)), level: 0.45f);
        t.Spread(_ => Air.Sweep(t.Dice, 3800, 500, new(0.01, 0.1, 0.9), 2.4), level: 0.35f);
        for (var i = 0; i < 8; i++)
        {
            // The square widens the gaps: with 0.011 the crackles come at 0.03, 0.041, 0.074 and
            // so on to 0.569. Their level ends at 0.155 and would fall below zero after twelve.
            t.Add(Boom.Fire(t.Dice, 7000, 1200, 0.01, new(0.001, 0.004, 0.06)), 0.03 + (i * i * v.Range(1, 0.011, 0.017)),
                0.4f - (0.035f * i), t.Dice.Range(-0.5f, 0.5f));
        }
    }

    /// <summary>Two horn calls over a drum; the fleet gathers.</summary>
    private static void Rally(Take t, Variant v, int note)
    {
        double second = v.Range(1, 0.2, 0.28);
        // The second call is the first moved up by five semitones. The first lasts four fifths of
        // the wait, which leaves a short breath between them.
        t.Play(
            60,
            Chord(Band.Horns, -2, 0, second * 0.8, note - 12, note - 5, note),
            Chord(Band.Horns, -1, second, 0.9, note - 7, note, note + 5),
            Chord(Band.Bloom, -8, second, 0.9, note + 5, note + 12));
        foreach (var at in (double[])[0, second])
        {
            t.Add(Boom.Drop(150, 58, 0.04, new(0.003, 0.03, 0.4)), at, 0.4f);
            t.Add(Struck.Note(Body.Skin, 47, 0.5, 0.002), at, 0.7f);
            t.Add(Boom.Fire(t.Dice, 4800, 700, 0.02, new(0.001, 0.005, 0.1)), at, 0.15f);
        }
    }

    /// <summary>
    /// The notes of a chord share one start and one length. Their last value climbs from -0.35:
    /// three notes get -0.35, about -0.12 and about 0.12.
    /// </summary>
    private static Part Chord(Instrument players, double level, double at, double length, params int[] notes) =>
        new(players, level, 0, [.. notes.Select((note, i) => new Note(at, length, note, 0.85f, -0.35f + (0.7f * i / notes.Length)))]);
}
