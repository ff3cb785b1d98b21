namespace Voidrim.Art.Sound;

/// <summary>The low half of everything that hits.</summary>
internal static class Boom
{
    /// <summary>A low tone that falls quickly to its rest, as a blow on something large.</summary>
    public static Buffer<float> Drop(double from, double to, double glide, Shape shape)
    {
        var layer = new Buffer<float>(Rate.Frames(shape.Seconds));
        var sound = layer.Span;
        for (var i = 0; i < sound.Length; i++)
        {
            var t = (double)i / Rate.Hz;

            // The way travelled by a frequency that falls exponentially from one value to the other.
            var turns = (to * t) + ((from - to) * glide * (1 - Math.Exp(-t / glide)));
            var angle = (float)(2 * Math.PI * (turns % 1));

            // Leaning the wave adds overtones: small speakers play those, and the ear supplies the bass.
            var loud = shape.At(t);
            sound[i] = MathF.Sin(angle + (0.9f * loud * MathF.Sin(angle))) * loud;
        }

        return layer;
    }

    /// <summary>Fire: noise that starts bright, darkens within its life and flickers on the way.</summary>
    /// <param name="heat">The frequency in hertz up to which it burns at first; it cools to <paramref name="ember"/>.</param>
    public static Buffer<float> Fire(Rng dice, double heat, double ember, double cooling, Shape shape)
    {
        var layer = new Buffer<float>(Rate.Frames(shape.Seconds));
        var sound = layer.Span;
        Filter colour = default, flicker = default;
        flicker.Tune(14);
        float lift = 1;
        for (var i = 0; i < sound.Length; i++)
        {
            var t = (double)i / Rate.Hz;
            if (i % 16 == 0)
            {
                var hz = ember + ((heat - ember) * Math.Exp(-t / cooling));
                colour.Tune(hz, 0.6);

                // The darker the fire, the less of the noise is left: lift it so that the shape alone decides the loudness.
                lift = (float)Math.Sqrt(6000 / (hz + 200));
            }

            var noise = (dice.Next() * 2) - 1;
            flicker.Run(noise);
            colour.Run(noise);
            sound[i] = MathF.Tanh(colour.Low * lift) * (1 + (flicker.Low * 16)) * shape.At(t);
        }

        return layer;
    }
}
