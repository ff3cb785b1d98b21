using Voidrim.Art.Sound;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Gives the engine the sounds and music that the Art project generates.</summary>
public sealed class ArtSounds : ISoundSource
{
    public short[]? Make(string name, int take) => SoundBank.Get(name, take) is { Known: true } clip ? clip.Samples : null;

    public IMusic? Open(string name) => Music.Open(name) is { } stream ? new Track(stream) : null;

    public void Rest()
    {
        SoundBank.Rest();
        Music.ForgetEarlierTracks();
    }

    private sealed class Track(MusicStream stream) : IMusic
    {
        public bool IsSilent => stream.Silent;

        public void FadeOut() => stream.FadeOut();

        public void Read(Span<float> stereo) => stream.Read(stereo);

        public void Dispose() => stream.Dispose();
    }
}
