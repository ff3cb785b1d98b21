/*
 * Keeps a coarse, blurred copy of a depth map and tells from it how open a point is. The
 * constructor takes one depth per block through Shrink, then SmoothLines blurs rows and columns in
 * turn, passing the values between two buffers. Openness only reads the finished mean, so the
 * depth map is not needed after construction.
 */
namespace Voidrim.Art.Solids;

/// <summary>
/// Finds the places that lie lower than what is around them and therefore get little light.
/// It compares the depth of a point with the mean depth of its neighbourhood.
/// </summary>
internal sealed class Hollows : IDisposable
{
    // The mean is smooth, so one value for a block of samples is enough.
    private const int Block = 4;
    private const int Reach = 3;

    private readonly int width;
    private readonly int height;
    private readonly Buffer<float> mean;
    private readonly float strength;

    public Hollows(DepthMap depth, float scale)
    {
        width = (depth.Width + Block - 1) / Block;
        height = (depth.Height + Block - 1) / Block;
        // Turns a difference of depth into lost light: at scale 60 it is 2, so a point 0.1 below
        // the mean keeps 0.8.
        strength = scale / (Block * Reach * 2.5f);
        mean = new(width * height);
        Shrink(depth);
        using var lines = new Buffer<float>(width * height);
        // Each round ends with its result back in mean; the second one softens the box-shaped blur
        // of the first.
        for (var i = 0; i < 2; i++)
        {
            SmoothLines(mean.Span, lines.Span, width, height, 1, width);
            SmoothLines(lines.Span, mean.Span, height, width, width, 1);
        }
    }

    public void Dispose() => mean.Dispose();

    public float Openness(int x, int y, float depth)
    {
        Span<float> mean = this.mean.Span;
        // Block centres lie half a block in, so x = 6 falls exactly on block 1. The upper limit
        // keeps the neighbours to the right and below inside the grid.
        float u = Math.Clamp((x / (float)Block) - 0.5f, 0, width - 1.001f), v = Math.Clamp((y / (float)Block) - 0.5f, 0, height - 1.001f);
        var at = ((int)v * width) + (int)u;
        int right = width > 1 ? 1 : 0, below = height > 1 ? width : 0;
        u -= (int)u;
        v -= (int)v;
        var around = ((mean[at] * (1 - u)) + (mean[at + right] * u)) * (1 - v)
            + (((mean[at + below] * (1 - u)) + (mean[at + below + right] * u)) * v);
        // Points above the mean stay at 1; deep ones never fall below 0.2.
        return 1 - Math.Clamp((around - depth) * strength, 0, 0.8f);
    }

    private void Shrink(DepthMap depth)
    {
        // Stands in for empty samples: a negative infinity would turn the running sum in
        // SmoothLines into NaN.
        var floor = float.MaxValue;
        foreach (var d in depth.Depth.Span)
        {
            if (d != DepthMap.Empty)
            {
                floor = MathF.Min(floor, d);
            }
        }

        Span<float> result = mean.Span;
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
            {
                var d = depth.Depth[(Math.Min((y * Block) + 1, depth.Height - 1) * depth.Width) + Math.Min(
                    (x * Block) + 1, depth.Width - 1)];
                result[(y * width) + x] = d == DepthMap.Empty ? floor : d;
            }
        }
    }

    private static void SmoothLines(ReadOnlySpan<float> values, Span<float> result, int length, int lines, int step, int lineStep)
    {
        for (var line = 0; line < lines; line++)
        {
            var start = line * lineStep;
            float sum = 0;
            // The first window is centred on element 0; places beyond the end repeat the border
            // value, so element 0 counts four times.
            for (var i = -Reach; i <= Reach; i++)
            {
                sum += values[start + (Math.Clamp(i, 0, length - 1) * step)];
            }

            for (var i = 0; i < length; i++)
            {
                result[start + (i * step)] = sum / ((Reach * 2) + 1);
                // Slides the window by one: at i = 0 element 4 enters and one copy of element 0
                // leaves. It reads values already passed, so result must be another buffer.
                sum += values[start + (Math.Min(i + Reach + 1, length - 1) * step)] - values[start + (Math.Max(i - Reach, 0) * step)];
            }
        }
    }
}
