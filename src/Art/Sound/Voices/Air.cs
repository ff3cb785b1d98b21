namespace Voidrim.Art.Sound;

/// <summary>Moving air: noise in a band that travels from one frequency to another.</summary>
internal static class Air
{
    /// <summary>How often, in frames, the band moves.</summary>
    private const int Step = 16;

    /// <param name="focus">1 is a wide band of breath, 6 nearly whistles.</param>
    /// <param name="bend">Above 1 the band moves late, below 1 it moves early.</param>
    public static Buffer<float> Sweep(Rng dice, double from, double to, Shape shape, double focus = 1, double bend = 1)
    {
        var layer = new Buffer<float>(Rate.Frames(shape.Seconds));
        var sound = layer.Span;
        Filter first = default, second = default;
        var scale = (float)Math.Sqrt(3000 / Math.Max(from, to) * Math.Max(focus, 0.7)) * 1.6f;
        for (var i = 0; i < sound.Length; i++)
        {
            if (i % Step == 0)
            {
                var way = Math.Pow((double)i / sound.Length, bend);
                var hz = from * Math.Pow(to / from, way);
                first.Tune(hz, focus);
                second.Tune(hz, focus);
            }

            first.Run((dice.Next() * 2) - 1);
            second.Run(first.Band);
            sound[i] = second.Band * scale * shape.At((double)i / Rate.Hz);
        }

        return layer;
    }
}
