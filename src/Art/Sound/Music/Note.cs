namespace Voidrim.Art.Sound;

/// <summary>A written note. Times are in beats, the force is 0 to 1, the pan -1 (left) to 1.</summary>
internal readonly record struct Note(double Start, double Length, int Pitch, float Force = 0.7f, float Pan = 0)
{
    public double End => Start + Length;
}

/// <summary>What an arranger does with written notes.</summary>
internal static class Notes
{
    /// <summary>Gives some of the lines of a harmony to one instrument.</summary>
    public static IEnumerable<Note> Take(this Note[][] lines, Range which) => lines[which].SelectMany(line => line);

    public static IEnumerable<Note> Between(this IEnumerable<Note> notes, double from, double to) =>
        notes.Where(n => n.Start >= from && n.Start < to);

    public static IEnumerable<Note> Later(this IEnumerable<Note> notes, double beats) =>
        notes.Select(n => n with { Start = n.Start + beats });

    public static IEnumerable<Note> Higher(this IEnumerable<Note> notes, int semitones) =>
        notes.Select(n => n with { Pitch = n.Pitch + semitones });

    /// <summary>Plays softer (below 1) or harder (above 1).</summary>
    public static IEnumerable<Note> Force(this IEnumerable<Note> notes, float factor) =>
        notes.Select(n => n with { Force = n.Force * factor });

    public static IEnumerable<Note> At(this IEnumerable<Note> notes, float pan) => notes.Select(n => n with { Pan = pan });

    /// <summary>Hands are not machines: small differences in time and force.</summary>
    public static IEnumerable<Note> ByHand(this IEnumerable<Note> notes, Rng dice, double beats = 0.02) => notes.Select(n => n with
    {
        Start = Math.Max(0, n.Start + dice.Range((float)-beats, (float)beats)),
        Force = n.Force * dice.Range(0.88f, 1.08f),
    });

    /// <summary>Repeats that fade away to alternating sides.</summary>
    public static IEnumerable<Note> Echo(this IEnumerable<Note> notes, double beats, int times = 2, float fall = 0.4f) =>
        notes.SelectMany(n => Enumerable.Range(0, times + 1).Select(i => i == 0 ? n : n with
        {
            Start = n.Start + (i * beats),
            Force = n.Force * MathF.Pow(fall, i),
            Pan = i % 2 == 0 ? 0.5f : -0.5f,
        }));

    /// <summary>Makes a part grow and shrink: the force follows straight lines between points of (beat, factor).</summary>
    public static IEnumerable<Note> Dynamics(this IEnumerable<Note> notes, params (double Beat, float Factor)[] points) =>
        notes.Select(n => n with { Force = Math.Min(1, n.Force * Level(points, n.Start)) });

    private static float Level((double Beat, float Factor)[] points, double beat)
    {
        var next = Array.FindIndex(points, p => p.Beat > beat);
        if (next <= 0)
        {
            return next == 0 ? points[0].Factor : points[^1].Factor;
        }

        var (fromBeat, from) = points[next - 1];
        var (toBeat, to) = points[next];
        return from + ((to - from) * (float)((beat - fromBeat) / (toBeat - fromBeat)));
    }
}
