namespace Voidrim.Art.Sound;

/// <summary>Measures loudness as ears hear it: bass counts less, presence counts more (ITU-R BS.1770).</summary>
public static class Meter
{
    /// <summary>The loudest fifth of a second in LUFS, which is how loud a short sound seems.</summary>
    public static double Loudest(ReadOnlySpan<float> stereo) => Windows(stereo, 0.2).Max();

    /// <summary>The mean loudness in LUFS, without the parts that are far below it.</summary>
    public static double Mean(ReadOnlySpan<float> stereo)
    {
        List<double> blocks = Windows(stereo, 0.4);
        var first = MeanOf(blocks.Where(b => b > -70));
        return MeanOf(blocks.Where(b => b > first - 10));
    }

    public static double Peak(ReadOnlySpan<float> stereo)
    {
        float peak = 0;
        foreach (var x in stereo)
        {
            peak = Math.Max(peak, Math.Abs(x));
        }

        return 20 * Math.Log10(Math.Max(peak, 1e-9));
    }

    private static double MeanOf(IEnumerable<double> blocks) =>
        10 * Math.Log10(blocks.Select(b => Math.Pow(10, b / 10)).DefaultIfEmpty(1e-9).Average());

    /// <summary>Loudness of overlapping windows, four to a window's length. A shorter sound fills its window with silence.</summary>
    private static List<double> Windows(ReadOnlySpan<float> stereo, double seconds)
    {
        var quarter = Rate.Frames(seconds / 4);
        var left = new Ear();
        var right = new Ear();
        var last = new double[4];
        double sum = 0;
        var count = 0;
        var windows = new List<double>();
        for (var i = 0; i + 1 < stereo.Length; i += 2)
        {
            float l = left.Hear(stereo[i]), r = right.Hear(stereo[i + 1]);
            sum += (l * l) + (r * r);
            var end = i + 3 >= stereo.Length;
            if (++count % quarter == 0 || end)
            {
                last[windows.Count % 4] = sum;
                sum = 0;
                windows.Add(-0.691 + (10 * Math.Log10(Math.Max(last.Sum() / (4 * quarter), 1e-12))));
            }
        }

        return windows.Count == 0 ? [-120] : windows;
    }

    private sealed class Ear
    {
        private double a1, a2, b1, b2;

        public float Hear(float x)
        {
            var shelf = x + (1.69065929318241 * a1) - (0.73248077421585 * a2);
            var bright = (1.53512485958697 * shelf) - (2.69169618940638 * a1) + (1.19839281085285 * a2);
            a2 = a1;
            a1 = shelf;
            var cut = bright + (1.99004745483398 * b1) - (0.99007225036621 * b2);
            var y = cut - (2 * b1) + b2;
            b2 = b1;
            b1 = cut;
            return (float)y;
        }
    }
}
