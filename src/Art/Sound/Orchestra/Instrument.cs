namespace Voidrim.Art.Sound;

/// <summary>A note as an instrument gets it: times in frames, the force of the player from 0 to 1.</summary>
/// <param name="Seed">Makes two equal notes sound a little different.</param>
internal readonly record struct Stroke(long Start, int Length, int Pitch, float Force, float Pan, int Seed);

/// <summary>
/// Plays notes without remembering anything between two calls: any stretch of any note can be made at any time.
/// That is what lets music start anywhere, loop without a seam and be made by several threads at once.
/// </summary>
internal abstract class Instrument
{
    /// <summary>How many frames the note is heard, counted from its start.</summary>
    public abstract int Duration(in Stroke stroke);

    /// <summary>Adds a stretch of the note to both sides.</summary>
    /// <param name="from">The first frame of the stretch, counted from the start of the note; never negative.</param>
    public abstract void Add(in Stroke stroke, int from, Span<float> left, Span<float> right);

    protected static (float Left, float Right) Balance(float pan)
    {
        var (sin, cos) = MathF.SinCos((pan + 1) * MathF.PI / 4);
        return (cos * 1.414f, sin * 1.414f);
    }
}
