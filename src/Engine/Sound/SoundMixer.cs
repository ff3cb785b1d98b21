namespace Voidrim.Engine;

/// <summary>
/// Plays sounds and one piece of music by name. The main thread says what to play, the thread of the sound device reads the mix.
/// </summary>
public sealed class SoundMixer
{
    /// <summary>A sound that took longer to make than this would come too late for what it belongs to.</summary>
    private const double LateSeconds = 0.5;

    private readonly Lock mixing = new();
    private readonly List<PlayingSound> playing = [];
    private readonly List<IMusic> music = [];
    private readonly Dictionary<string, int> takes = [];
    private readonly Action<Span<float>>? finish;
    private readonly ISoundSource? source;
    private float[] silent = [];
    private bool musicOn = true;

    /// <param name="source">Null for a stage without sound, such as in most tests.</param>
    /// <param name="finish">Works on the sum before it is heard, such as a limiter.</param>
    public SoundMixer(ISoundSource? source = null, Action<Span<float>>? finish = null)
    {
        this.source = source;
        this.finish = finish;
    }

    /// <summary>Tells each sound that is asked for, heard or not.</summary>
    public event Action<string>? Asked;

    public bool SoundsOn { get; set; } = true;

    /// <summary>Music that is off runs on silently, and comes back where it is by then.</summary>
    public bool MusicOn
    {
        get => musicOn;
        set
        {
            musicOn = value;
            if (value && music.Count == 0 && Music.Length > 0)
            {
                Begin(Music);
            }
        }
    }

    /// <summary>The track that was asked for last.</summary>
    public string Music { get; private set; } = "";

    /// <summary>Where the mix is heard, if anywhere.</summary>
    internal SoundDevice? Device { get; set; }

    /// <param name="owner">The sound stays unheard if this is gone or hidden by the time it is ready.</param>
    /// <param name="pan">-1 is left, 1 is right.</param>
    public PlayingSound Play(string name, Node? owner = null, float volume = 1, float pan = 0, bool loop = false)
    {
        Asked?.Invoke(name);
        var sound = new PlayingSound(owner, volume, pan, loop);
        if (source is null || !SoundsOn)
        {
            sound.Stop();
            return sound;
        }

        var take = takes[name] = takes.GetValueOrDefault(name) + 1;
        var asked = Environment.TickCount64;
        Task.Run(() => Make(source, name, take, sound, asked));
        return sound;
    }

    /// <summary>Lets the running track fade out and another one in. The same name goes on playing; an empty one ends the music.</summary>
    public void PlayMusic(string name)
    {
        if (Music == name)
        {
            return;
        }

        Music = name;
        lock (mixing)
        {
            music.ForEach(track => track.FadeOut());
        }

        if (musicOn && name.Length > 0)
        {
            Begin(name);
        }
    }

    /// <summary>The next part of what is heard, left and right in turn. Called by the thread of the sound device.</summary>
    public void Read(Span<float> stereo)
    {
        stereo.Clear();
        if (silent.Length < stereo.Length)
        {
            silent = new float[stereo.Length];
        }

        lock (mixing)
        {
            foreach (var track in music)
            {
                var part = silent.AsSpan(0, stereo.Length);
                track.Read(part);
                if (musicOn)
                {
                    Add(stereo, part);
                }
            }

            foreach (var sound in playing)
            {
                sound.AddTo(stereo);
            }

            playing.RemoveAll(static sound => sound.IsOver);
            for (var i = music.Count - 1; i >= 0; i--)
            {
                if (music[i].IsSilent)
                {
                    music[i].Dispose();
                    music.RemoveAt(i);
                }
            }
        }

        finish?.Invoke(stereo);
    }

    internal void Rest() => source?.Rest();

    private static void Add(Span<float> sum, ReadOnlySpan<float> part)
    {
        for (var i = 0; i < sum.Length; i++)
        {
            sum[i] += part[i];
        }
    }

    private void Make(ISoundSource from, string name, int take, PlayingSound sound, long asked)
    {
        try
        {
            if (from.Make(name, take) is not { } samples)
            {
                Log.WarnOnce($"No sound is called \"{name}\"");
                sound.Stop();
                return;
            }

            // Endless sounds, such as a beam's, are worth a late start.
            var isLate = !sound.Loops && Environment.TickCount64 - asked > LateSeconds * 1000;
            if (isLate || sound.Owner is { IsShown: false })
            {
                sound.Stop();
                return;
            }

            sound.Samples = samples;
            lock (mixing)
            {
                playing.Add(sound);
            }
        }
        catch (Exception error)
        {
            sound.Stop();
            Log.Error($"Making the sound \"{name}\"", error);
        }
    }

    private void Begin(string name)
    {
        if (source is null)
        {
            return;
        }

        if (source.Open(name) is not { } track)
        {
            Log.WarnOnce($"No music is called \"{name}\"");
            return;
        }

        lock (mixing)
        {
            music.Add(track);
        }
    }
}
