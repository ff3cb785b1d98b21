namespace Voidrim.Art.Sound;

/// <summary>Short runs of struck notes: the melody inside rewards.</summary>
internal static class Phrase
{
    /// <param name="notes">Names with spaces between them.</param>
    /// <param name="step">Seconds between two notes; each comes a little later than the one before, as a hand plays it.</param>
    /// <param name="ring">How long the last note rings; the others ring shorter.</param>
    public static void Play(Take t, Mode[] body, string notes, double at, double step, double ring, float level)
    {
        var names = notes.Split(' ');
        for (var i = 0; i < names.Length; i++)
        {
            var last = i == names.Length - 1;
            var pan = names.Length == 1 ? 0 : -0.25 + (0.5 * i / (names.Length - 1));
            var force = level * (0.72f + (0.28f * (i + 1) / names.Length));
            t.Add(Struck.Note(body, names[i], last ? ring : ring * 0.6, 0.004), at + (step * i * (1 + (0.03 * i))), force, pan);
        }
    }

    /// <summary>A soft chord of strings that opens under a phrase.</summary>
    /// <param name="length">How long it is held, in seconds; it takes longer to fade.</param>
    public static void Glow(Take t, string notes, double at, double length, double level) =>
        t.Play(60, new Part(Band.Bloom, level, 0, Chord(notes, at, length)));

    /// <summary>The same for horns: more call than light.</summary>
    public static void Call(Take t, string notes, double at, double length, double level) =>
        t.Play(60, new Part(Band.Horns, level, 0, Chord(notes, at, length)));

    private static List<Note> Chord(string notes, double at, double length)
    {
        var names = notes.Split(' ');
        return [.. names.Select((name, i) =>
            new Note(at, length, Pitch.Read(name), 0.75f, names.Length == 1 ? 0 : -0.4f + (0.8f * i / (names.Length - 1))))];
    }

    /// <summary>Glitter that falls after an arrival: many tiny notes, each almost too soft to hear.</summary>
    public static void Dust(Take t, double at, double span, int count, float level)
    {
        for (var i = 0; i < count; i++)
        {
            var when = span * Math.Pow((i + t.Dice.Next()) / count, 1.4);
            var force = level * (float)(1 - (0.8 * when / span)) * t.Dice.Range(0.5f, 1);
            t.Add(Struck.Note(Body.Glass, Pitch.Chime(8 + t.Dice.Below(7)), 0.35, 0.003), at + when, force, t.Dice.Range(-0.7f, 0.7f));
        }
    }
}
