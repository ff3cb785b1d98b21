using System.Globalization;

namespace Voidrim.Art.Sound;

/// <summary>Written tunes and rhythms.</summary>
internal static class Melody
{
    /// <summary>
    /// Reads notes with their lengths in beats: "D5:3 A5:1 | G5:4 | -:4" (a dash rests).
    /// A bar line checks that the bar before it is full, so a slip of the pen is found at once.
    /// </summary>
    public static List<Note> Read(double bar, string text, float force = 0.7f) => Phrased(Written(bar, text, force));

    private static List<Note> Written(double bar, string text, float force)
    {
        var notes = new List<Note>();
        double beat = 0;
        foreach (var word in text.Replace("|", " | ").Split((char[])[' ', '\n', '\r'], StringSplitOptions.RemoveEmptyEntries))
        {
            if (word == "|")
            {
                var over = beat % bar;
                if (Math.Min(over, bar - over) > 0.001)
                {
                    throw new FormatException($"The bar before beat {beat} is not full: {text}");
                }

                continue;
            }

            var parts = word.Split(':');
            var length = double.Parse(parts[1], CultureInfo.InvariantCulture);
            if (parts[0] != "-")
            {
                notes.Add(new(beat, length, Pitch.Read(parts[0]), force));
            }

            beat += length;
        }

        return notes;
    }

    /// <summary>Gives a tune its breath: it leans into high notes and lets go of the last note before a rest.</summary>
    private static List<Note> Phrased(List<Note> notes)
    {
        var middle = notes.Average(n => n.Pitch);
        for (var i = 0; i < notes.Count; i++)
        {
            var note = notes[i];
            var last = i + 1 == notes.Count || notes[i + 1].Start > note.End + 0.01;
            var weight = 1 + Math.Clamp((note.Pitch - middle) * 0.022, -0.16, 0.16) - (last ? 0.12 : 0);
            notes[i] = note with { Force = note.Force * (float)weight };
        }

        return notes;
    }

    /// <summary>
    /// Reads a rhythm of equal steps: X is strong, x medium, o soft, a dot rests; spaces are for the eye.
    /// It repeats until <paramref name="to"/>.
    /// </summary>
    public static IEnumerable<Note> Rhythm(string text, double step, double from, double to, int pitch = 0)
    {
        var signs = text.Replace(" ", "");
        for (var i = 0; from + (i * step) < to - 0.001; i++)
        {
            var force = signs[i % signs.Length] switch { 'X' => 1, 'x' => 0.65f, 'o' => 0.36f, _ => 0 };
            if (force > 0)
            {
                yield return new(from + (i * step), step, pitch, force);
            }
        }
    }

    /// <summary>
    /// Decorates a tune for its next appearance: long notes reach for their successor through a neighbour of the scale,
    /// and now and then a note comes late, as a singer would bring it.
    /// </summary>
    public static IEnumerable<Note> Vary(this IReadOnlyList<Note> tune, Rng dice, float chance)
    {
        for (var i = 0; i < tune.Count; i++)
        {
            var note = tune[i];
            Note? next = i + 1 < tune.Count && tune[i + 1].Start - note.End < 0.01 ? tune[i + 1] : null;
            if (note.Length >= 2 && next is Note goal && dice.Chance(chance))
            {
                var step = Pitch.StepOf(goal.Pitch) + (goal.Pitch >= note.Pitch ? -1 : 1);
                var half = note.Length > 2 ? 1 : 0.5;
                yield return note with { Length = note.Length - half };
                if (Pitch.Step(step) != note.Pitch)
                {
                    yield return new(note.End - half, half, Pitch.Step(step), note.Force * 0.8f, note.Pan);
                }
            }
            else if (note.Length >= 2 && dice.Chance(chance / 2))
            {
                yield return note with { Start = note.Start + 0.5, Length = note.Length - 0.5 };
            }
            else
            {
                yield return note;
            }
        }
    }
}
