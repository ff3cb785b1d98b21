namespace Voidrim.Art.Sound;

/// <summary>One instrument's notes in a piece.</summary>
/// <param name="Level">Loudness in decibels against the other parts.</param>
/// <param name="Hall">How much of it the hall hears, in decibels against the part itself.</param>
internal sealed record Part(Instrument Instrument, double Level, double Hall, IEnumerable<Note> Notes);

/// <summary>One time through a piece.</summary>
internal sealed record Score(IReadOnlyList<Part> Parts);

/// <summary>A piece of music that can be played again and again.</summary>
/// <param name="Compose">Writes the piece; the number says for which repeat, so that no two need be the same.</param>
/// <param name="Level">Decibels that bring the piece to the loudness of its kind.</param>
internal sealed record Track(double Tempo, double Beats, double Level, Space Hall, Func<int, Score> Compose)
{
    public int Frames => Rate.Frames(Beats * 60 / Tempo);
}
