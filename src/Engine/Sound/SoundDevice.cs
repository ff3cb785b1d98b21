using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;

namespace Voidrim.Engine;

/// <summary>Sends the mix to the audio device. A machine without one plays silently.</summary>
public sealed unsafe class SoundDevice : IDisposable
{
    /// <summary>A quarter of a second.</summary>
    private const int BytesAhead = SoundMixer.Rate * 2 * sizeof(float) / 4;

    private readonly SoundMixer mixer;
    private readonly GCHandle self;
    private readonly SDL_AudioStream* stream;
    private readonly float[] part = new float[2048];

    public SoundDevice(SoundMixer mixer)
    {
        this.mixer = mixer;
        self = GCHandle.Alloc(this);
        var format = new SDL_AudioSpec { format = SDL3.SDL_AUDIO_F32, channels = 2, freq = SoundMixer.Rate };
        if (SDL3.SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            stream = SDL3.SDL_OpenAudioDeviceStream(SDL3.SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Feed, GCHandle.ToIntPtr(self));
        }

        if (stream is null)
        {
            Log.Warn($"No sound device: {SDL3.SDL_GetError()}");
            return;
        }

        mixer.Device = this;
        SDL3.SDL_ResumeAudioStreamDevice(stream);
    }

    public void Dispose()
    {
        mixer.Device = null;
        if (stream is not null)
        {
            SDL3.SDL_DestroyAudioStream(stream);
        }

        SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        self.Free();
    }

    /// <summary>Lets the sound go on during work that holds up all threads of the game: the device gets its samples beforehand.</summary>
    internal void PlayThrough(Action work)
    {
        SDL3.SDL_SetAudioStreamGetCallback(stream, null, 0);
        Put(BytesAhead);
        work();
        SDL3.SDL_SetAudioStreamGetCallback(stream, &Feed, GCHandle.ToIntPtr(self));
    }

    /// <summary>The device asks on a thread of its own, so that no other thread has to wake up and look.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Feed(nint self, SDL_AudioStream* stream, int missingBytes, int wantedBytes) =>
        ((SoundDevice)GCHandle.FromIntPtr(self).Target!).Put(missingBytes);

    private void Put(int missingBytes)
    {
        var bytes = part.Length * sizeof(float);
        for (var left = missingBytes; left > 0; left -= bytes)
        {
            mixer.Read(part);
            fixed (float* samples = part)
            {
                SDL3.SDL_PutAudioStreamData(stream, (nint)samples, bytes);
            }
        }
    }
}
