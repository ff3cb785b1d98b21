/*
 * Composes 128 beats in four sections of 32: distant bells, the call on the piano, the answer on
 * the horns and a slow farewell for the voice. Compose runs with the number of the repeat and lays
 * these tunes over one chord plan. The middle sections take chords and tunes from Theme, so a new
 * length there must be matched by the constants here.
 */
namespace Voidrim.Art.Sound;

/// <summary>
/// Login: the first view through the glass. Still air, a distant call, then the theme on a felt piano,
/// then the whole fleet of voices, and back into the quiet.
/// </summary>
internal static class Login
{
    /// <summary>
    /// Each row fills 32 beats, those from Theme too, and four of them give the length passed to
    /// Track.
    /// </summary>
    private const string Plan = $"""
        Dm9:8 Bb^9:8 Gm9:8 C4:4 C9:4 |
        {Theme.CallChords}
        {Theme.AnswerChords}
        Bb^9:8 F/A:8 Gm9:8 Am7:8
        """;

    private const int Piano = 32, Fleet = 64, Quiet = 96;

    public static readonly Track Track = new(66, 128, -6.3, Space.Dome, Compose);

    private static Score Compose(int repeat)
    {
        var dice = new Rng("login", repeat);
        var plan = Harmony.Read(Plan);
        var lines = plan.Lines(6, "F3", "F5");
        var again = repeat == 0 ? 0 : 0.4f;
        // Each text in Theme ends with a bar sign, so two can be joined without a space and their
        // bars stay apart. Each pair is 8 bars of 4 beats, one whole section.
        List<Note> call = Theme.Read(Theme.Call + Theme.CallAgain), answer = Theme.Read(Theme.Answer + Theme.Close);
        List<Note> far = Melody.Read(4, "-:4 | D5:1 A5:3 | -:4 | -:2 G5:1 F5:1 | -:4 | D5:1 A5:3 | -:2 C6:1 Bb5:1 | G5:4 |");
        // Bars count 8 beats here, so four of them last from Quiet (96) to the end at 128.
        List<Note> farewell = Melody.Read(8, "F5:6 E5:2 | C5:8 | D5:6 F5:2 | E5:8 |");

        return new(
        [
            new(Band.Drone, -6, -16, plan.Bass("Bb1").Dynamics((0, 0.6f), (Fleet, 1), (Quiet, 0.6f))),
            new(Band.Strings, -7, -5,
                lines.Take(..4).Dynamics((0, 0.35f), (Piano, 0.4f), (Fleet - 4, 0.6f), (Fleet, 1), (Quiet, 0.8f), (Quiet + 8, 0.4f))),
            new(Band.Choir, -7, -3,
                lines.Take(2..5).Between(Fleet - 8, 128).Dynamics((Fleet - 8, 0.3f), (Fleet + 16, 1), (Quiet, 0.7f), (128, 0.4f))),
            new(Band.GlassAir, -11, -3, lines.Take(4..).Higher(12).Between(0, Piano + 8).Force(0.7f)),
            new(Band.Wind, -22, -6, [new(0, 40, 93), new(36, 50, 91), new(84, 46, 95)]),
            new(Band.Bells, -4, -2, far.Vary(dice, again).ByHand(dice).Force(0.8f).Echo(1.5)),
            new(Band.Piano, -2, -6, call.Vary(dice, again).Later(Piano).ByHand(dice)),
            new(Band.Piano, -5, -8, plan.Broken(1, 8, "F3", 0.55f, "0213.2..", "02314.2.").Between(Piano, Fleet).ByHand(dice, 0.03)),
            new(Band.Horns, 3, -5,
                answer.Vary(dice, again).Later(Fleet).Higher(-12).Dynamics((Fleet, 0.65f), (Fleet + 12, 0.9f), (Quiet, 0.6f)).At(-0.15f)),
            new(Band.Harp, -4, -6,
                plan.Broken(0.5, 4, "D4", 0.6f, "01243423", "02134321").Between(Fleet, Quiet).ByHand(dice)
                    .Dynamics((Fleet, 0.5f), (Fleet + 16, 1), (Quiet, 0.5f))),
            new(Band.Drum, -14, -6, Melody.Rhythm("X...o... x.......", 1, Fleet, Quiet, 33)),
            new(Band.Voice, -3, -3, farewell.Vary(dice, again).Later(Quiet).Force(0.8f).At(0.1f)),
        ]);
    }
}
