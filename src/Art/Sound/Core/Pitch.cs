namespace Voidrim.Art.Sound;

/// <summary>
/// Notes as numbers: 69 is A4, one semitone is 1.
/// Everything in the game keeps to one key signature (one flat), so that any sound fits over any music.
/// </summary>
internal static class Pitch
{
    private static readonly int[] Scale = [0, 2, 3, 5, 7, 8, 10];

    /// <summary>The five notes that agree with every chord of the key; all interface sounds use them.</summary>
    private static readonly int[] Chimes = [0, 3, 5, 7, 10];

    private const int D4 = 62;

    public static double Hz(double note) => 440 * Math.Pow(2, (note - 69) / 12);

    /// <summary>Reads a name such as "D5", "Bb3" or "F#4".</summary>
    public static int Read(ReadOnlySpan<char> name)
    {
        var pitch = ClassOf(name, out var used);
        return pitch + (12 * (int.Parse(name[used..]) + 1));
    }

    /// <summary>Reads the letter and its sign, without the octave: C is 0. A flat C or a sharp B stays in its octave.</summary>
    public static int ClassOf(ReadOnlySpan<char> name, out int used)
    {
        var pitch = name[0] switch { 'C' => 0, 'D' => 2, 'E' => 4, 'F' => 5, 'G' => 7, 'A' => 9, 'B' => 11,
            _ => throw new FormatException($"Not a note: {name}") };
        used = 1;
        if (name.Length > 1 && name[1] is 'b' or '#')
        {
            pitch += name[1] == '#' ? 1 : -1;
            used = 2;
        }

        return pitch;
    }

    /// <summary>The note that lies so many steps of the scale above D4; negative steps go down.</summary>
    public static int Step(int step) => On(Scale, step);

    /// <summary>The same on the five notes that fit everywhere.</summary>
    public static int Chime(int step) => On(Chimes, step);

    /// <summary>The number of scale steps between D4 and a note of the scale (or the next note of the scale below).</summary>
    public static int StepOf(int note)
    {
        var octave = (int)Math.Floor((note - D4) / 12.0);
        var within = note - D4 - (12 * octave);
        return (7 * octave) + Array.FindLastIndex(Scale, s => s <= within);
    }

    private static int On(int[] scale, int step)
    {
        var octave = (int)Math.Floor(step / (double)scale.Length);
        return D4 + (12 * octave) + scale[step - (octave * scale.Length)];
    }
}
