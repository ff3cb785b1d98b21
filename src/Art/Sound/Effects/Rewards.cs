/*
 * Builds reward sounds as recipes that stay silent plans until Recipe.Make runs their lambda on a
 * new Take. Each lambda adds layers with their own start times in seconds: struck notes, drops and
 * air directly, melody, held chords and glitter through Phrase. The layers share t.Dice, so an
 * extra random draw shifts what the later layers get. Climb serves the two rare finds and Glide
 * the two halves of Fusion. Start times are tuned to each other, so a moved arrival needs its
 * partners moved too.
 */
namespace Voidrim.Art.Sound;

/// <summary>Gifts, cards and captains: a lift, a bright arrival, a warm tail.</summary>
internal static class Rewards
{
    /// <summary>Ribbon, lid, light.</summary>
    public static readonly Recipe Gift = new(SoundClass.Reward, 2.8, Space.Hall, t =>
    {
        t.Spread(_ => Air.Sweep(t.Dice, 700, 3600, new(0.14, 0, 0.1), 1), level: 0.2f);
        Phrase.Play(t, Body.Glass, "C5 F5 A5 C6 F6", 0.1, 0.07, 1.4, 0.6f);
        Phrase.Glow(t, "F4 A4 C5", 0.16, 0.5, -13);
        // The fifth note starts at 0.1 + 0.07 * 4 * 1.12, about 0.41, so the glitter waits until
        // the tune has arrived.
        Phrase.Dust(t, 0.45, 1, 9, 0.1f);
        t.Add(Boom.Drop(120, 87.3, 0.03, new(0.01, 0.03, 0.5)), 0.1, 0.16f);
    });

    /// <summary>What a battle left behind: heavier than a gift, and metal.</summary>
    public static readonly Recipe Loot = new(SoundClass.Reward, 2.6, Space.Hall, t =>
    {
        t.Add(Boom.Drop(150, 73.4, 0.03, new(0.004, 0.03, 0.4)), level: 0.4f);
        t.Add(Struck.Note(Body.Metal, "D4", 0.7, 0.003), level: 0.5f);
        t.Add(Boom.Fire(t.Dice, 3600, 600, 0.03, new(0.002, 0.006, 0.12)), level: 0.1f);
        Phrase.Play(t, Body.Metal, "A4 D5 F5 A5", 0.09, 0.075, 1.2, 0.6f);
        Phrase.Glow(t, "D4 A4 F5", 0.1, 0.5, -14);
    });

    /// <summary>A box of cards opens and its light comes out.</summary>
    public static readonly Recipe CardBox = new(SoundClass.Reward, 3, Space.Hall, t =>
    {
        t.Add(Struck.Note(Body.Wood, "D4", 0.12), level: 0.5f);
        t.Add(Boom.Drop(140, 65.4, 0.04, new(0.004, 0.04, 0.35)), level: 0.25f);
        t.Spread(_ => Air.Sweep(t.Dice, 400, 4200, new(0.45, 0.02, 0.3), 1.1, 1.3), at: 0.03, level: 0.3f);
        Phrase.Glow(t, "C4 G4", 0.05, 0.3, -17);
        // The melody holds back until 0.44 while the lid and the air go first; its last note
        // starts near 0.64, just before the dust at 0.7.
        Phrase.Play(t, Body.Glass, "D5 G5 A5 D6", 0.44, 0.06, 1.5, 0.6f);
        Phrase.Glow(t, "F4 A4 D5", 0.46, 0.6, -12);
        Phrase.Dust(t, 0.7, 1.1, 10, 0.1f);
    });

    /// <summary>Light runs over a card: little but shimmer.</summary>
    public static readonly Recipe CardLight = new(SoundClass.Reward, 2.2, Space.Hall, t =>
    {
        t.Spread(_ => Air.Sweep(t.Dice, 1100, 4800, new(0.25, 0.02, 0.5), 1.6), level: 0.16f);
        for (var i = 0; i < 7; i++)
        {
            // Stepping by 3 modulo 7 visits each of seven neighbouring chimes once, in leaps: 6,
            // 9, 12, 8, 11, 7, 10. The last starts at 0.312, before the dust at 0.35, and the sine
            // keeps the pan within 0.4 of the middle.
            t.Add(Struck.Note(Body.Glass, Pitch.Chime(6 + ((i * 3) % 7)), 0.8, 0.006), i * 0.052, 0.4f, Math.Sin(i * 2.1) * 0.4);
        }

        Phrase.Glow(t, "A4 C5", 0, 0.4, -18);
        Phrase.Dust(t, 0.35, 0.9, 9, 0.1f);
    })
    {
        Weight = -3,
    };

    /// <summary>A new ship rolls out of its dock.</summary>
    public static readonly Recipe NewShip = new(SoundClass.Reward, 3.4, Space.Hall, t =>
    {
        t.Add(Boom.Drop(110, 36.7, 0.08, new(0.01, 0.1, 0.8)), level: 0.45f);
        t.Add(Struck.Note(Body.Metal, "D3", 1.2, 0.004), level: 0.5f, pan: -0.2);
        t.Spread(_ => Air.Sweep(t.Dice, 350, 2400, new(0.4, 0.1, 0.7), 0.8), level: 0.24f);
        Phrase.Call(t, "D3 A3", 0.05, 0.9, -9);
        Phrase.Glow(t, "D4 A4 F5", 0.3, 0.9, -11);
        // The four notes start between 0.32 and about 0.68, while both the horns (0.05 to 0.95)
        // and the strings (0.3 to 1.2) are held.
        Phrase.Play(t, Body.Metal, "D4 A4 D5 F5", 0.32, 0.11, 1.6, 0.6f);
        Phrase.Dust(t, 0.9, 1, 7, 0.08f);
    });

