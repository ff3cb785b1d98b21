namespace Voidrim.Art.Sound;

/// <summary>The synthesiser of the interface: few harmonics, no edge.</summary>
internal static class Warm
{
    /// <summary>A tone that glides from one pitch to another.</summary>
    /// <param name="glide">The time in seconds in which most of the way is done; 0 starts on the second pitch.</param>
    /// <param name="bright">How strong the harmonics are, 0 (a pure tone) to 1.</param>
    /// <param name="sway">Vibrato in semitones.</param>
    public static Buffer<float> Tone(double from, double to, double glide, Shape shape, float bright = 0.4f, double sway = 0)
    {
        var layer = new Buffer<float>(Rate.Frames(shape.Seconds));
        var sound = layer.Span;
        double phase = 0;
        var total = 1 / (1 + bright);
        for (var i = 0; i < sound.Length; i++)
        {
            var t = (double)i / Rate.Hz;
            var note = glide > 0 ? to + ((from - to) * Math.Exp(-t / glide)) : to;
            if (sway > 0)
            {
                note += sway * Math.Sin(2 * Math.PI * 5.3 * t) * Math.Min(1, t * 4);
            }

            phase += Pitch.Hz(note) / Rate.Hz;
            phase -= Math.Floor(phase);

            // Harmonics by repeated turning: sin(2a) = 2 sin a cos a, and so on. They fade faster than the main tone.
            var (sin, cos) = MathF.SinCos((float)(2 * Math.PI * phase));
            var loud = shape.At(t);
            var colour = bright * MathF.Sqrt(loud);
            var second = 2 * sin * cos;
            var third = (3 * sin) - (4 * sin * sin * sin);
            var fourth = 2 * second * (1 - (2 * sin * sin));
            sound[i] = (sin + (colour * ((0.45f * second) + (0.28f * third) + (0.12f * fourth)))) * total * loud;
        }

        return layer;
    }

    /// <summary>The same with note names and no glide.</summary>
    public static Buffer<float> Tone(string note, Shape shape, float bright = 0.4f)
    {
        var pitch = Pitch.Read(note);
        return Tone(pitch, pitch, 0, shape, bright);
    }
}
