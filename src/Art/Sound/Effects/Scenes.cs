/*
 * Plays written scores through Take.Play, whose first argument is the tempo, so starts and lengths
 * are in beats and not in seconds. The parts of a piece are separate texts that meet only by their
 * beat counts, so a changed length must be followed through the others. Victory and GreatVictory
 * are fixed recipes, while Story makes a new one per call and picks the picture by number in turns
 * of three: 1 is Sky, 2 Shadow, 3 Courage, 4 Sky again. Scores are read when the recipe is made,
 * so a bar that is not full throws only then.
 */
namespace Voidrim.Art.Sound;

/// <summary>Short pieces for great moments: victories, and the pictures that tell the story.</summary>
internal static class Scenes
{
    /// <summary>A duel is won: three steps up and the open chord.</summary>
    public static readonly Recipe Victory = new(SoundClass.Scene, 7, Space.Dome with { Level = 0.3f, Seconds = 2.6 }, t => t.Play(
        100,
        new(Band.Horns, 0, 0, Melody.Read(4, "D4:0.5 F4:0.5 E4:0.5 G4:0.5 A4:1 C5:3", 0.85f)),
        new(Band.Horns, -4, 0, Melody.Read(4, "Bb3:1 C4:1 F3:4", 0.85f).At(-0.3f)),
        new(Band.Bloom, -6, 0, Chords("Bb:1 C:1 F9:4")),
        new(Band.Choir, -8, 0, Chords("F9:4").Later(1.6)),
        new(Band.Bells, -7, 0, Melody.Read(4, "-:2 C5:0.25 F5:0.25 A5:0.25 C6:0.25 F6:3")),
        new(Band.Taiko, -11, 0, [new(0, 1, 38, 0.7f), new(1, 1, 40, 0.8f), new(1.5, 1, 45, 0.5f), new(1.75, 1, 45, 0.7f), new(2, 1, 36)]),
        new(Band.Drum, -12, 0, [new(2, 1, 29)])));

    /// <summary>A league has won: the theme itself, carried by everyone.</summary>
    public static readonly Recipe GreatVictory = new(SoundClass.Scene, 11, Space.Dome with { Level = 0.32f, Seconds = 3 }, t => t.Play(
        96,
        new(Band.Horns, 0, 0, Melody.Read(4, "F4:1 C5:1.5 Bb4:0.5 A4:1 | G4:0.5 A4:0.5 Bb4:1 C5:2 | F5:5", 0.85f)),
        new(Band.Horns, -4, 0, Melody.Read(4, "F3:2 Bb3:1 A3:1 | G3:2 C4:2 | F3:5", 0.85f).At(-0.3f)),
        new(Band.Bloom, -6, 0, Chords("F9:2 Bb:1 F/A:1 Gm7:2 C:2 F9:5")),
        new(Band.Choir, -7, 0, Chords("Gm7:2 C:2 F9:5").Later(3.7)),
        new(Band.Bells, -7, 0, Melody.Read(4, "-:4 | -:4 | C5:0.25 F5:0.25 A5:0.25 C6:0.25 F6:4")),
        new(Band.Taiko, -11, 0, Melody.Rhythm("X..xX.x.X.xxXxXX X", 0.5, 0, 8.5, 38)),
        new(Band.Drum, -12, 0, [new(0, 1, 33, 0.8f), new(4, 1, 33, 0.7f), new(8, 1, 29)]),
        new(Band.Rise, -14, 0, [new(4.9, 3, 0)])));

    /// <summary>
    /// Music under the story pictures, the same in every language. One: the quiet sky. Two: something is coming.
    /// Three: somebody gets up.
    /// </summary>
    public static Recipe Story(int number) => new(SoundClass.Scene, 20, Space.Dome with { Level = 0.45f }, ((number - 1) % 3) switch
    {
        0 => Sky,
        1 => Shadow,
        _ => Courage,
    })
    {
        // Applies to all three pictures, as they share this one recipe.
        Weight = -5,
    };

    /// <summary>
    /// Seventeen beats at 66 a minute last about 15.5 seconds, which leaves the rest of the 20 for
    /// the sound to die away. The drone notes 38, 34 and 41 are D, Bb and F, the roots of the three
    /// chords, and change with them.
    /// </summary>
    private static void Sky(Take t) => t.Play(
        66,
        new(Band.Choir, -7, 0, Chords("Dm9:6 Bb^9:6 F9:5")),
        new(Band.GlassAir, -12, 0, Chords("Dm9:6 Bb^9:6 F9:5").Higher(12)),
        new(Band.Drone, -6, 0, [new(0, 6, 38), new(6, 6, 34), new(12, 5, 41)]),
        new(Band.Bells, -4, 0, Melody.Read(4, "-:2 D5:1 A5:5 G5:1 F5:3 C5:4").Echo(1.5)));

    /// <summary>
    /// Grows by its Dynamics, whose points are pairs of beat and force. The sixteen taiko signs of
    /// a quarter beat fill beats 12 to 16 exactly once, rising from 0.3 to 1 into the drum's next
    /// strong stroke at 16.
    /// </summary>
    private static void Shadow(Take t) => t.Play(
        66,
        new(Band.Strings, -7, 0, Chords("Dm:4 Gm7:4 Bb^7:4 Am7:5").Dynamics((0, 0.5f), (12, 1))),
        new(Band.Drone, -3, 0, [new(0, 8, 38), new(8, 9, 33)]),
        new(Band.Horns, -4, 0, Melody.Read(4, "-:2 A3:1 Bb3:3 A3:2 -:1 D4:1 F4:3 E4:4")),
        new(Band.Drum, -10, 0, Melody.Rhythm("Xo......", 0.5, 0, 17, 33).Dynamics((0, 0.5f), (16, 1))),
        new(Band.Taiko, -13, 0, Melody.Rhythm("x...x.x.x.x.xxxx", 0.25, 12, 16, 38).Dynamics((12, 0.3f), (16, 1))));

    /// <summary>
    /// Everything aims at beat 12, where F9 begins. The choir's plan starts at C9, so it is moved 8
    /// beats to meet the strings. The taiko pattern lasts 8 beats from beat 4; ending at 12.5 lets
    /// its first strong stroke sound once more at 12, with the drum.
    /// </summary>
    private static void Courage(Take t) => t.Play(
        72,
        new(Band.Bloom, -8, 0, Chords("Dm9:4 Bb^7:4 C9:4 F9:6").Dynamics((0, 0.6f), (12, 1))),
        new(Band.Choir, -8, 0, Chords("C9:4 F9:6").Later(8)),
        new(Band.Drone, -6, 0, [new(0, 4, 38), new(4, 4, 34), new(8, 4, 36), new(12, 6, 41)]),
        new(Band.Horns, -1, 0, Theme.Read("D5:3 A5:1 | G5:2 F5:2 | E5:2 G5:2 | A5:6").Higher(-12).Dynamics((0, 0.7f), (12, 1.1f))),
        new(Band.Taiko, -12, 0, Melody.Rhythm("X.......x...x.x.", 0.5, 4, 12.5, 38)),
        new(Band.Drum, -11, 0, [new(12, 1, 33)]));

    /// <summary>
    /// Joins four voices between F3 and D5 into one run of notes. A voice that keeps its pitch over
    /// several chords becomes one long note of at most 16 beats: in Sky it can span the first two
    /// chords (12 beats) but not all three (17).
    /// </summary>
    private static IEnumerable<Note> Chords(string plan) => Harmony.Read(plan).Lines(4, "F3", "D5").Take(..);
}
