/*
 * Holds one sound's samples and place, and adds them to the mix block by block until it is over.
 * Stopping, or the owner's end, begins a short fade.
 */
namespace Voidrim.Engine;

/// <summary>A sound that is being played.</summary>
public sealed class PlayingSound
{
    /// <summary>Cut off at once, a sound would click.</summary>
    private const float LeavingSeconds = 0.08f;

    private readonly float left;
    private readonly float right;
    private volatile bool stopped;
    private float gain = 1;
    private int next;

    internal PlayingSound(Node? owner, float volume, float pan)
    {
        Owner = owner;
        // Pan 0 leaves both sides full; 1 silences the left. The division brings 16-bit samples to
        // about -1 to 1.
        left = volume * MathF.Min(1, 1 - pan) / short.MaxValue;
        right = volume * MathF.Min(1, 1 + pan) / short.MaxValue;
    }

    /// <summary>
    /// Without samples it still waits to be made, and is over only if told to leave.
    /// </summary>
    public bool IsOver => (IsLeaving && (next == 0 || gain <= 0)) || (Samples.Length > 0 && next + 1 >= Samples.Length);

    internal Node? Owner { get; }

    internal short[] Samples { get; set; } = [];

    private bool IsLeaving => stopped || Owner is { Alive: false };

    public void Stop() => stopped = true;

    internal void AddTo(Span<float> stereo)
    {
        // 1 / 3840, so the fade lasts 3840 pairs.
        const float Step = 1 / (LeavingSeconds * SoundMixer.Rate);
        var fall = IsLeaving ? Step : 0;
        for (var i = 0; i + 1 < stereo.Length && !IsOver; i += 2)
        {
            stereo[i] += Samples[next++] * left * gain;
            stereo[i + 1] += Samples[next++] * right * gain;
            gain -= fall;
        }
    }
}
