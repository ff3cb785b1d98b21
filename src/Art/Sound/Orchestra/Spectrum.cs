namespace Voidrim.Art.Sound;

/// <summary>Lays out the harmonics of a <see cref="Weave"/> and turns them into sound.</summary>
internal sealed class Spectrum : IDisposable
{
    private const double Bin = (double)Rate.Hz / Weave.Size;

    private readonly Colour colour;
    private readonly Rng dice;
    private readonly Buffer<Complex32> soft = new(Weave.Size);
    private readonly Buffer<Complex32> bright = new(Weave.Size);

    public Spectrum(Colour colour, double hz)
    {
        this.colour = colour;
        dice = new(colour.Name, (int)(hz * 100));
        soft.Span.Clear();
        bright.Span.Clear();

        // The pitch moves by a hair so that every harmonic fits a whole number of times into the loop.
        Hz = Math.Round(hz / Bin) * Bin;
        for (var n = 1; n * Hz < 14000; n++)
        {
            Harmonic(n);
        }
    }

    public double Hz { get; }

    /// <summary>The soft and the bright version; the real parts are the left side, the imaginary parts the right one.</summary>
    public (Buffer<Complex32> Soft, Buffer<Complex32> Bright) Sound()
    {
        Parallel.Invoke(() => Fft.Inverse(soft.Span), () => Fft.Inverse(bright.Span));
        return (soft, bright);
    }

    public void Dispose()
    {
        soft.Dispose();
        bright.Dispose();
    }

    private void Harmonic(int n)
    {
        var hz = n * Hz;
        var (softLevel, brightLevel) = colour.Harmonic(n, hz);
        if (Math.Max(softLevel, brightLevel) < 0.0004)
        {
            return;
        }

        var centre = (int)Math.Round(hz / Bin);
        var core = Math.Sqrt(colour.Core);
        Put(centre, core * softLevel, core * brightLevel, 0);

        // The spread grows with the harmonic, until the highest ones are no more than breath.
        var width = Math.Max(hz * (Math.Pow(2, colour.Cents / 1200) - 1) * (1 + (0.05 * n)) / Bin, 0.4);
        var share = Math.Sqrt((1 - colour.Core) / (1.2533 * width));
        var reach = (int)(2.6 * width) + 1;
        for (var off = -Math.Min(reach, centre - 1); off <= reach; off++)
        {
            var level = share * Math.Exp(-off * off / (width * width));
            Put(centre + off, level * softLevel, level * brightLevel, colour.Width);
        }
    }

    /// <summary>
    /// One transform makes two real sounds at once, a left and a right one.
    /// Both versions share their phases, so that blending them works like opening a filter.
    /// </summary>
    private void Put(int bin, double softLevel, double brightLevel, double width)
    {
        var left = dice.Next() * 2 * Math.PI;
        var right = left + (((dice.Next() * 2) - 1) * Math.PI * width);
        var (sinL, cosL) = Math.SinCos(left);
        var (sinR, cosR) = Math.SinCos(right);
        var up = new Complex32((float)(cosL - sinR), (float)(sinL + cosR));
        var down = new Complex32((float)(cosL + sinR), (float)(cosR - sinL));
        soft[bin] += up * new Complex32((float)softLevel, 0);
        soft[Weave.Size - bin] += down * new Complex32((float)softLevel, 0);
        bright[bin] += up * new Complex32((float)brightLevel, 0);
        bright[Weave.Size - bin] += down * new Complex32((float)brightLevel, 0);
    }
}
