namespace Voidrim.Art.Sound;

/// <summary>
/// What a number does to a family of sounds. Each property walks through its range in steps of its own;
/// the steps are chosen so that, up to forty numbers apart, no two sounds agree in all of them.
/// </summary>
internal readonly record struct Variant(int Number, int Series)
{
    private static readonly double[] Strides = [0.4099, 0.6461, 0.4929, 0.3714];

    /// <summary>Which of so many kinds a number belongs to; neighbours are of different kinds.</summary>
    public int Kind(int count) => (Number + Series) % count;

    /// <summary>
    /// A property between two values; <paramref name="property"/> (0 to 3) says which one, so that they vary independently.
    /// </summary>
    public float Range(int property, double from, double to)
    {
        var place = ((Number + 1 + (Series * 0.37)) * Strides[property]) % 1;
        return (float)(from + ((to - from) * place));
    }

    /// <summary>A note that fits any music, between two places on the chimes (0 is D4, five places are an octave).</summary>
    public int Note(int from, int to) => Pitch.Chime((int)Math.Floor(Range(3, from, to + 1)));
}
