namespace Voidrim.Art.Sound;

/// <summary>The last step of every sound: clean ends, the right loudness, no overload.</summary>
internal static class Master
{
    private const float Silence = 0.0003f;

    public static float[] Finish(float[] left, float[] right, double loudness)
    {
        var stereo = Trim(left, right);
        var gain = Math.Pow(10, (loudness - Meter.Loudest(stereo)) / 20);
        var fade = Math.Min(Rate.Frames(0.012), stereo.Length / 2);
        for (var i = 0; i < stereo.Length; i++)
        {
            var remaining = (stereo.Length - 1 - i) / 2;
            var end = remaining < fade ? (float)Shape.Ease((double)remaining / fade) : 1;
            stereo[i] = Ceiling((float)(stereo[i] * gain)) * end;
        }

        return stereo;
    }

    /// <summary>Leaves quiet sounds alone and bends loud ones so that they never reach full scale.</summary>
    public static float Ceiling(float x)
    {
        const float Knee = 0.6f, Top = 0.94f;
        var size = Math.Abs(x);
        return size <= Knee ? x : MathF.CopySign(Knee + ((Top - Knee) * MathF.Tanh((size - Knee) / (Top - Knee))), x);
    }

    /// <summary>Weaves both sides together and drops the silence at the end.</summary>
    private static float[] Trim(float[] left, float[] right)
    {
        var peak = Math.Max(left.Max(Math.Abs), right.Max(Math.Abs));
        var length = left.Length;
        while (length > 1 && Math.Abs(left[length - 1]) < peak * Silence && Math.Abs(right[length - 1]) < peak * Silence)
        {
            length--;
        }

        var stereo = new float[length * 2];
        for (var i = 0; i < length; i++)
        {
            stereo[2 * i] = left[i];
            stereo[(2 * i) + 1] = right[i];
        }

        return stereo;
    }
}
