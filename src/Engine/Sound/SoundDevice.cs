/*
 * Opens the default playback device and lets it pull the mix. SDL calls Feed on its own thread,
 * Feed finds this object through the handle, and Put reads from the mixer and passes the samples
 * on. If no stream can be opened, a warning is logged and nothing is ever pulled.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;

namespace Voidrim.Engine;

/// <summary>Sends the mix to the audio device. A machine without one plays silently.</summary>
public sealed unsafe class SoundDevice : IDisposable
{
    private readonly SoundMixer mixer;
    private readonly GCHandle self;
    private readonly SDL_AudioStream* stream;
    private readonly float[] part = new float[2048];

    public SoundDevice(SoundMixer mixer)
    {
        this.mixer = mixer;
        // Native code cannot hold a managed reference; the handle stands in for it and keeps this
        // object alive until it is freed.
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

        // A stream opened this way starts paused.
        SDL3.SDL_ResumeAudioStreamDevice(stream);
    }

    public void Dispose()
    {
        if (stream is not null)
        {
            SDL3.SDL_DestroyAudioStream(stream);
        }

        SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        // Freed after the stream is destroyed, since Feed looks the handle up.
        self.Free();
    }

    /// <summary>The device asks on a thread of its own, so that no other thread has to wake up and look.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Feed(nint self, SDL_AudioStream* stream, int missingBytes, int wantedBytes) =>
        ((SoundDevice)GCHandle.FromIntPtr(self).Target!).Put(missingBytes);

    private void Put(int missingBytes)
    {
        var bytes = part.Length * sizeof(float);
        // Goes in whole blocks of 8192 bytes, so a request for 10000 gets 16384; zero gets none.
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
