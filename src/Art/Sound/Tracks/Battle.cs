/*
 * Writes the score of one repeat as a list of parts that share one chord plan and one set of
 * section beats. Compose reads the plan, draws lines and patterns from it, and moves the melodies
 * to the beats where their sections start. One list of levels, drive, shapes the bass, the drums
 * and the running short strings together, while strings and choir follow levels of their own.
 * Nothing is kept between two calls, so what differs from repeat to repeat comes from the number
 * alone.
 */
namespace Voidrim.Art.Sound;

/// <summary>The fleet in battle: strings that cannot stand still, skins, and the theme at half speed above it all.</summary>
internal static class Battle
{
    /// <summary>
    /// C4 is a chord in this text, because Harmony reads it; in a text for Melody the same letters
    /// are a note.
    /// </summary>
    private const string Plan = """
        Dm:8 Bb^7:8 Gm7:8 Am7:8 |
        Dm9:8 Bb^7:8 C9:8 F/A:8 Dm7:8 Gm7:8 C4:8 F9:8 |
        Bb^7:8 Gm7:8 Dm7/F:8 C4:4 Am7:4 |
        Bb^7:8 F/A:8 Gm7:8 Am7:8 Bb^9:8 C9:8 Gm9:8 Dm:8
        """;

    /// <summary>
    /// Running sums of the plan's lines: 32, then 32 + 64 = 96, 96 + 32 = 128, 128 + 64 = 192. Make
    /// a chord longer and the later marks must move with it. They are also multiples of 32, the
    /// length of the four rounds in Skins (4 * 32 steps of 0.25), so that each section opens right
    /// after a fill.
    /// </summary>
    private const int Call = 32, Breath = 96, Storm = 128, End = 192;

    public static readonly Track Track = new(122, End, -8.0, Space.Arena, Compose);

    private static Score Compose(int repeat)
    {
        var dice = new Rng("battle", repeat);
        var plan = Harmony.Read(Plan);
        var lines = plan.Lines(5, "F3", "D5");
        // Vary gets 0 the first time through and 0.35 from then on: the theme is heard plain
        // before it is changed.
        var again = repeat == 0 ? 0 : 0.35f;
        (double, float)[] drive =
        [
            (0, 0.45f), (Call - 1, 0.7f), (Call, 0.85f), (Breath - 1, 1), (Breath, 0.16f), (Breath + 16, 0.3f), (Storm - 1, 0.9f),
            (Storm, 1), (End, 0.9f),
        ];
        List<Note> call = Theme.Read(Theme.Call + Theme.CallAgain), answer = Theme.Read(Theme.Answer + Theme.Close);
        // Stretched first and moved afterwards, so that the answer begins at Storm itself. It is
        // made into a list because horns and voice both play it: one roll of the dice serves both,
        // and they stay together.
        List<Note> storm = [.. answer.Vary(dice, again).Stretch(2).Later(Storm)];

        // The piano's eight bars of four beats fill the 32 beats from Breath to Storm, where drive
        // has dropped from 1 to 0.16 within one beat. A Rise note starts 3.9 beats ahead of its
        // section and lasts 4, so it just crosses the border: for Call it runs from 28.1 to 32.1.
        return new(
        [
            new(Band.PulseBass, -3, -18, plan.Pulse("X.xxX.xxX.xxX.xo", 0.25, "A1").Dynamics(drive)),
            new(Band.ShortStrings, -7, -8,
                plan.Broken(0.25, 4, "D3", 0.85f, "0010020010020032", "0010020010030021").ByHand(dice, 0.008).Dynamics(drive)),
            new(Band.ShortStrings, -7, -6,
                plan.Broken(0.5, 4, "D4", 0.8f, "0.21.2.1", "02.1.212").Between(Storm, End).ByHand(dice, 0.01).At(0.35f)),
            new(Band.Strings, -9, -5, lines.Take(..4).Dynamics((0, 0.4f), (Call, 0.6f), (Breath, 0.9f), (Storm, 1))),
            new(Band.Choir, -9, -4, lines.Take(2..).Between(Breath, End).Dynamics((Breath, 0.5f), (Storm, 1))),
            new(Band.Horns, 1, -6,
                call.Vary(dice, again).Stretch(2).Later(Call).Higher(-12).Dynamics((Call, 0.7f), (Breath, 0.95f)).At(-0.1f)),
            new(Band.Horns, 1, -6, storm.Higher(-12).Force(1.3f).At(-0.1f)),
            new(Band.Voice, -5, -4, storm.Force(0.9f).At(0.2f)),
            new(Band.Piano, -5, -5,
                Melody.Read(4, "A5:2 F5:2 | D5:4 | Bb5:2 A5:2 | F5:4 | A5:2 F5:2 | E5:4 | F5:2 G5:2 | E5:4 |").Vary(dice, again)
                    .Later(Breath).ByHand(dice).Echo(1.5, 1)),
            new(Band.Taiko, -10, -8,
                Skins(38, "X..x..X...x.x...X..x..X..x.xX.x.", "X..x..X...x.x...X.x.X.x.xxxxXXXX").Dynamics(drive).At(-0.15f)),
            new(Band.Taiko, -11, -7,
                Skins(47, "....x.......x..o....x.....o.x...", "....x.......x..o....x..o..x.x.xx").Dynamics(drive).At(0.3f)),
            new(Band.Drum, -10, -8, Melody.Rhythm("X...............x...............", 0.5, 0, End, 33).Dynamics(drive)),
            new(Band.Shaker, -11, -12, Melody.Rhythm("o.xo o.xo o.xo oxxx", 0.25, Call, End).Dynamics(drive).At(-0.35f)),
            new(Band.Anvil, -9, -4, Melody.Rhythm("............x...", 1, Call, End, 57).Dynamics(drive).At(0.25f)),
            new(Band.Rise, -12, -6, [new(Call - 3.9, 4, 0), new(Breath - 3.9, 4, 0, 0.6f), new(Storm - 3.9, 4, 0, 1)]),
        ]);
    }

    /// <summary>Drums keep a pattern for three rounds of two bars; the fourth round is a fill that leads on.</summary>
    private static IEnumerable<Note> Skins(int pitch, string pattern, string fill) =>
        Melody.Rhythm(pattern + pattern + pattern + fill, 0.25, 0, End, pitch);
}
