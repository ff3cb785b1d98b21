using System.Collections.Concurrent;

namespace Voidrim.Art.Sound;

/// <summary>Music that is made while it plays: a background thread stays two seconds ahead of the listener.</summary>
public sealed class MusicStream : IDisposable
{
    /// <summary>Larger blocks would be large objects, which only the rare full collections free.</summary>
    private const int BlockFrames = SoundClip.Rate / 8;

    private const int Ahead = 16;

    private const double FadeSeconds = 1.2;

    private readonly BlockingCollection<float[]> blocks = new(Ahead);

    /// <summary>Blocks that have been heard, to be filled anew.</summary>
    private readonly ConcurrentQueue<float[]> heard = new();
    private readonly CancellationTokenSource stop = new();
    private float[] current = [];
    private int used;
    private float volume;
    private volatile bool leaving;

    internal MusicStream(string name, Track track)
    {
        Name = name;
        new Thread(() => Make(track)) { IsBackground = true, Name = $"Music {name}", Priority = ThreadPriority.BelowNormal }.Start();
    }

    public string Name { get; }

    /// <summary>True after <see cref="FadeOut"/> has become silence; the stream may then be disposed of.</summary>
    public bool Silent => leaving && volume <= 0;

    /// <summary>Lets the music leave softly, for instance while another track comes in.</summary>
    public void FadeOut() => leaving = true;

    /// <summary>Fills left and right samples in turn. Never waits, so the audio thread may call it; the first moments are silent.</summary>
    public void Read(Span<float> stereo)
    {
        const float Step = (float)(1 / (FadeSeconds * SoundClip.Rate));
        for (var i = 0; i + 1 < stereo.Length; i += 2)
        {
            if (used == current.Length)
            {
                if (!blocks.TryTake(out var next))
                {
                    // A track that leaves is not composed any further, so no more will come.
                    volume = leaving ? 0 : volume;
                    stereo[i..].Clear();
                    return;
                }

                if (current.Length > 0)
                {
                    heard.Enqueue(current);
                }

                current = next;
                used = 0;
            }

            volume = Math.Clamp(volume + (leaving ? -Step : Step), 0, 1);
            stereo[i] = current[used++] * volume;
            stereo[i + 1] = current[used++] * volume;
        }
    }

    public void Dispose() => stop.Cancel();

    private void Make(Track track)
    {
        var player = new Player(track, 0, repeat => Math.Max(0, repeat));
        try
        {
            while (!leaving)
            {
                var block = heard.TryDequeue(out var old) ? old : new float[BlockFrames * 2];
                player.Read(block);
                blocks.Add(block, stop.Token);
            }
        }
        catch (OperationCanceledException)
        {
            // Disposed of: nobody listens any more.
        }

        Music.ForgetEarlierTracks();
    }
}
