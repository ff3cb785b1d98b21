/*
 * Makes the sounds of the yard from struck wood and metal, drops and air, each layer placed in
 * seconds on the Take that Recipe.Make passes in. Repair and Repaired both open with Ratchet and
 * differ in what follows: a gliding tone, or a drop with a rising phrase.
 */
namespace Voidrim.Art.Sound;

/// <summary>The yards and docks: tools, clamps and engines.</summary>
internal static class Work
{
    /// <summary>A clamp closes and the yard answers.</summary>
    public static readonly Recipe Ship = new(SoundClass.Notice, 1.1, Space.Bridge, t =>
    {
        t.Add(Boom.Drop(150, 73.4, 0.025, new(0.003, 0.02, 0.22)), level: 0.35f);
        t.Add(Struck.Note(Body.Metal, "D4", 0.5, 0.002), level: 0.9f, pan: -0.1);
        t.Add(Air.Sweep(t.Dice, 3200, 900, new(0.01, 0.03, 0.2), 1), at: 0.03, level: 0.3f, pan: 0.25);
        t.Add(Struck.Note(Body.Metal, "A4", 0.6, 0.002), at: 0.14, level: 0.8f, pan: 0.12);
    });

    /// <summary>Small tools at work on a hull.</summary>
    public static readonly Recipe Repair = new(SoundClass.Notice, 1.5, Space.Bridge, t =>
    {
        Ratchet(t, 0, 5);
        t.Spread(_ => Air.Sweep(t.Dice, 1300, 2100, new(0.12, 0.2, 0.3), 2.2), at: 0.34, level: 0.16f);
        // Enters with the air at 0.34, after the fifth tooth at 0.2, and glides up to D4; the
        // metal D5 at 0.78 answers an octave higher.
        t.Add(Warm.Tone(Pitch.Read("A3"), Pitch.Read("D4"), 0.2, new(0.1, 0.25, 0.3), 0.7f), at: 0.34, level: 0.22f);
        t.Add(Struck.Note(Body.Metal, "D5", 0.4, 0.003), at: 0.78, level: 0.4f);
    });

    /// <summary>The last turn of the tool, and the ship is whole.</summary>
    public static readonly Recipe Repaired = new(SoundClass.Reward, 1.9, Space.Bridge, t =>
    {
        Ratchet(t, 0, 3);
        // The third tooth falls at 0.1, so drop, phrase and glow at 0.16 arrive about where a
        // fourth would have been.
        t.Add(Boom.Drop(140, 87.3, 0.03, new(0.004, 0.03, 0.35)), at: 0.16, level: 0.45f);
        Phrase.Play(t, Body.Metal, "F4 C5 A5", at: 0.16, step: 0.085, ring: 1, level: 0.6f);
        Phrase.Glow(t, "F4 C5", 0.16, 0.4, -15);
    })
    {
        Weight = -2,
    };

    /// <summary>
    /// Adds one click every 0.05 seconds, as long as each click rings, so they hardly overlap. No
    /// teeth adds nothing.
    /// </summary>
    private static void Ratchet(Take t, double at, int teeth)
    {
        for (var i = 0; i < teeth; i++)
        {
            // The wood swings between two chimes and grows by 0.06 a tooth, from 0.4 to 0.64 over
            // five, while the metal tick stays even on the other side.
            t.Add(Struck.Note(Body.Wood, Pitch.Chime(3 + (i % 2)), 0.05, 0.0015), at + (i * 0.05), 0.4f + (0.06f * i), -0.15);
            t.Add(Struck.Note(Body.Metal, Pitch.Chime(8), 0.05, 0.0015), at + (i * 0.05), 0.12f, 0.15);
        }
    }
}
