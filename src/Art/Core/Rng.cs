namespace Voidrim.Art;

/// <summary>Random numbers that depend only on a name and a seed, so a picture or a sound is the same on every machine.</summary>
public sealed class Rng
{
    private ulong state;

    public Rng(string name, int seed = 0)
    {
        state = 14695981039346656037UL;
        foreach (var c in name)
        {
            state = (state ^ c) * 1099511628211UL;
        }

        state ^= (ulong)(uint)seed * 0x9E3779B97F4A7C15UL;
    }

    /// <summary>Any seed as a small positive number, for formulas that step through lists.</summary>
    public static int Index(int seed) => seed & 0xFFFFFF;

    /// <summary>From 0 up to, but not including, 1.</summary>
    public float Next()
    {
        state += 0x9E3779B97F4A7C15UL;
        var z = state;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9UL;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EBUL;
        return ((z ^ (z >> 31)) >> 40) / 16777216f;
    }

    public float Range(float from, float to) => from + ((to - from) * Next());

    /// <summary>From 0 up to, but not including, <paramref name="count"/>.</summary>
    public int Below(int count) => (int)(Next() * count);

    public bool Chance(float probability) => Next() < probability;

    public T Pick<T>(IReadOnlyList<T> choices) => choices[Below(choices.Count)];
}
