/*
 * Builds single notes from a pitch number: a modelled body is struck, Even brings the note to a
 * common strength, and the buffer goes to the caller, who then owns it. The methods have the shape
 * that Sampled takes as its maker, and its Keep disposes of the buffer after copying it. No state
 * is held here between two notes.
 */
namespace Voidrim.Art.Sound;

/// <summary>The tuned instruments that are struck or plucked.</summary>
internal static class Keys
{
    private const float Level = 0.4f;

    public static Buffer<float> Piano(int pitch, int force)
    {
        var hz = Pitch.Hz(pitch);
        var brightness = (700 + (700 * force)) * (1 + (hz / 900));
        // Low strings ring longer, by the root of the pitch: 261 Hz gives 6, 1044 Hz gives 3, and
        // 130 Hz would give 8.5 but is held at 8.
        var ring = Math.Clamp(6 * Math.Pow(261 / hz, 0.5), 2, 8);
        var note = Struck.Tone(Body.String(hz, 0.12, brightness, 0.22), hz, ring, 0.004 - (0.0015 * force));

        // The key's own knock makes it a thing of wood and felt.
        using var knock = Boom.Fire(new Rng("knock", pitch), 500 + (250 * force), 200, 0.02, new(0.003, 0.004, 0.09));
        Span<float> sound = note.Span, wood = knock.Span;
        // The loop runs over the knock, so the note must be at least as long or the index fails.
        for (var i = 0; i < wood.Length; i++)
        {
            sound[i] += wood[i] * 0.05f;
        }

        return Even(note);
    }

    public static Buffer<float> Harp(int pitch, int version)
    {
        var hz = Pitch.Hz(pitch);
        var ring = Math.Clamp(3.4 * Math.Pow(261 / hz, 0.5), 1, 5);
        return Even(Struck.Tone(Body.String(hz, 0.3, 2600, 0.5), hz, ring, 0.0015));
    }

    public static Buffer<float> Mallet(int pitch, int version) =>
        Even(Struck.Tone(Body.Metal, Pitch.Hz(pitch), Math.Clamp(2.2 * Math.Pow(261 / Pitch.Hz(pitch), 0.5), 0.7, 3.5), 0.004));

    public static Buffer<float> Bell(int pitch, int version) =>
        Even(Struck.Tone(Body.Glass, Pitch.Hz(pitch), Math.Clamp(4.5 * Math.Pow(523 / Pitch.Hz(pitch), 0.5), 1.5, 6), 0.004));

    /// <summary>Makes all keys of an instrument equally strong, measured over the first fifth of a second.</summary>
    private static Buffer<float> Even(Buffer<float> note)
    {
        var sound = note.Span;
        ReadOnlySpan<float> first = sound[..Math.Min(sound.Length, Rate.Frames(0.2))];
        float power = 0;
        foreach (var x in first)
        {
            power += x * x;
        }

        // The target is 0.4 * 0.4 = 0.16 as root mean square, so a beginning at 0.08 is doubled.
        // The tiny term keeps a silent note from dividing by zero.
        var gain = Level * 0.4f / MathF.Sqrt((power / first.Length) + 1e-9f);
        for (var i = 0; i < sound.Length; i++)
        {
            sound[i] *= gain;
        }

        return note;
    }
}
