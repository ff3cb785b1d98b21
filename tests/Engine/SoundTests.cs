using Voidrim.Engine;
using Xunit;

namespace Voidrim.Engine.Tests;

public class SoundTests
{
    [Fact]
    public void Sounds_mix_music_runs_on_silently_while_off_and_changes_by_fading()
    {
        var source = new Constant();
        var mixer = new SoundMixer(source);
        mixer.PlayMusic("city");
        PlayingSound[] clicks = [mixer.Play("click", loop: true), mixer.Play("click", volume: 0.5f, loop: true)];
        Assert.True(SpinWait.SpinUntil(() => Heard(mixer) > 0.35f, 5000));

        mixer.MusicOn = false;
        mixer.PlayMusic("battle");
        Assert.True(source.Opened["city"].IsSilent);
        Assert.False(source.Opened.ContainsKey("battle"));
        Array.ForEach(clicks, click => click.Stop());
        Assert.Equal(0, Heard(mixer));
        mixer.MusicOn = true;
        Assert.Equal(0.1f, Heard(mixer), 3);
        Assert.Equal("battle", mixer.Music);
    }

    private static float Heard(SoundMixer mixer)
    {
        var part = new float[64];
        mixer.Read(part);
        return part.Max();
    }

    private sealed class Constant : ISoundSource
    {
        private readonly short[] click = [.. Enumerable.Repeat((short)(short.MaxValue / 5), 2_000_000)];

        public Dictionary<string, Track> Opened { get; } = [];

        public short[] Make(string name, int take) => click;

        public IMusic Open(string name) => Opened[name] = new Track();

        public void Rest()
        {
        }
    }

    private sealed class Track : IMusic
    {
        public bool IsSilent { get; private set; }

        public void FadeOut() => IsSilent = true;

        public void Read(Span<float> stereo) => stereo.Fill(0.1f);

        public void Dispose()
        {
        }
    }
}
