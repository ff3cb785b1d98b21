namespace Voidrim.Art.Sound;

/// <summary>A chord over some beats. The tones are pitch classes, the most important first after the root.</summary>
internal sealed record Chord(double Start, double Length, int Bass, int[] Tones)
{
    private static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["5"] = [0, 7],
        ["2"] = [0, 2, 7],
        ["4"] = [0, 5, 7],
        ["6"] = [0, 4, 9, 7],
        ["7"] = [0, 4, 10, 7],
        ["m7"] = [0, 3, 10, 7],
        ["^7"] = [0, 4, 11, 7],
        ["9"] = [0, 4, 2, 7],
        ["m9"] = [0, 3, 2, 7, 10],
        ["^9"] = [0, 4, 2, 11, 7],
        ["^#11"] = [0, 4, 6, 11, 7],
        ["m11"] = [0, 3, 5, 10, 7],
    };

    public double End => Start + Length;

    /// <summary>Reads a name such as "Dm9", "Bb^7" or "F/A" (F over a bass of A).</summary>
    public static Chord Read(string name, double start, double length)
    {
        var parts = name.Split('/');
        var root = Pitch.ClassOf(parts[0], out var used);
        var bass = parts.Length > 1 ? Pitch.ClassOf(parts[1], out _) : root;
        return new(start, length, (bass + 12) % 12, [.. Kinds[parts[0][used..]].Select(t => (root + t + 12) % 12)]);
    }

    public bool Has(int pitch) => Array.IndexOf(Tones, pitch % 12) >= 0;
}
