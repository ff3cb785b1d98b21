/*
 * Turns two float channels into interleaved 16-bit samples at a requested loudness. Finish drops
 * the quiet tail, measures what is left with Meter, then applies gain, Ceiling and a fade at the
 * end, in that order. Loud peaks are bent after the measurement, so a strongly limited sound can
 * end up quieter than requested.
 */
namespace Voidrim.Art.Sound;

/// <summary>The last step of every sound: clean ends, the right loudness, no overload.</summary>
internal static class Master
{
    private const float Silence = 0.0003f;

    /// <returns>Left and right samples in turn.</returns>
    public static short[] Finish(ReadOnlySpan<float> left, ReadOnlySpan<float> right, double loudness)
    {
        // The left side sets the length, so the right one must be at least as long.
        var length = LengthOf(left, right);
        using var both = new Buffer<float>(length * 2);
        var stereo = both.Span;
        for (var i = 0; i < length; i++)
        {
            stereo[2 * i] = left[i];
            stereo[(2 * i) + 1] = right[i];
        }

        // Decibels to a factor: 6 dB too quiet gives about 2.
        var gain = Math.Pow(10, (loudness - Meter.Loudest(stereo)) / 20);
        var fade = Math.Min(Rate.Frames(0.012), length);
        var samples = new short[stereo.Length];
        for (var i = 0; i < stereo.Length; i++)
        {
            // Halving gives both samples of a frame the same fade; the last frame gets 0.
            var remaining = (stereo.Length - 1 - i) / 2;
            var end = remaining < fade ? (float)Shape.Ease((double)remaining / fade) : 1;
            var sample = Ceiling((float)(stereo[i] * gain)) * end;
            samples[i] = (short)MathF.Round(Math.Clamp(sample, -1, 1) * short.MaxValue);
        }

        return samples;
    }

    /// <summary>Leaves quiet sounds alone and bends loud ones so that they never reach full scale.</summary>
    public static float Ceiling(float x)
    {
        const float Knee = 0.6f, Top = 0.94f;
        var size = Math.Abs(x);
        // The curve leaves the knee at slope 1, so there is no corner: 0.94 becomes about 0.86.
        return size <= Knee ? x : MathF.CopySign(Knee + ((Top - Knee) * MathF.Tanh((size - Knee) / (Top - Knee))), x);
    }

    public static float PeakOf(ReadOnlySpan<float> side)
    {
        var peak = 0f;
        foreach (var x in side)
        {
            peak = Math.Max(peak, Math.Abs(x));
        }

        return peak;
    }

    /// <summary>Without the silence at the end.</summary>
    private static int LengthOf(ReadOnlySpan<float> left, ReadOnlySpan<float> right)
    {
        // Relative to the louder side's peak, about 70 dB down; an all-zero sound keeps its
        // length, since nothing is below 0.
        var silence = Math.Max(PeakOf(left), PeakOf(right)) * Silence;
        var length = left.Length;
        while (length > 1 && Math.Abs(left[length - 1]) < silence && Math.Abs(right[length - 1]) < silence)
        {
            length--;
        }

        return length;
    }
}
