using Voidrim.Art.Sound;

namespace Voidrim.ArtSheet;

/// <summary>What can be measured on one sound.</summary>
internal sealed record Finding(string Name, string Kind, float[] Samples, double Milliseconds, bool Loops, double Loudness)
{
    /// <summary>Quieter than this, an edge is not heard as a click.</summary>
    private const double Inaudible = 0.001;

    public double Seconds => Samples.Length / 2.0 / SoundClip.Rate;

    public double Peak => Meter.Peak(Samples);

    /// <summary>A sound must rise from silence and return to it; a loop must run over its end as smoothly as it runs elsewhere.</summary>
    public bool Clean => Loops ? Seam <= 1 : Start < Inaudible && End < Inaudible;

    public double Start => Math.Max(Math.Abs(Samples[0]), Math.Abs(Samples[1]));

    public double End => Math.Max(Math.Abs(Samples[^2]), Math.Abs(Samples[^1]));

    /// <summary>How sharp the bend at the loop point is, against the sharpest one in the tenth of a second around it.</summary>
    public double Seam
    {
        get
        {
            int frames = Samples.Length / 2, near = SoundClip.Rate / 20;
            double sharpest = Enumerable.Range(-near, 2 * near).Where(i => Math.Abs(i) > 2).Max(i => Bend(i, frames));
            return Enumerable.Range(-2, 4).Max(i => Bend(i, frames)) / sharpest;
        }
    }

    private double Bend(int frame, int frames)
    {
        float At(int i) => Samples[(i + frames) % frames * 2];
        return Math.Abs(At(frame - 1) - (2 * At(frame)) + At(frame + 1));
    }
}
