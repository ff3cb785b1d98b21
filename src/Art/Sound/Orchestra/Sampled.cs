namespace Voidrim.Art.Sound;

/// <summary>Struck and plucked instruments: each pitch is made once in a few versions, then played as often as the music wants.</summary>
/// <param name="make">Gives the sound of a pitch; the number says which version.</param>
/// <param name="byForce">Harder strokes take higher versions; otherwise the versions just take turns.</param>
internal sealed class Sampled(Func<int, int, Buffer<float>> make, int versions = 1, bool byForce = false) : Instrument
{
    private const float Scale = 1f / 32000;

    /// <summary>Below this part of its peak a note is lost in the hall.</summary>
    private const float Lost = 0.003f;

    public static readonly Recent<(Func<int, int, Buffer<float>> Make, int Pitch, int Version), short[]> Notes =
        new(note => Keep(note.Make(note.Pitch, note.Version)));

    public override int Duration(in Stroke stroke) => Sound(stroke).Length;

    public override void Add(in Stroke stroke, int from, Span<float> left, Span<float> right)
    {
        ReadOnlySpan<short> sound = Sound(stroke).AsSpan(from);
        var count = Math.Min(sound.Length, left.Length);
        var (toLeft, toRight) = Balance(stroke.Pan);
        toLeft *= stroke.Force * Scale;
        toRight *= stroke.Force * Scale;
        for (var i = 0; i < count; i++)
        {
            left[i] += sound[i] * toLeft;
            right[i] += sound[i] * toRight;
        }
    }

    private short[] Sound(in Stroke stroke)
    {
        var version = byForce ? Math.Clamp((int)(stroke.Force * versions), 0, versions - 1) : (stroke.Seed & int.MaxValue) % versions;
        return Notes.Get((make, stroke.Pitch, version));
    }

    /// <summary>Notes are kept in half the space and without their last whisper.</summary>
    private static short[] Keep(Buffer<float> note)
    {
        using var made = note;
        ReadOnlySpan<float> sound = made.Span;
        var lost = Master.PeakOf(sound) * Lost;
        var length = sound.Length;
        while (length > 0 && Math.Abs(sound[length - 1]) <= lost)
        {
            length--;
        }

        var fade = Math.Min(length, Rate.Frames(0.08));
        var kept = new short[length];
        for (var i = 0; i < length; i++)
        {
            var end = Shape.Ease((double)(length - i) / fade);
            kept[i] = (short)Math.Clamp(sound[i] * end / Scale, short.MinValue, short.MaxValue);
        }

        return kept;
    }
}
