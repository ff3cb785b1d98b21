namespace Voidrim.Art.Sound;

/// <summary>
/// Reverberation. Sixteen echoes of uneven length feed each other and lose a little brightness on every round;
/// four smearing stages in front keep hard sounds from being heard as single echoes.
/// </summary>
internal sealed class Room
{
    private const int Count = 16;

    private static readonly double[] Milliseconds =
    [
        31.7, 34.3, 37.9, 41.3, 43.7, 47.9, 51.1, 54.7, 58.3, 61.9, 66.1, 70.3, 74.9, 79.3, 84.7, 89.9,
    ];

    private readonly float[][] lines = new float[Count][];
    private readonly int[] places = new int[Count];
    private readonly float[] gains = new float[Count];
    private readonly float[] dulled = new float[Count];
    private readonly float dull;
    private readonly Smear[] smearLeft, smearRight;
    private Filter cutLeft, cutRight;

    /// <param name="size">1 is a hall, 0.1 a cabin.</param>
    /// <param name="seconds">The time in which the sound falls by 60 dB.</param>
    /// <param name="brightness">The frequency above which the walls swallow sound, in hertz.</param>
    public Room(double size, double seconds, double brightness)
    {
        for (var i = 0; i < Count; i++)
        {
            var frames = Math.Max(8, Rate.Frames(Milliseconds[i] * size / 1000));
            lines[i] = new float[frames];

            // Four lines meet in each crossing below; halving keeps the energy the same.
            gains[i] = (float)(0.5 * Math.Pow(10, -3 * frames / (seconds * Rate.Hz)));
        }

        dull = (float)Math.Exp(-2 * Math.PI * brightness / Rate.Hz);
        smearLeft = [new(3.1 * size), new(7.7 * size), new(13.3 * size), new(24.1 * size)];
        smearRight = [new(3.7 * size), new(6.9 * size), new(14.9 * size), new(22.3 * size)];
        cutLeft.Tune(140);
        cutRight.Tune(140);
    }

    /// <summary>
    /// Adds the room's answer to <paramref name="left"/> and <paramref name="right"/> to the outputs, which may be those two themselves.
    /// </summary>
    public void Add(ReadOnlySpan<float> left, ReadOnlySpan<float> right, Span<float> outLeft, Span<float> outRight, float level)
    {
        Span<float> x = stackalloc float[Count];
        for (var n = 0; n < left.Length; n++)
        {
            float inLeft = left[n], inRight = right[n];
            for (var i = 0; i < smearLeft.Length; i++)
            {
                inLeft = smearLeft[i].Run(inLeft);
                inRight = smearRight[i].Run(inRight);
            }

            for (var i = 0; i < Count; i++)
            {
                var heard = lines[i][places[i]];
                dulled[i] = heard + (dull * (dulled[i] - heard));
                x[i] = dulled[i] * gains[i];
            }

            cutLeft.Run(x[0] - x[2] + x[5] - x[7] + x[8] - x[10] + x[13] - x[15]);
            cutRight.Run(x[1] - x[3] + x[4] - x[6] + x[9] - x[11] + x[12] - x[14]);

            // A part of each side is heard on the other one: the room stays whole on a single speaker.
            outLeft[n] += ((0.9f * cutLeft.High) + (0.35f * cutRight.High)) * level;
            outRight[n] += ((0.9f * cutRight.High) + (0.35f * cutLeft.High)) * level;

            // Groups of four are mixed and dealt out to four different groups: two rounds reach every line.
            for (var i = 0; i < 4; i++)
            {
                float a = x[4 * i], b = x[(4 * i) + 1], c = x[(4 * i) + 2], d = x[(4 * i) + 3];
                Write(i, a + b + c + d + inLeft);
                Write(i + 4, a - b + c - d + inRight);
                Write(i + 8, a + b - c - d - inLeft);
                Write(i + 12, a - b - c + d - inRight);
            }
        }
    }

    private void Write(int line, float value)
    {
        var memory = lines[line];
        var place = places[line];
        memory[place] = value;
        places[line] = place + 1 == memory.Length ? 0 : place + 1;
    }

    /// <summary>Spreads a sound over a few milliseconds without changing its colour.</summary>
    private sealed class Smear(double milliseconds)
    {
        private readonly float[] memory = new float[Math.Max(2, Rate.Frames(milliseconds / 1000))];
        private int place;

        public float Run(float input)
        {
            var old = memory[place];
            var kept = input - (0.6f * old);
            memory[place] = kept;
            place = place + 1 == memory.Length ? 0 : place + 1;
            return old + (0.6f * kept);
        }
    }
}
