namespace Voidrim.Engine;

/// <summary>A sound that is being played.</summary>
public sealed class PlayingSound
{
    private readonly float left;
    private readonly float right;
    private volatile bool stopped;
    private int next;

    internal PlayingSound(Node? owner, float volume, float pan, bool loops)
    {
        Owner = owner;
        Loops = loops;
        left = volume * MathF.Min(1, 1 - pan) / short.MaxValue;
        right = volume * MathF.Min(1, 1 + pan) / short.MaxValue;
    }

    public bool IsOver => stopped || Owner is { Alive: false } || (!Loops && next >= Samples.Length && Samples.Length > 0);

    internal Node? Owner { get; }

    internal bool Loops { get; }

    internal short[] Samples { get; set; } = [];

    public void Stop() => stopped = true;

    internal void AddTo(Span<float> stereo)
    {
        if (IsOver)
        {
            return;
        }

        for (var i = 0; i + 1 < stereo.Length; i += 2)
        {
            if (next + 1 >= Samples.Length)
            {
                if (!Loops || Samples.Length < 2)
                {
                    next = Samples.Length;
                    return;
                }

                next = 0;
            }

            stereo[i] += Samples[next++] * left;
            stereo[i + 1] += Samples[next++] * right;
        }
    }
}
