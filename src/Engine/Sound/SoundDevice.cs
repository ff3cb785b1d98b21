using SDL;

namespace Voidrim.Engine;

/// <summary>Carries the mix to the loudspeakers. A machine without a sound device plays silently.</summary>
public sealed unsafe class SoundDevice : IDisposable
{
    private const int Rate = 48000;

    /// <summary>So much sound lies ready: enough for a short hitch, too little to hear a delay.</summary>
    private const double AheadSeconds = 0.04;

    private readonly SoundMixer mixer;
    private readonly SDL_AudioStream* stream;
    private readonly Thread? thread;
    private volatile bool ended;

    public SoundDevice(SoundMixer mixer)
    {
        this.mixer = mixer;
        var format = new SDL_AudioSpec { format = SDL3.SDL_AUDIO_F32, channels = 2, freq = Rate };
        if (SDL3.SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            stream = SDL3.SDL_OpenAudioDeviceStream(SDL3.SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, null, 0);
        }

        if (stream is null)
        {
            Log.Warn($"No sound device: {SDL3.SDL_GetError()}");
            return;
        }

        SDL3.SDL_ResumeAudioStreamDevice(stream);
        thread = new Thread(Feed) { IsBackground = true, Name = "Sound", Priority = ThreadPriority.AboveNormal };
        thread.Start();
    }

    public void Dispose()
    {
        ended = true;
        thread?.Join();
        if (stream is not null)
        {
            SDL3.SDL_DestroyAudioStream(stream);
        }

        SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    private void Feed()
    {
        var part = new float[Rate / 100 * 2];
        var enough = (int)(AheadSeconds * Rate) * 2 * sizeof(float);
        while (!ended)
        {
            // A device that fails answers with -1.
            while (SDL3.SDL_GetAudioStreamQueued(stream) is var ready && ready >= 0 && ready < enough)
            {
                mixer.Read(part);
                fixed (float* samples = part)
                {
                    SDL3.SDL_PutAudioStreamData(stream, (nint)samples, part.Length * sizeof(float));
                }
            }

            Thread.Sleep(5);
        }
    }
}
