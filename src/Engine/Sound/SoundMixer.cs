namespace Voidrim.Engine;

/// <summary>
/// Plays sounds and one piece of music by name. The main thread says what to play, the thread of the sound device reads the mix.
/// </summary>
public sealed class SoundMixer
{
    /// <summary>Pairs of samples a second.</summary>
    internal const int Rate = 48000;

    /// <summary>A sound that took longer to make than this would come too late for what it belongs to.</summary>
    private const double LateSeconds = 0.5;

    /// <summary>Several gains at once ask for the same jingle; within so many seconds it does not begin anew.</summary>
    private const double SameMoment = 0.7;

    /// <summary>Music that is switched off or on leaves and comes softly.</summary>
    private const float SwitchSeconds = 0.6f;

    private readonly Lock mixing = new();
    private readonly List<PlayingSound> playing = [];
    private readonly List<IMusic> music = [];
    private readonly Dictionary<string, int> takes = [];
    private readonly Dictionary<string, (PlayingSound Sound, double AskedAt)> alone = [];
    private readonly Dictionary<string, Task<short[]?>> prepared = [];
    private readonly Action<Span<float>>? finish;
    private readonly ISoundSource? source;
    private readonly TimeProvider time;
    private (string Name, IMusic? Track) nextMusic = ("", null);
    private float[] trackPart = [];
    private float musicVolume = 1;
    private bool musicOn = true;

    /// <summary>The track that was asked for last has been opened. While music is off, it waits for that.</summary>
    private bool hasBegun;

    /// <param name="source">Null for a stage without sound, such as in most tests.</param>
    /// <param name="finish">Works on the sum before it is heard, such as a limiter.</param>
    /// <param name="time">Tells how long a sound took to make.</param>
    public SoundMixer(ISoundSource? source = null, Action<Span<float>>? finish = null, TimeProvider? time = null)
    {
        this.time = time ?? TimeProvider.System;
        this.source = source;
        this.finish = finish;
    }

    /// <summary>Tells each sound that is asked for, heard or not.</summary>
    public event Action<string>? Asked;

    /// <summary>Music that is off runs on silently, and comes back where it is by then.</summary>
    public bool MusicOn
    {
        get => musicOn;
        set
        {
            musicOn = value;
            if (value && !hasBegun && Music.Length > 0)
            {
                Begin(Music);
            }
        }
    }

    /// <summary>The track that was asked for last.</summary>
    public string Music { get; private set; } = "";

    /// <param name="owner">The sound stays unheard if this is gone or hidden by the time it is ready.</param>
    /// <param name="pan">-1 is left, 1 is right.</param>
    public PlayingSound Play(string name, Node? owner = null, float volume = 1, float pan = 0)
    {
        Asked?.Invoke(name);
        var sound = new PlayingSound(owner, volume, pan);
        if (source is null)
        {
            sound.Stop();
            return sound;
        }

        var take = takes[name] = takes.GetValueOrDefault(name) + 1;
        var asked = time.GetTimestamp();
        var making = prepared.Remove(name, out var ready) ? ready : Task.Run(() => source.Make(name, take));
        making.ContinueWith(made => Begin(name, made, sound, asked), TaskContinuationOptions.ExecuteSynchronously);
        return sound;
    }

    /// <summary>Plays a sound that never lies over itself: asked for again at once it goes on, and later it begins anew.</summary>
    /// <param name="now">Seconds of the stage.</param>
    public void PlayAlone(string name, double now)
    {
        var (running, askedAt) = alone.GetValueOrDefault(name);
        if (running is null or { IsOver: true } || now - askedAt >= SameMoment)
        {
            running?.Stop();
            running = Play(name);
        }

        alone[name] = (running, now);
    }

    /// <summary>
    /// Has sounds made that will be heard soon, one after the other. The long ones, such as a victory's, would come too late otherwise.
    /// </summary>
    public void Prepare(params IEnumerable<string> names)
    {
        if (source is null)
        {
            return;
        }

        var last = Task.CompletedTask;
        foreach (var name in names.Where(name => !prepared.ContainsKey(name)))
        {
            var making = last.ContinueWith(_ => source.Make(name, 1), TaskScheduler.Default);
            prepared.Add(name, making);
            last = making;
        }
    }

    /// <summary>Begins a track unheard, so that it can be heard at once when its time comes.</summary>
    public void PrepareMusic(string name)
    {
        if (musicOn && name != Music && name != nextMusic.Name)
        {
            nextMusic.Track?.Dispose();
            nextMusic = (name, source?.Open(name));
        }
    }

    /// <summary>Lets the running track fade out and another one in. The same name goes on playing; an empty one ends the music.</summary>
    public void PlayMusic(string name)
    {
        if (Music == name)
        {
            return;
        }

        Music = name;
        hasBegun = false;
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
        if (trackPart.Length < stereo.Length)
        {
            trackPart = new float[stereo.Length];
        }

        lock (mixing)
        {
            ReadMusic(stereo);
            foreach (var sound in playing)
            {
                sound.AddTo(stereo);
            }

            playing.RemoveAll(static sound => sound.IsOver);
        }

        finish?.Invoke(stereo);
    }

    internal void Rest() => source?.Rest();

    private void ReadMusic(Span<float> stereo)
    {
        const float Step = 1 / (SwitchSeconds * Rate);
        var (volume, change) = (musicVolume, musicOn ? Step : -Step);
        for (var track = music.Count - 1; track >= 0; track--)
        {
            var part = trackPart.AsSpan(0, stereo.Length);
            var goesOn = TryRead(music[track], part) && !music[track].IsSilent;
            volume = musicVolume;
            for (var i = 0; i + 1 < stereo.Length; i += 2)
            {
                volume = Math.Clamp(volume + change, 0, 1);
                stereo[i] += part[i] * volume;
                stereo[i + 1] += part[i + 1] * volume;
            }

            if (!goesOn)
            {
                music[track].Dispose();
                music.RemoveAt(track);
            }
        }

        // Without a track there is nothing to fade.
        musicVolume = music.Count > 0 ? volume : musicOn ? 1 : 0;
    }

    /// <summary>On the thread of the sound device, a mistake in the music would end the game: the track is given up instead.</summary>
    private static bool TryRead(IMusic track, Span<float> part)
    {
        try
        {
            track.Read(part);
            return true;
        }
        catch (Exception error)
        {
            Log.Error("Playing music", error);
            part.Clear();
            return false;
        }
    }

    /// <summary>Plays a sound that has been made, if it still fits.</summary>
    private void Begin(string name, Task<short[]?> made, PlayingSound sound, long asked)
    {
        var isLate = time.GetElapsedTime(asked).TotalSeconds > LateSeconds;
        if (made is { IsCompletedSuccessfully: true, Result: { } samples } && !isLate && sound.Owner is not { IsShown: false })
        {
            sound.Samples = samples;
            lock (mixing)
            {
                playing.Add(sound);
            }

            return;
        }

        sound.Stop();
        if (made.Exception is { } error)
        {
            Log.Error($"Making the sound \"{name}\"", error);
        }
        else if (made.Result is null)
        {
            Log.WarnOnce($"No sound is called \"{name}\"");
        }
    }

    private void Begin(string name)
    {
        if (source is null)
        {
            return;
        }

        hasBegun = true;
        var (ready, next) = nextMusic;
        if (ready == name)
        {
            nextMusic = ("", null);
        }

        if ((ready == name ? next : source.Open(name)) is not { } track)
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
