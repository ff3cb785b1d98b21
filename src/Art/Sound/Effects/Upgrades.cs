/*
 * Marks growth with recipes that run only when Recipe.Make gives them a Take. Most of the work is
 * done by Phrase: a struck run carries the climb, a glow or horn call holds the chord, and dust
 * falls after the last note. Drops, air and single blows are added around it, timed in seconds
 * from the start of the sound. Runs, chords and drops that arrive together do so only through
 * matching numbers, so shift them as a group.
 */
namespace Voidrim.Art.Sound;

/// <summary>Things grow better. Each kind climbs the same chord in its own material, so a player knows them as one family.</summary>
internal static class Upgrades
{
    /// <summary>
    /// The only one here in the Notice class and the smaller Bridge room, with two notes and no
    /// held chord under them.
    /// </summary>
    public static readonly Recipe Small = new(SoundClass.Notice, 1, Space.Bridge, t =>
    {
        // F5 rings for 0.36 seconds, as notes before the last get 0.6 of the ring; A5 follows at
        // about 0.067 and rings in full.
        Phrase.Play(t, Body.Metal, "F5 A5", 0, 0.065, 0.6, 0.6f);
        t.Add(Air.Sweep(t.Dice, 900, 3200, new(0.06, 0, 0.1), 1.2), level: 0.18f);
    });

    /// <summary>
    /// The run ends with a note at about 0.26, so the dust at 0.35 comes after it.
    /// </summary>
    public static readonly Recipe Level = new(SoundClass.Reward, 2.2, Space.Hall, t =>
    {
        Phrase.Play(t, Body.Glass, "F4 A4 C5 F5", 0, 0.08, 1.3, 0.6f);
        Phrase.Glow(t, "F4 C5", 0.1, 0.5, -14);
        Phrase.Dust(t, 0.35, 0.8, 6, 0.09f);
    })
    {
        // Two decibels under GreatLevel, which is of the same class with a weight of 1.
        Weight = -1,
    };

    /// <summary>The player's own level: the whole chord, with a floor under it.</summary>
    public static readonly Recipe GreatLevel = new(SoundClass.Reward, 3.6, Space.Hall, t =>
    {
        t.Spread(_ => Air.Sweep(t.Dice, 500, 4200, new(0.34, 0.02, 0.3), 1, 1.5), level: 0.28f);
        Phrase.Play(t, Body.Metal, "F4 A4 C5", 0, 0.1, 0.8, 0.5f);
        t.Add(Boom.Drop(130, 43.7, 0.07, new(0.004, 0.08, 0.8)), 0.34, 0.45f);
        // The second half of the climb: the metal run has struck its last note by 0.21, and this
        // one starts together with the drop at 0.34. Horns and strings enter slightly earlier, at
        // 0.32 and 0.3, so the chord is already opening.
        Phrase.Play(t, Body.Glass, "F5 C6 F6", 0.34, 0.055, 1.8, 0.55f);
        Phrase.Call(t, "F3 C4", 0.32, 0.9, -8);
        Phrase.Glow(t, "A4 C5 F5", 0.3, 1, -9);
        Phrase.Dust(t, 0.6, 1.4, 14, 0.1f);
    })
    {
        Weight = 1,
    };

    /// <summary>
    /// The run starts 0.02 after the drop, so the blow leads; its last note comes near 0.3, over
    /// strings held from 0.16.
    /// </summary>
    public static readonly Recipe Ship = new(SoundClass.Reward, 2.6, Space.Hall, t =>
    {
        t.Add(Boom.Drop(140, 58.3, 0.04, new(0.004, 0.05, 0.4)), level: 0.35f);
        Phrase.Play(t, Body.Metal, "D4 A4 D5 F5", 0.02, 0.085, 1.3, 0.7f);
        Phrase.Glow(t, "D4 A4 F5", 0.16, 0.6, -13);
        t.Spread(_ => Air.Sweep(t.Dice, 600, 3200, new(0.2, 0.02, 0.4), 1), level: 0.14f);
    });

