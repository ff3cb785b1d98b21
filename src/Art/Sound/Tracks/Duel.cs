/*
 * Composes one repeat as a dialogue: horns on one side state a figure, the voice on the other
 * answers 16 beats later, then both play a longer melody together. This happens in Fight and,
 * shortened, in Last, with a still section between them that quotes the theme. The figures are
 * fixed texts shifted to their beats, while bass, strings and broken chords are drawn from the
 * plan. The levels in drive hold the patterns and the drums to the same sections.
 */
namespace Voidrim.Art.Sound;

/// <summary>Player against player: two voices, left and right, throw the same short figure at each other.</summary>
internal static class Duel
{
    /// <summary>
    /// Sixteen beats, the length of Left and of Right, so each figure gets one whole round of the
    /// same chords.
    /// </summary>
    private const string Round = "Am:4 Gm7:4 Bb^7:4 Am:4";

    private const string Plan = $"""
        Am:8 Bb^7:8 Gm7:8 Am:8 |
        {Round} {Round} Dm9:4 C9:4 Bb^7:4 Am7:4 Gm7:4 Am7:4 Bb^7:4 Am:4 |
        Dm9:8 Bb^7:8 Gm9:8 Am7:8 |
        {Round} {Round} Dm9:4 C9:4 Bb^7:4 Am:4
        """;

    /// <summary>
    /// Eleven beats of sound and five of rest make 16; the figure falls silent before the other
    /// side comes in.
    /// </summary>
    private const string Left = "A4:1.5 Bb4:1.5 A4:1 | G4:1.5 E4:1.5 G4:1 | A4:3 -:1 | -:4 |";

    private const string Right = "E5:1.5 F5:1.5 E5:1 | D5:1.5 C5:1.5 Bb4:1 | A4:3 -:1 | -:4 |";

    /// <summary>
    /// Twice as long as a single figure, 32 beats. Its first three bars meet Dm9, C9 and Bb^7 in
    /// both fights, so the two places in the plan belong together.
    /// </summary>
    private const string Both = """
        F5:1.5 E5:1.5 D5:1 | E5:1.5 D5:1.5 C5:1 | D5:1.5 C5:1.5 A4:1 | C5:3 -:1 |
        Bb4:1.5 D5:1.5 F5:1 | E5:1.5 C5:1.5 A4:1 | F5:1.5 E5:1.5 D5:1 | E5:3 -:1 |
        """;

    /// <summary>
    /// Sums of the plan's lines: 32, 16 + 16 + 32 = 64, 32, and 16 + 16 + 16 = 48. The last fight
    /// is thus 16 beats shorter than the first.
    /// </summary>
    private const int Fight = 32, Stare = 96, Last = 128, End = 176;

    public static readonly Track Track = new(132, End, -7.2, Space.Arena, Compose);

    private static Score Compose(int repeat)
    {
        // The repeat is part of the seed, so each repeat has rolls of its own that do not depend
        // on the ones played before.
        var dice = new Rng("duel", repeat);
        var plan = Harmony.Read(Plan);
        var lines = plan.Lines(4, "E3", "C5");
        var again = repeat == 0 ? 0 : 0.3f;
        // Read once and used in both fights; Vary is called anew for each entry, so a figure need
        // not return in the same shape.
        List<Note> left = Melody.Read(4, Left), right = Melody.Read(4, Right), both = Melody.Read(4, Both);
        (double, float)[] drive =
        [
            (0, 0.5f), (Fight - 1, 0.75f), (Fight, 0.95f), (Stare - 1, 1), (Stare, 0.18f), (Stare + 16, 0.3f), (Last - 1, 0.8f),
            (Last, 1),
        ];

        // In the first fight the entries are at 32, 48 and 64. In the last they are at 128, 144
        // and 160, which leaves 16 beats for Both: Between cuts it while it still counts from 0,
        // and only then does Later move it. Uncut it would run to 192, past End at 176. Rise lasts
        // 4 beats from 4.2 ahead and so ends just before the fight, at 31.8.
        return new(
        [
            new(Band.PulseBass, -2, -18, plan.Pulse("X..x..x.X..x..xo", 0.5, "A1").Dynamics(drive)),
            new(Band.ShortStrings, -5, -8,
                plan.Broken(0.25, 4, "E3", 0.85f, "0..1..2.0..1..3.", "0..1..2.0.21.12.").ByHand(dice, 0.008).Dynamics(drive).At(-0.4f)),
            new(Band.ShortStrings, -5, -8,
                plan.Broken(0.25, 4, "A3", 0.8f, "..0..1..2..1..0.", "..0..1..2.1.0.1.").ByHand(dice, 0.008).Dynamics(drive).At(0.4f)),
            new(Band.Strings, -11, -5, lines.Take(..).Dynamics((0, 0.35f), (Fight, 0.6f), (Stare, 0.9f), (End, 0.8f))),
            new(Band.Horns, -1, -7, left.Vary(dice, again).Later(Fight).Force(1.15f).At(-0.45f)),
            new(Band.Voice, -2, -6, right.Vary(dice, again).Later(Fight + 16).At(0.45f)),
            new(Band.Horns, -1, -7, both.Vary(dice, again).Later(Fight + 32).Higher(-12).Force(1.3f).At(-0.3f)),
            new(Band.Voice, -2, -6, both.Vary(dice, again).Later(Fight + 32).Force(1.1f).At(0.3f)),
            new(Band.Piano, -3, -4, Theme.Read(Theme.Call).Vary(dice, again).Stretch(2).Later(Stare).ByHand(dice).Echo(1.5, 1)),
            new(Band.Horns, -1, -7, left.Vary(dice, again).Later(Last).Force(1.2f).At(-0.45f)),
            new(Band.Voice, -2, -6, right.Vary(dice, again).Later(Last + 16).Force(1.15f).At(0.45f)),
            new(Band.Horns, -1, -7, both.Between(0, 16).Later(Last + 32).Higher(-12).Force(1.25f).At(-0.3f)),
            new(Band.Taiko, -10, -8, Melody.Rhythm("X.....x..x..X...X.....x..x..X.xx", 0.25, 0, End, 40).Dynamics(drive).At(-0.25f)),
            new(Band.Taiko, -10, -8, Melody.Rhythm("...x..o.....x..x...x..o....xx.xx", 0.25, 0, End, 45).Dynamics(drive).At(0.25f)),
            new(Band.Rim, -8, -8, Melody.Rhythm("....x.......x.......x..o....x...", 0.25, Fight, End).Dynamics(drive)),
            new(Band.Shaker, -12, -12, Melody.Rhythm("xoxo", 0.25, Fight, End).Dynamics(drive).At(0.3f)),
            new(Band.Drum, -11, -8, Melody.Rhythm("X.......", 1, 0, End, 33).Dynamics(drive)),
            new(Band.Rise, -12, -6, [new(Fight - 4.2, 4, 0), new(Last - 4.2, 4, 0)]),
        ]);
    }
}
