/*
 * Composes 160 beats from one tune, one contrasting song and a set of repeated patterns. Compose
 * reads the texts on each pass, then moves the melodies to their sections with Later. The rhythm
 * parts share one loudness curve, drive, so they swell and drop together; the strings follow their
 * own and are fullest where drive falls.
 */
namespace Voidrim.Art.Sound;

/// <summary>Against raiders: quick, bright, more adventure than danger.</summary>
internal static class Skirmish
{
    /// <summary>
    /// Eight chords of 4 beats, as long as Tune. The plan places this row at beats 32, 64 and 128,
    /// just where the tune enters, so the melody meets the same harmony each time.
    /// </summary>
    private const string Round = "Dm7:4 C9:4 Bb^7:4 F/A:4 Gm7:4 F/A:4 Bb:4 C4:4 |";

    private const string Plan = $"""
        Dm7:8 Bb^7:8 Gm7:8 C4:8 |
        {Round} {Round}
        Bb^9:8 C9:8 Am7:8 Dm7:4 C9:4 |
        {Round}
        """;

    private const string Tune = """
        D5:1.5 C5:0.5 A4:2 | G4:1 A4:1 C5:2 | D5:1.5 F5:0.5 D5:1 C5:1 | A4:3 -:1 |
        Bb4:1.5 A4:0.5 G4:1 Bb4:1 | C5:2 A4:2 | D5:1 C5:1 Bb4:1 D5:1 | C5:3 -:1 |
        """;

    /// <summary>
    /// Eight bars of 4 beats, to fit the one row between the rounds, from Open (96) to Last (128).
    /// </summary>
    private const string Song = "D5:4 | F5:3 D5:1 | E5:4 | G5:3 E5:1 | C5:4 | E5:3 C5:1 | F5:4 | E5:4 |";

    private const int Chase = 32, Open = 96, Last = 128, End = 160;

    public static readonly Track Track = new(112, End, -8.1, Space.Arena, Compose);

    private static Score Compose(int repeat)
    {
        var dice = new Rng("skirmish", repeat);
        var plan = Harmony.Read(Plan);
        var lines = plan.Lines(5, "F3", "D5");
        // The first pass gives Vary 0. The voice entering at beat 64 adds 0.15, so its amount is
        // above zero even then.
        var again = repeat == 0 ? 0 : 0.35f;
        // Points one beat apart keep a change at the border of a section: 1 at beat 95, but 0.35
        // at 96.
        List<Note> tune = Melody.Read(4, Tune), song = Melody.Read(4, Song);
        (double, float)[] drive = [(0, 0.45f), (Chase - 1, 0.7f), (Chase, 0.9f), (Open - 1, 1), (Open, 0.35f), (Last - 1, 0.9f), (Last, 1)];

        return new(
        [
            new(Band.PulseBass, -2, -18, plan.Pulse("X..xx.x.X..x.xx.", 0.25, "A1").Dynamics(drive)),
            new(Band.Mallets, -4, -7,
                plan.Broken(0.25, 4, "D4", 0.6f, "0.2.31.20.2.3.1.", "0.2.31.2.3.2.1.2").ByHand(dice, 0.01).Dynamics(drive).At(0.2f)),
            new(Band.ShortStrings, -6, -8,
                plan.Broken(0.5, 4, "D3", 0.85f, "01021021", "01021032").ByHand(dice, 0.01).Dynamics(drive).At(-0.25f)),
            new(Band.Strings, -10, -5, lines.Take(..4).Dynamics((0, 0.4f), (Chase, 0.6f), (Open, 1), (End, 0.7f))),
            new(Band.Choir, -12, -4, lines.Take(2..).Between(Open, End)),
            new(Band.Horns, 1, -7, tune.Vary(dice, again).Later(Chase).Higher(-12).Force(1.15f).At(-0.15f)),
            new(Band.Voice, -1, -6, tune.Vary(dice, again + 0.15f).Later(Chase + 32).Force(1.1f).At(0.15f)),
            new(Band.Horns, 2, -5, song.Vary(dice, again).Later(Open).Higher(-12).Dynamics((Open, 0.9f), (Last, 1.2f))),
            new(Band.Harp, -8, -6, plan.Broken(0.25, 4, "F4", 0.5f, "0123432101234321").Between(Open, Last).ByHand(dice, 0.01)),
            new(Band.Horns, 2, -6, tune.Vary(dice, again).Later(Last).Higher(-12).Force(1.2f).At(-0.2f)),
            new(Band.Voice, -2, -6, tune.Vary(dice, again).Later(Last).Force(1.1f).At(0.2f)),
            new(Band.Taiko, -10, -8, Melody.Rhythm("X...x..x..X.x...X...x..x..X.x.xx", 0.25, 0, End, 42).Dynamics(drive).At(-0.2f)),
            new(Band.Rim, -10, -8, Melody.Rhythm("....X..o....X.o.", 0.25, Chase, End).Dynamics(drive).At(0.15f)),
            new(Band.Shaker, -12, -12, Melody.Rhythm("oxxo", 0.25, 0, End).Dynamics(drive).At(0.35f)),
            new(Band.Drum, -10, -8, Melody.Rhythm("X.......x.......", 0.5, 0, End, 38).Dynamics(drive)),
            new(Band.Rise, -13, -6, [new(Chase - 3.6, 4, 0), new(Last - 3.6, 4, 0)]),
        ]);
    }
}
