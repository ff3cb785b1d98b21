/*
 * Composes one repeat in three sections of 32 beats over slow chords of eight beats each. Bells
 * open with a distant signal, horns take the call in the middle, and the signal returns under a
 * voice. Six lines drawn from the plan are shared out among strings, choir and high glass,
 * overlapping so that the layers blend.
 */
namespace Voidrim.Art.Sound;

/// <summary>The map of the stars: hardly any time passes. The theme is there, so slow that it seems part of the sky.</summary>
internal static class Galaxy
{
    private const string Plan = """
        Bb^#11:8 C/Bb:8 Gm9:8 F/A:8 |
        Dm9:8 C/E:8 Bb^9:8 C4:8 |
        Gm9:8 Dm9/F:8 Bb^#11:8 C/Bb:8
        """;

    /// <summary>
    /// Each line of the plan has four chords of eight beats, hence steps of 32.
    /// </summary>
    private const int Call = 32, Far = 64, End = 96;

    public static readonly Track Track = new(56, End, -8.0, Space.Dome with { Seconds = 4.5 }, Compose);

    private static Score Compose(int repeat)
    {
        var dice = new Rng("galaxy", repeat);
        var plan = Harmony.Read(Plan);
        var lines = plan.Lines(6, "F3", "F5");
        var again = repeat == 0 ? 0 : 0.35f;
        List<Note> call = Melody.Read(8, "D4:6 A4:2 | G4:4 E4:4 | F4:6 A4:2 | G4:8 |");
        // Four bars of eight beats, each opening with a rest, so the signal enters after the chord
        // has changed.
        List<Note> signal = Melody.Read(8, "-:2 A5:1 E5:1 D5:4 | -:3 G5:1 E5:4 | -:2 A5:1 F5:1 D5:4 | -:3 C6:1 A5:4 |");

        return new(
        [
            new(Band.Drone, -5, -14, plan.Bass("A1").Force(0.9f)),
            new(Band.Choir, -6, -2, lines.Take(1..5).Dynamics((0, 0.5f), (Call, 0.7f), (Far - 8, 1), (End, 0.5f))),
            new(Band.Strings, -11, -4, lines.Take(..3).Dynamics((0, 0.5f), (Far - 8, 1), (End, 0.5f))),
            new(Band.GlassAir, -12, -2, lines.Take(4..).Higher(12).Force(0.7f)),
            new(Band.Horns, 1, -2, call.Vary(dice, again).Later(Call).Force(0.75f).At(-0.2f)),
            new(Band.Bells, -6, -1, signal.Vary(dice, again).ByHand(dice, 0.03).Force(0.65f).Echo(1.5, 3, 0.5f)),
            new(Band.Bells, -7, -1, signal.Vary(dice, 0.4f).Later(Far).ByHand(dice, 0.03).Force(0.65f).Echo(1.5, 3, 0.5f)),
            new(Band.Harp, -8, -4, plan.Broken(1, 8, "F3", 0.6f, "0.2.4.3.", "0.3.5.2.").Between(Call, End).ByHand(dice, 0.04)),
            new(Band.Voice, -3, -1,
                Melody.Read(8, "D5:8 | F5:4 E5:4 | A5:6 G5:2 | G5:8 |").Vary(dice, again).Later(Far).Force(0.7f).At(0.25f)),
            new(Band.Drum, -15, -4, Melody.Rhythm("X...............", 1, 0, End, 34)),
            new(Band.Wind, -21, -6, [new(0, 40, 88), new(34, 44, 91), new(70, 34, 86)]),
        ]);
    }
}
