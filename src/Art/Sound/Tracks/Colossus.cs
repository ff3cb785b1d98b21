/*
 * Composes one repeat from blocks of 48 beats, eight bars of six. Two melodies of that length are
 * placed on the blocks: the tune twice in the march, the plea in the quiet middle, then both in
 * turn at the return. The levels in weight drive the bass, the short strings and the percussion,
 * and fall from 1 to 0.15 within one beat where the middle begins.
 */
namespace Voidrim.Art.Sound;

/// <summary>Against a giant: a slow march in six, low voices, iron. Beats are eighth notes.</summary>
internal static class Colossus
{
    /// <summary>
    /// One block: 12 + 6 * 6 = 48 beats, as long as Tune. It must stay a constant, since Plan is a
    /// constant put together from it.
    /// </summary>
    private const string Phrase = "Dm:12 Gm7:6 Am7:6 Bb:6 F:6 Gm7:6 Am7:6 |";

    /// <summary>
    /// The chords under the plea are alike both times, in the third line and after the last phrase;
    /// only the second differs, F/A against C9.
    /// </summary>
    private const string Plan = $"""
        Dm:12 Bb:12 Gm7:12 Am7:12 |
        {Phrase} {Phrase}
        Bb:12 F/A:12 Gm7:12 Am7:12 |
        {Phrase} Bb:12 C9:12 Gm7:12 Am7:12
        """;

    private const string Tune = "A4:3 Bb4:3 | A4:6 | G4:3 F4:3 | E4:6 | F4:3 G4:3 | A4:3 C5:3 | Bb4:3 A4:2 G4:1 | A4:6 |";

    private const string Plea = "D5:6 | F5:4 E5:2 | C5:6 | A4:4 C5:2 | Bb4:6 | D5:4 F5:2 | E5:6 | E5:6 |";

    /// <summary>
    /// Block borders: one block of opening gives 48, two phrases lead to 144, the quiet line to
    /// 192, and two more blocks to 288. March + 48 and Return + 48 below are the borders in
    /// between.
    /// </summary>
    private const int March = 48, Light = 144, Return = 192, End = 288;

    public static readonly Track Track = new(204, End, -8.4, Space.Arena with { Seconds = 2.6 }, Compose);

    private static Score Compose(int repeat)
    {
        var dice = new Rng("colossus", repeat);
        var plan = Harmony.Read(Plan);
        var lines = plan.Lines(5, "D3", "C5");
        var again = repeat == 0 ? 0 : 0.3f;
        // The 6 matches the bars as written: each holds six beats, such as 3 + 2 + 1.
        List<Note> tune = Melody.Read(6, Tune), plea = Melody.Read(6, Plea);
        (double, float)[] weight =
        [
            (0, 0.6f), (March, 0.95f), (Light - 1, 1), (Light, 0.15f), (Return - 12, 0.4f), (Return - 1, 0.8f), (Return, 1),
        ];

        // The horns climb by placement: the first tune sounds an octave lower, from 48 to 96, and
        // the second as written, from 96 to 144. The choir joins with the second. After the return
        // the tune takes 192 to 240 and the plea the rest. Rise starts 6.5 beats ahead and lasts
        // 4, so its note ends 2.5 beats before the march, at 45.5.
        return new(
        [
            new(Band.Drone, -4, -14, plan.Bass("A1")),
            new(Band.PulseBass, -2, -16, plan.Pulse("X..x.xX..xxx", 1, "A1").Dynamics(weight)),
            new(Band.ShortStrings, -6, -7,
                plan.Broken(1, 12, "D3", 0.9f, "0.0102010203", "0.0102013210").ByHand(dice, 0.03).Dynamics(weight)),
            new(Band.Strings, -9, -5, lines.Take(..4).Dynamics((0, 0.5f), (March, 0.7f), (Light, 0.9f), (Return, 1))),
            new(Band.Choir, -6, -3, lines.Take(1..).Between(March + 48, End).Dynamics((March + 48, 0.6f), (Light, 0.7f), (Return, 1))),
            new(Band.Horns, 0, -6, tune.Vary(dice, again).Later(March).Higher(-12).Force(1.1f).At(-0.15f)),
            new(Band.Horns, -1, -6, tune.Vary(dice, again).Later(March + 48).Force(1.2f).At(0.1f)),
            new(Band.Voice, -1, -3, plea.Vary(dice, again).Later(Light).Force(0.85f)),
            new(Band.Harp, -5, -5, plan.Broken(1, 12, "D4", 0.6f, "012321012343").Between(Light, Return).ByHand(dice, 0.04)),
            new(Band.Horns, 0, -6, tune.Vary(dice, again).Later(Return).Force(1.3f).At(-0.15f)),
            new(Band.Horns, -1, -6, plea.Vary(dice, again).Later(Return + 48).Higher(-12).Force(1.25f).At(-0.1f)),
            new(Band.Taiko, -9, -7, Melody.Rhythm("X..x.xX..xxx X..x.xX.xXXX", 1, 0, End, 36).Dynamics(weight).At(-0.1f)),
            new(Band.Taiko, -11, -7, Melody.Rhythm("..o..x..o.x. ..o..x.xo.xx", 1, 0, End, 45).Dynamics(weight).At(0.3f)),
            new(Band.Drum, -9, -7, Melody.Rhythm("X.....x.....", 1, 0, End, 31).Dynamics(weight)),
            new(Band.Anvil, -7, -4, Melody.Rhythm("......x.....", 1, March, End, 50).Dynamics(weight).At(0.3f)),
            new(Band.Rise, -12, -6, [new(March - 6.5, 4, 0), new(Return - 6.5, 4, 0)]),
        ]);
    }
}
