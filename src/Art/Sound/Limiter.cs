namespace Voidrim.Art.Sound;

/// <summary>
/// The last step of the game's own mixer. When many sounds meet, it turns the sum down at once and lets it
/// come back slowly, so a great battle stays clear and never clips.
/// </summary>
public sealed class Limiter
{
    private const float Top = 0.8f;

    private const float ReturnSeconds = 0.25f;

    private float gain = 1;

    /// <summary>Works on left and right samples in turn, in place.</summary>
    public void Apply(Span<float> stereo)
    {
        const float Back = 1 / (ReturnSeconds * SoundClip.Rate);
        for (var i = 0; i + 1 < stereo.Length; i += 2)
        {
            var peak = Math.Max(Math.Abs(stereo[i]), Math.Abs(stereo[i + 1]));
            gain += (1 - gain) * Back;
            if (peak * gain > Top)
            {
                // Most of the way in a few samples; the ceiling takes care of the rest without a corner.
                gain += ((Top / peak) - gain) * 0.2f;
            }

            stereo[i] = Master.Ceiling(stereo[i] * gain);
            stereo[i + 1] = Master.Ceiling(stereo[i + 1] * gain);
        }
    }
}