    /// <summary>Rare finds: a quick ladder of glass; the better find climbs higher.</summary>
    public static readonly Recipe Rare = new(SoundClass.Reward, 1.8, Space.Hall, t => Climb(t, "A4 D5 F5"))
    {
        Weight = -2,
    };

    /// <summary>
    /// Takes the three notes of Rare and goes on to A5 and D6. The fifth starts near 0.28, so the
    /// dust at 0.4 follows the whole climb.
    /// </summary>
    public static readonly Recipe VeryRare = new(SoundClass.Reward, 2.6, Space.Hall, t =>
    {
        Climb(t, "A4 D5 F5 A5 D6");
        Phrase.Dust(t, 0.4, 1.2, 12, 0.11f);
    });

    /// <summary>A captain steps forward: two horn calls and a calm drum.</summary>
    public static readonly Recipe Captain = new(SoundClass.Reward, 3.2, Space.Hall, t =>
    {
        t.Add(Boom.Drop(120, 58.3, 0.04, new(0.005, 0.05, 0.5)), level: 0.3f);
        Phrase.Call(t, "Bb3 D4", 0, 0.2, -6);
        // The first call ends at 0.2 and this one at 0.44, which leaves 0.04 seconds of breath
        // before each new call.
        Phrase.Call(t, "C4 G4", 0.24, 0.2, -5);
        Phrase.Call(t, "F3 C4 F4 A4", 0.48, 0.9, -5);
        t.Add(Boom.Drop(120, 65.4, 0.04, new(0.005, 0.05, 0.7)), 0.48, 0.35f);
        Phrase.Glow(t, "A4 C5 F5", 0.48, 0.9, -11);
        Phrase.Play(t, Body.Glass, "C6 F6", 0.54, 0.1, 1.3, 0.25f);
    });

    /// <summary>Two things draw together, touch, and are one.</summary>
    public static readonly Recipe Fusion = new(SoundClass.Reward, 3, Space.Hall, t =>
    {
        // Pitches count in semitones, so one voice rises 19 steps from D3 and the other falls 15
        // from C6, and both end on the same A4.
        var goal = Pitch.Read("A4");
        t.Add(Glide(goal - 19, goal), level: 0.3f, pan: -0.6);
        t.Add(Glide(goal + 15, goal), level: 0.22f, pan: 0.6);
        t.Spread(_ => Air.Sweep(t.Dice, 400, 4000, new(0.6, 0, 0.08), 1.3, 2), level: 0.36f);
        // Lands at 0.66, exactly when both glides end; change it together with the length inside
        // Glide.
        t.Add(Boom.Drop(160, 55, 0.05, new(0.003, 0.05, 0.6)), 0.66, 0.45f);
        Phrase.Glow(t, "D4 A4 C5 F5", 0.64, 0.7, -9);
        Phrase.Play(t, Body.Glass, "A5 D6", 0.66, 0.07, 1.5, 0.5f);
        Phrase.Dust(t, 0.8, 1, 9, 0.1f);
    });

    /// <summary>
    /// Strikes one ladder in two materials over a fixed chord of D and A, so the notes passed in
    /// have to agree with those two.
    /// </summary>
    private static void Climb(Take t, string notes)
    {
        Phrase.Play(t, Body.Glass, notes, 0, 0.062, 1.3, 0.6f);
        // Uses the same step as the glass, so every pair stays 0.004 seconds apart; half the level
        // and a shorter ring leave the tail to the glass.
        Phrase.Play(t, Body.Metal, notes, 0.004, 0.062, 0.6, 0.3f);
        Phrase.Glow(t, "D4 A4", 0.06, 0.4, -15);
    }

    /// <summary>A tone that starts slowly and arrives fast.</summary>
    private static Buffer<float> Glide(double from, double to)
    {
        const double Seconds = 0.66;
        // Made backwards, from the goal to the start, because reversing it puts the slow part
        // first and the goal at the very end.
        using var back = Warm.Tone(to, from, 0.16, new(0.03, 0.3, 0.7), 0.5f);
        var layer = new Buffer<float>(Rate.Frames(Seconds));
        var sound = layer.Span;
        // Takes only the first 0.66 seconds; the slice throws if the tone is shorter than that.
        back.Span[..sound.Length].CopyTo(sound);
        sound.Reverse();
        var rise = Rate.Frames(0.15);
        // After the reversal the sound begins at the cut, where the tone may still be loud, so the
        // first 0.15 seconds are eased in.
        for (var i = 0; i < rise; i++)
        {
            sound[i] *= (float)Shape.Ease((double)i / rise);
        }

        // Handed over undisposed, while the backward tone is released here.
        return layer;
    }
}
