using System.Runtime.Intrinsics;

namespace Voidrim.Art.Sound;

/// <summary>
/// A few seconds of endless sound for one pitch. Every harmonic has a steady core and, around it, a narrow band
/// with random phases, as if many players held the same note; the end runs into the beginning without a seam.
/// Each frame carries a soft and a bright version to blend between.
/// </summary>
internal sealed class Weave
{
    public const int Size = 1 << 17;

    /// <summary>Frames are kept as small whole numbers, half the memory of fractions; this turns them back.</summary>
    private const float Scale = 1f / 32000;

    /// <summary>
    /// Soft left, soft right, bright left, bright right. The last frame repeats the first, which spares the reader a test.
    /// </summary>
    private readonly Vector64<short>[] frames;

    public Weave(Colour colour, double hz)
    {
        using var spectrum = new Spectrum(colour, hz);
        Hz = spectrum.Hz;
        (Buffer<Complex32> softSound, Buffer<Complex32> brightSound) = spectrum.Sound();
        ReadOnlySpan<Complex32> soft = softSound.Span, bright = brightSound.Span;
        float softGain = Gain(soft), brightGain = Gain(bright);
        frames = new Vector64<short>[Size + 1];
        for (var i = 0; i <= Size; i++)
        {
            Complex32 s = soft[i % Size], b = bright[i % Size];
            frames[i] = Vector64.Create(Whole(s.Re * softGain), Whole(s.Im * softGain), Whole(b.Re * brightGain), Whole(b.Im * brightGain));
        }
    }

    /// <summary>The exact pitch, a hair beside the one that was asked for.</summary>
    public double Hz { get; }

    /// <summary>The sound between two frames.</summary>
    public Vector128<float> At(double place)
    {
        var frame = (int)place;
        Vector128<float> here = Read(frame), next = Read(frame + 1);
        return here + ((next - here) * (float)(place - frame));
    }

    private Vector128<float> Read(int frame) => Vector128.ConvertToSingle(Vector128.WidenLower(frames[frame].ToVector128Unsafe())) * Scale;

    private static short Whole(float x) => (short)Math.Clamp(x / Scale, short.MinValue, short.MaxValue);

    private static float Gain(ReadOnlySpan<Complex32> sound)
    {
        double power = 0;
        foreach (var x in sound)
        {
            power += (x.Re * x.Re) + (x.Im * x.Im);
        }

        return (float)(0.1 / Math.Sqrt((power / (2 * Size)) + 1e-12));
    }
}
