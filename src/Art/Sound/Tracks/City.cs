/*
 * Composes one repeat from a chord plan in five sections and two melodies of 32 beats each. The
 * tune comes first, the song follows, a pause thins everything out, and the tune returns over
 * nearly the same chords. Accompaniment is derived from the plan and melodies are only shifted
 * into place, so plan, melodies and section beats have to agree. The levels in work carry bass,
 * patterns and percussion through these sections.
 */
namespace Voidrim.Art.Sound;

/// <summary>The city by day: many small hands at work, nobody in a hurry.</summary>
internal static class City
{
    /// <summary>
    /// The last line repeats the second but for its final chord, C9 instead of C4, because the same
    /// tune is played over both. Change one and the other should follow.
    /// </summary>
    private const string Plan = """
        F9:8 Dm9:8 Bb^9:8 C4:4 C9:4 |
        F9:4 C/E:4 Dm7:4 Am7:4 Bb^7:4 F/A:4 Gm7:4 C4:4 |
        Bb^7:4 C9:4 Am7:4 Dm7:4 Gm7:4 Am7:4 Bb^9:4 C4:4 |
        Bb^9:8 Gm9:8 |
        F9:4 C/E:4 Dm7:4 Am7:4 Bb^7:4 F/A:4 Gm7:4 C9:4
        """;

    /// <summary>
    /// Eight bars of four beats make 32, which fits exactly from First to Second and again from
    /// Last to End.
    /// </summary>
    private const string Tune = """
        C5:1.5 A4:0.5 G4:1 A4:1 | G4:3 -:1 | F4:1.5 A4:0.5 C5:1 D5:1 | C5:3 -:1 |
        D5:1.5 C5:0.5 A4:1 F4:1 | A4:2 C5:2 | Bb4:1.5 A4:0.5 G4:1 F4:1 | G4:4 |
        """;

    private const string Song = """
        D5:2 F5:2 | E5:1.5 D5:0.5 C5:2 | C5:1 E5:1 G5:2 | F5:3 E5:1 |
        D5:2 Bb4:2 | C5:3 A4:1 | F5:1.5 E5:0.5 D5:1 C5:1 | G4:4 |
        """;

    /// <summary>
    /// Sums of the plan's lines, which last 32, 32, 32, 16 and 32 beats. The pause is half as long
    /// as the others.
    /// </summary>
    private const int First = 32, Second = 64, Pause = 96, Last = 112, End = 144;

    /// <summary>
    /// The with expression makes a changed copy; Space.Dome itself, which CityNight uses as it is,
    /// keeps its own Seconds.
    /// </summary>
    public static readonly Track Track = new(92, End, -6.5, Space.Dome with { Seconds = 2.8 }, Compose);

    private static Score Compose(int repeat)
    {
        var dice = new Rng("city", repeat);
        var plan = Harmony.Read(Plan);
        var lines = plan.Lines(5, "F3", "D5");
        var again = repeat == 0 ? 0 : 0.35f;
        // Three parts play the tune and each calls Vary for itself, so on later repeats they may
        // differ from one another.
        List<Note> tune = Melody.Read(4, Tune), song = Melody.Read(4, Song);
        (double, float)[] work =
        [
            (0, 0.6f), (First, 0.9f), (Second, 1), (Pause - 1, 1), (Pause, 0.35f), (Last - 1, 0.6f), (Last, 1), (End, 0.7f),
        ];

        // The bells' four bars last 16 beats and fill the pause. The choir stays until Last + 8 =
        // 120, which ties the pause to the returning tune. There the voice gets 0.2 more variation
        // than the mallets, so its return is varied even in the first repeat, when again is 0.
        return new(
        [
            new(Band.Bass, -4, -20, plan.Pulse("X..x....x..x..x.", 0.5, "A1", 0.7f).Dynamics(work)),
            new(Band.Strings, -10, -4, lines.Take(..4).Dynamics((0, 0.45f), (Second, 0.9f), (Pause, 0.8f), (End, 0.5f))),
            new(Band.Choir, -12, -3, lines.Take(2..).Between(Second, Last + 8).Force(0.9f)),
            new(Band.Mallets, -3, -7,
                plan.Broken(0.5, 8, "F4", 0.6f, "0.2.31.2.3.2.1.2", "0.2.4.2.13.2.1.3").ByHand(dice, 0.015).Dynamics(work)),
            new(Band.Harp, -6, -7,
                plan.Broken(0.25, 4, "C4", 0.45f, "0.1.2.3.....4.3.", "........0.2.3.4.").ByHand(dice, 0.012).Dynamics(work)),
            new(Band.Piano, -3, -7, tune.Vary(dice, again).Higher(12).Later(First).ByHand(dice).Force(0.95f)),
            new(Band.Voice, -2, -4, song.Vary(dice, again).Later(Second).Force(0.85f)),
            new(Band.Bells, -5, -3,
                Melody.Read(4, "-:2 C6:1 A5:1 | -:4 | -:2 D6:1 C6:1 | -:4 |").Later(Pause).ByHand(dice).Force(0.7f).Echo(1.5)),
            new(Band.Voice, -1, -4, tune.Vary(dice, again + 0.2f).Later(Last).Force(0.8f).At(-0.2f)),
            new(Band.Mallets, -4, -6, tune.Vary(dice, again).Higher(12).Later(Last).ByHand(dice).Force(0.7f).At(0.25f)),
            new(Band.Drum, -15, -10, Melody.Rhythm("X.......x..o....", 0.5, 0, End, 41).Dynamics(work)),
            new(Band.Shaker, -10, -10, Melody.Rhythm("o.xo o.xo o.xo oxxo", 0.25, 0, End).ByHand(dice, 0.01).Dynamics(work).At(0.3f)),
            new(Band.Rim, -12, -8, Melody.Rhythm("....x.......x..o....x.....o.x...", 0.25, First, End).Dynamics(work).At(-0.3f)),
        ]);
    }
}
