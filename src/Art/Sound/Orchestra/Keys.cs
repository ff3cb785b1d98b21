namespace Voidrim.Art.Sound;

/// <summary>The tuned instruments that are struck or plucked.</summary>
internal static class Keys
{
    private const float Level = 0.4f;

    public static float[] Piano(int pitch, int force)
    {
        var hz = Pitch.Hz(pitch);
        var brightness = (700 + (700 * force)) * (1 + (hz / 900));
        var ring = Math.Clamp(6 * Math.Pow(261 / hz, 0.5), 2, 8);
        var note = Struck.LentTone(Body.String(hz, 0.12, brightness, 0.22), hz, ring, 0.004 - (0.0015 * force));

        // The key's own knock makes it a thing of wood and felt.
        var knock = Boom.Fire(new Rng("knock", pitch), 500 + (250 * force), 200, 0.02, new(0.003, 0.004, 0.09));
        for (var i = 0; i < knock.Length; i++)
        {
            note[i] += knock[i] * 0.05f;
        }

        return Even(note);
    }

    public static float[] Harp(int pitch, int version)
    {
        var hz = Pitch.Hz(pitch);
        var ring = Math.Clamp(3.4 * Math.Pow(261 / hz, 0.5), 1, 5);
        return Even(Struck.LentTone(Body.String(hz, 0.3, 2600, 0.5), hz, ring, 0.0015));
    }

    public static float[] Mallet(int pitch, int version) =>
        Even(Struck.LentTone(Body.Metal, Pitch.Hz(pitch), Math.Clamp(2.2 * Math.Pow(261 / Pitch.Hz(pitch), 0.5), 0.7, 3.5), 0.004));

    public static float[] Bell(int pitch, int version) =>
        Even(Struck.LentTone(Body.Glass, Pitch.Hz(pitch), Math.Clamp(4.5 * Math.Pow(523 / Pitch.Hz(pitch), 0.5), 1.5, 6), 0.004));

    /// <summary>Makes all keys of an instrument equally strong, measured over the first fifth of a second.</summary>
    private static float[] Even(float[] note)
    {
        ReadOnlySpan<float> first = note.AsSpan(0, Math.Min(note.Length, Rate.Frames(0.2)));
        float power = 0;
        foreach (var x in first)
        {
            power += x * x;
        }

        var gain = Level * 0.4f / MathF.Sqrt((power / first.Length) + 1e-9f);
        for (var i = 0; i < note.Length; i++)
        {
            note[i] *= gain;
        }

        return note;
    }
}