    /// <summary>
    /// A short call, 0.04 seconds of breath, then a longer one at 0.2 that the strings and the drop
    /// join on the same instant. The glass enters only at 0.22, behind the horns.
    /// </summary>
    public static readonly Recipe Captain = new(SoundClass.Reward, 2.8, Space.Hall, t =>
    {
        Phrase.Call(t, "D4 G4", 0, 0.16, -6);
        Phrase.Call(t, "F4 A4 C5", 0.2, 0.7, -6);
        Phrase.Glow(t, "F4 C5", 0.2, 0.7, -13);
        Phrase.Play(t, Body.Glass, "A5 C6", 0.22, 0.08, 1.3, 0.35f);
        t.Add(Boom.Drop(120, 87.3, 0.03, new(0.005, 0.03, 0.4)), 0.2, 0.2f);
    });

    public static readonly Recipe Building = new(SoundClass.Reward, 2.7, Space.Hall, t =>
    {
        t.Add(Boom.Drop(130, 43.7, 0.05, new(0.004, 0.06, 0.5)), level: 0.45f);
        t.Add(Struck.Note(Body.Wood, "F3", 0.25, 0.003), level: 0.8f);
        Phrase.Play(t, Body.Metal, "C4 F4 A4 C5", 0.08, 0.09, 1.3, 0.7f);
        Phrase.Glow(t, "F3 C4 A4", 0.1, 0.7, -12);
        // Runs from 2400 to 900, the only air here whose first value is the higher one.
        t.Spread(_ => Air.Sweep(t.Dice, 2400, 900, new(0.02, 0.02, 0.4), 1), level: 0.12f);
    });

    /// <summary>The last stone is set.</summary>
    public static readonly Recipe Built = new(SoundClass.Reward, 2.8, Space.Hall, t =>
    {
        t.Add(Boom.Drop(130, 58.3, 0.05, new(0.004, 0.05, 0.4)), level: 0.4f);
        t.Add(Struck.Note(Body.Wood, "D4", 0.14, 0.003), level: 0.6f);
        Phrase.Play(t, Body.Glass, "C5 F5", 0.12, 0.13, 1.6, 0.6f);
        // Start, step and note count match the glass run, so the strokes fall in pairs, A4 under
        // C5 and C5 under F5, at 0.12 and about 0.25.
        Phrase.Play(t, Body.Metal, "A4 C5", 0.12, 0.13, 1, 0.45f);
        Phrase.Glow(t, "F4 A4 C5", 0.2, 0.7, -13);
        Phrase.Dust(t, 0.45, 0.8, 6, 0.08f);
    });

    /// <summary>Two blows on hot metal, then it shines.</summary>
    public static readonly Recipe Equipment = new(SoundClass.Reward, 2.3, Space.Hall, t =>
    {
        for (var blow = 0; blow < 2; blow++)
        {
            t.Add(Boom.Drop(180, 92, 0.02, new(0.002, 0.01, 0.14)), blow * 0.16, 0.3f);
            // The second blow comes at 0.16, one chime higher, and the pan moves from -0.15 to
            // 0.15.
            t.Add(Struck.Note(Body.Metal, Pitch.Chime(2 + blow), 0.35, 0.002), blow * 0.16, 0.7f, (blow * 0.3) - 0.15);
            t.Add(Boom.Fire(t.Dice, 5200, 900, 0.02, new(0.001, 0.004, 0.09)), blow * 0.16, 0.12f);
        }

        t.Spread(_ => Air.Sweep(t.Dice, 1100, 4200, new(0.1, 0.01, 0.3), 1.3), 0.28, 0.18f);
        // Waits until both blows are over; D6 starts near 0.4, ahead of the dust at 0.45.
        Phrase.Play(t, Body.Glass, "A5 D6", 0.34, 0.06, 1.2, 0.5f);
        Phrase.Glow(t, "D4 A4", 0.3, 0.4, -15);
        Phrase.Dust(t, 0.45, 0.7, 6, 0.09f);
    });
}
