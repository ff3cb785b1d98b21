namespace Voidrim.Art.Sound;

/// <summary>A two-pole filter whose frequency may move while it runs; it stays stable when swept fast.</summary>
internal struct Filter
{
    private float g, k, a1, a2, a3, s1, s2;

    public float Low { get; private set; }

    public float Band { get; private set; }

    public float High { get; private set; }

    /// <summary>Resonance 0.7 is flat; higher values ring at the frequency.</summary>
    public void Tune(double hz, double resonance = 0.7)
    {
        g = (float)Math.Tan(Math.PI * Math.Clamp(hz, 10, Rate.Hz * 0.45) / Rate.Hz);
        k = (float)(1 / resonance);
        a1 = 1 / (1 + (g * (g + k)));
        a2 = g * a1;
        a3 = g * a2;
    }

    public void Run(float input)
    {
        var v3 = input - s2;
        var band = (a1 * s1) + (a2 * v3);
        var low = s2 + (a2 * s1) + (a3 * v3);
        s1 = (2 * band) - s1;
        s2 = (2 * low) - s2;
        Low = low;
        Band = band * k;
        High = input - (k * band) - low;
    }
}
