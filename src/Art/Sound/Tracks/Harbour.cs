/*
 * Builds a piece of 120 beats from scores written as text. Track holds Compose, which gets the
 * number of the repeat and returns the parts for that pass. The chord plan spans the whole piece,
 * while each tune is written from beat 0 and moved by Later to its section, so the section
 * constants must agree with the lengths in the texts.
 */
namespace Voidrim.Art.Sound;

/// <summary>The other login piece: the same horizon at dawn, in three-four time and in major.</summary>
internal static class Harbour
{
    private const string Plan = """
        F9:6 Bb^7:6 F/A:6 C9:6 |
        F9:3 C/E:3 Dm7:3 Am7:3 Bb^7:3 F/A:3 Gm7:3 C4:3 | F9:3 C/E:3 Dm7:3 Bb^7:3 Gm7:3 C9:3 F9:6 |
        Dm9:6 Gm7:6 Bb^7:6 C4:3 C9:3 |
        F9:6 Bb^7:6 Gm9:6 C4:6
        """;

    /// <summary>
    /// Sixteen bars of 3 beats make 48, which fills the span from Song (24) to Middle (72).
    /// </summary>
    private const string Tune = """
        F4:2 C5:1 | C5:1 Bb4:1 G4:1 | A4:3 | -:1 G4:1 E4:1 | F4:2 D5:1 | C5:2 A4:1 | Bb4:2 A4:1 | G4:3 |
        F4:2 C5:1 | E5:2 D5:1 | C5:1 A4:2 | F5:2 D5:1 | C5:1 Bb4:1 A4:1 | G4:2 E4:1 | F4:3 | -:3 |
        """;

    private const string Bridge = "A4:3 | A4:1 C5:1 D5:1 | Bb4:3 | Bb4:1 A4:1 G4:1 | D5:3 | D5:1 E5:1 F5:1 | F5:3 | E5:3 |";

    /// <summary>
    /// In beats, as the rows of the plan add up: 24, then 48 more to 72, then 24 more to 96.
    /// </summary>
    private const int Song = 24, Middle = 72, Calm = 96;

    public static readonly Track Track = new(86, 120, -7.1, Space.Dome, Compose);

    private static Score Compose(int repeat)
    {
        var dice = new Rng("harbour", repeat);
        var plan = Harmony.Read(Plan);
        var lines = plan.Lines(6, "F3", "F5");
        var again = repeat == 0 ? 0 : 0.35f;
        List<Note> tune = Melody.Read(3, Tune), bridge = Melody.Read(3, Bridge);
        List<Note> far = Melody.Read(3, "F5:2 C6:1 | -:3 | -:1 D5:1 F5:1 | A5:3 | -:3 | F5:2 C6:1 | -:3 | G5:3 |");

        // Between follows Later, so it counts in beats of the piece: the piano keeps 24 to 48 of
        // the moved tune and the voice 48 to 72, handing one melody over halfway.
        return new(
        [
            new(Band.Drone, -8, -14, plan.Bass("Bb1").Force(0.9f)),
            new(Band.Strings, -9, -4,
                lines.Take(..4).Dynamics((0, 0.35f), (Song, 0.45f), (Middle - 6, 0.8f), (Middle + 12, 1), (Calm, 0.8f), (120, 0.4f))),
            new(Band.Choir, -10, -3,
                lines.Take(3..5).Between(Middle - 12, 120).Dynamics((Middle - 12, 0.4f), (Middle + 6, 0.9f), (120, 0.4f))),
            new(Band.GlassAir, -13, -3, lines.Take(4..).Higher(12).Between(0, Song + 12).Force(0.7f)),
            new(Band.Harp, -3, -6,
                plan.Broken(0.5, 6, "F3", 0.55f, "024354023543", "023454324321").ByHand(dice)
                    .Dynamics((0, 0.8f), (Song, 0.7f), (Middle, 1), (120, 0.75f))),
            new(Band.Bells, -4, -3, far.Vary(dice, again).ByHand(dice).Force(0.7f).Echo(1.5)),
            new(Band.Piano, -2, -5, tune.Vary(dice, again).Higher(12).Later(Song).Between(Song, Song + 24).ByHand(dice).Force(0.9f)),
            new(Band.Voice, -1, -4, tune.Vary(dice, again + 0.15f).Later(Song).Between(Song + 24, Middle)),
            new(Band.Horns, 0, -5, bridge.Vary(dice, again).Later(Middle).Dynamics((Middle, 0.55f), (Middle + 18, 0.9f)).At(-0.15f)),
            new(Band.Bells, -6, -3, far.Vary(dice, again).Later(Calm).ByHand(dice).Force(0.6f).Echo(1.5)),
            new(Band.Wind, -24, -6, [new(0, 40, 93), new(70, 48, 91)]),
        ]);
    }
}
