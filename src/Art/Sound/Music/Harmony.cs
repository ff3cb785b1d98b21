namespace Voidrim.Art.Sound;

/// <summary>The chords of a piece, and the ways to play them.</summary>
internal sealed class Harmony
{
    private readonly Chord[] chords;

    private Harmony(Chord[] chords) => this.chords = chords;

    public double Beats => chords[^1].End;

    /// <summary>Reads chords with their lengths in beats: "Dm9:8 Bb^7:4 F/A:4". Bar lines are for the eye.</summary>
    public static Harmony Read(string text)
    {
        var chords = new List<Chord>();
        double beat = 0;
        foreach (var word in text.Split((char[])[' ', '|', '\n', '\r'], StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = word.Split(':');
            var length = double.Parse(parts[1], System.Globalization.CultureInfo.InvariantCulture);
            chords.Add(Chord.Read(parts[0], beat, length));
            beat += length;
        }

        return new([.. chords]);
    }

    public Chord At(double beat) => Array.Find(chords, c => beat < c.End) ?? chords[^1];

    /// <summary>The lowest notes, held. No note lies below <paramref name="low"/>.</summary>
    public IEnumerable<Note> Bass(string low) =>
        chords.Zip(Ground(low), (chord, pitch) => new Note(chord.Start, chord.Length, pitch));

    /// <summary>The lowest notes in a rhythm (see <see cref="Melody.Rhythm"/>).</summary>
    public IEnumerable<Note> Pulse(string rhythm, double step, string low, float force = 0.8f)
    {
        var ground = Ground(low);
        return Melody.Rhythm(rhythm, step, 0, Beats)
            .Select(n => n with { Pitch = ground[Array.IndexOf(chords, At(n.Start))], Force = n.Force * force });
    }

    /// <summary>
    /// Sustained lines that each walk their own way, the lowest first: they move as little as the chords allow,
    /// and a line whose note stays simply goes on holding it. Instruments share these lines, so that they never rub.
    /// </summary>
    public Note[][] Lines(int count, string low, string high)
    {
        var steps = VoiceLeading.Walk(chords, count, Pitch.Read(low), Pitch.Read(high));
        return [.. Enumerable.Range(0, count).Select(line => Line(steps, line, -0.35f + (0.7f * line / Math.Max(1, count - 1))).ToArray())];
    }

    /// <summary>The bass note of every chord, in the octave that is nearest to the note before.</summary>
    private int[] Ground(string low)
    {
        int floor = Pitch.Read(low), last = floor + 5;
        return [.. chords.Select(chord =>
        {
            int lower = floor + ((chord.Bass - floor + 1200) % 12), upper = lower + 12;
            var near = upper <= floor + 15 && Math.Abs(upper - last) < Math.Abs(lower - last);
            return last = near ? upper : lower;
        })];
    }

    private IEnumerable<Note> Line(int[][] steps, int line, float pan)
    {
        for (int first = 0, next; first < chords.Length; first = next)
        {
            var pitch = steps[first][line];
            next = first + 1;
            while (next < chords.Length && steps[next][line] == pitch && chords[next].End - chords[first].Start <= 16)
            {
                next++;
            }

            yield return new(chords[first].Start, chords[next - 1].End - chords[first].Start, pitch, 0.7f, pan);
        }
    }

    /// <summary>
    /// Broken chords. Each digit of a pattern picks a chord tone, counted upwards from <paramref name="low"/>; a dot rests.
    /// The patterns take turns, one to each <paramref name="bar"/>.
    /// </summary>
    public IEnumerable<Note> Broken(double step, double bar, string low, float force, params string[] patterns)
    {
        var floor = Pitch.Read(low);
        for (var i = 0; i * step < Beats - 0.001; i++)
        {
            var beat = i * step;
            var place = (int)Math.Round(beat % bar / step);
            var pattern = patterns[(int)(beat / bar) % patterns.Length];
            var sign = pattern[place % pattern.Length];
            if (sign != '.')
            {
                var pitch = Ladder(At(beat), floor, sign - '0');
                var accent = place == 0 ? 1 : sign == '0' ? 0.7f : 0.85f;
                yield return new(beat, step, pitch, force * accent, 0.3f * MathF.Sin(pitch * 1.3f));
            }
        }
    }

    private static int Ladder(Chord chord, int floor, int rung)
    {
        for (var pitch = floor; ; pitch++)
        {
            // A tone right below another one would rub against it while both ring.
            if (chord.Has(pitch) && !chord.Has(pitch + 1) && rung-- == 0)
            {
                return pitch;
            }
        }
    }
}
