namespace Voidrim.Art.Sound;

/// <summary>
/// The tune of this world: a fifth that opens like a horizon, then steps that come back down.
/// It belongs to the login piece; other pieces quote it, so that everything is heard as one story.
/// </summary>
internal static class Theme
{
    public const string Call = "D5:3 A5:1 | G5:2 F5:2 | E5:3 F5:1 | C5:4 |";

    public const string CallAgain = "D5:3 A5:1 | C6:2 Bb5:2 | G5:2 A5:2 | F5:4 |";

    public const string Answer = "A5:2 G5:1 F5:1 | C6:3 A5:1 | Bb5:2 A5:1 G5:1 | E5:4 |";

    public const string Close = "F5:2 G5:1 A5:1 | G5:3 E5:1 | D5:2 F5:2 | D5:4 |";

    public const string CallChords = "Dm9:4 Bb^7:4 C9:4 F/A:4 | Dm7:4 Gm7:4 C4:4 F9:4 |";

    public const string AnswerChords = "Bb^7:4 F/A:4 Gm7:4 Am7:4 | Bb^9:4 C9:4 Gm9:4 Dm9:4 |";

    public static List<Note> Read(string text) => Melody.Read(4, text);

    /// <summary>The same tune with every note so many times as long.</summary>
    public static IEnumerable<Note> Stretch(this IEnumerable<Note> tune, double times) =>
        tune.Select(n => n with { Start = n.Start * times, Length = n.Length * times });
}
