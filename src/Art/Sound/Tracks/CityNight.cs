/*
 * Composes one repeat in three sections of 32 beats: piano tune, long voice notes, and the piano
 * again with a changed melody. The melodies are written to fill one section each, while bass,
 * string lines and broken chords come from the plan. Stars adds scattered bell notes that look up
 * the chord of their moment in the same plan, so they follow any change of harmony.
 */
namespace Voidrim.Art.Sound;

/// <summary>The city at night: one window is lit, somebody plays the piano, ships pass far above.</summary>
internal static class CityNight
{
    private const string Plan = """
        Gm9:4 C9:4 F^9:4 Bb^9:4 Gm7:4 Am7:4 Dm9:8 |
        Bb^9:8 F/A:8 Gm9:8 C4:4 C9:4 |
        Gm9:4 C9:4 F^9:4 Dm7:4 Bb^9:4 Am7:4 Gm9:4 C4:4
        """;

    /// <summary>
    /// Rests count as time: the one at the head of a bar delays the entry by a beat, and the empty
    /// last bar completes the 32 beats up to Ships.
    /// </summary>
    private const string Tune = """
        -:1 D5:1 F5:1 A5:1 | G5:3 E5:1 | -:1 C5:1 E5:1 G5:1 | F5:4 |
        -:1 Bb4:1 D5:1 F5:1 | E5:3 C5:1 | D5:2 E5:1 A4:1 | -:4 |
        """;

    private const string Return = """
        -:1 D5:1 F5:1 A5:1 | C6:2 G5:2 | -:1 A5:1 G5:1 E5:1 | F5:4 |
        -:1 D5:1 F5:1 A5:1 | G5:2 E5:2 | -:1 D5:1 A4:1 Bb4:1 | G4:4 |
        """;

    /// <summary>
    /// Each line of the plan lasts 32 beats, so the sections start at 32 and 64 and the piece ends
    /// at 96.
    /// </summary>
    private const int Ships = 32, Home = 64, End = 96;

    public static readonly Track Track = new(62, End, -5.1, Space.Dome, Compose);

    private static Score Compose(int repeat)
    {
        var dice = new Rng("night", repeat);
        var plan = Harmony.Read(Plan);
        var lines = plan.Lines(5, "E3", "D5");
        var again = repeat == 0 ? 0 : 0.35f;
        List<Note> tune = Melody.Read(4, Tune), back = Melody.Read(4, Return);
        // Bars of eight beats here, not four: four of them fill the same 32 beats as eight bars of
        // the piano.
        List<Note> ships = Melody.Read(8, "D5:6 C5:2 | A4:6 C5:2 | Bb4:6 A4:2 | G4:8 |");

        // The wind notes overlap so that no gap opens between them: 0 to 36, 30 to 70, 64 to 100.
        return new(
        [
            new(Band.Drone, -7, -14, plan.Bass("A1").Force(0.8f)),
            new(Band.Strings, -12, -4, lines.Take(..4).Dynamics((0, 0.5f), (Ships, 0.8f), (Home, 0.6f))),
            new(Band.GlassAir, -11, -3, lines.Take(3..).Higher(12).Between(Ships - 8, End).Force(0.6f)),
            new(Band.Piano, -1, -5, tune.Vary(dice, again).ByHand(dice, 0.035).Force(0.8f)),
            new(Band.Piano, -4, -7, plan.Broken(1, 8, "E3", 0.5f, "0.2...1.", "0.3..2..").ByHand(dice, 0.04)),
            new(Band.Voice, -3, -2, ships.Vary(dice, again).Later(Ships).Force(0.75f).At(0.2f)),
            new(Band.Piano, -2, -5, back.Vary(dice, again).Later(Home).ByHand(dice, 0.035).Force(0.85f)),
            new(Band.Bells, -10, -1, Stars(dice, plan).Echo(2)),
            new(Band.Wind, -22, -6, [new(0, 36, 91), new(30, 40, 93), new(64, 36, 89)]),
        ]);
    }

    /// <summary>Single high notes that nobody counts.</summary>
    private static IEnumerable<Note> Stars(Rng dice, Harmony plan)
    {
        // The steps are whole beats added to 2.5, so the stars fall halfway between two beats. The
        // limit lets a note of one beat finish before End. Being an iterator, this rolls the dice
        // only while the notes are read.
        for (var beat = 2.5; beat < End - 2; beat += 5 + dice.Below(4))
        {
            var chord = plan.At(beat);
            // Twelve neighbouring pitches hold each tone of the scale once, so a chord tone is
            // found wherever the roll starts; with fewer, First could come up empty and throw. The
            // lowest match wins.
            var pitch = Enumerable.Range(79 + dice.Below(8), 12).First(chord.Has);
            yield return new(beat, 1, pitch, dice.Range(0.3f, 0.6f), dice.Range(-0.6f, 0.6f));
        }
    }
}
