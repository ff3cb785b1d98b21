/*
 * Checks SoundMixer through what its Read gives out, with no sound device. Constant feeds it
 * clicks of about 0.2 and music of 0.1, so the height of the sum tells what is playing. Heard
 * takes a short look at that sum, and AssertFades reads a whole second to see where it ends and
 * how smoothly. Time comes from Watch where lateness matters, and Constant.Gate holds sounds back
 * while a test looks at what happens without them.
 */
using Xunit;

namespace Voidrim.Engine.Tests;

public class SoundTests
{
    [Fact]
    public void Sounds_mix_music_runs_on_silently_while_off_and_changes_by_fading()
    {
        var source = new Constant();
        var mixer = new SoundMixer(source, time: new Watch());
        mixer.PlayMusic("city");
        // The clicks give 0.2 and 0.1 and the music another 0.1, together 0.4. Without any one of
        // them the sum is 0.3 at most, so passing 0.35 proves that all three are heard.
        PlayingSound[] clicks = [mixer.Play("click"), mixer.Play("click", volume: 0.5f)];
        Assert.True(SpinWait.SpinUntil(() => Heard(mixer) > 0.35f, 20_000));

        mixer.MusicOn = false;
        mixer.PlayMusic("battle");
        Assert.True(source.Opened["city"].IsSilent);
        // While music is off a new track is only remembered; it is opened once music is on again.
        Assert.False(source.Opened.ContainsKey("battle"));
        Array.ForEach(clicks, click => click.Stop());
        AssertFades(mixer, 0);
        mixer.MusicOn = true;
        AssertFades(mixer, 0.1f);
        Assert.Equal("battle", mixer.Music);
    }

    [Fact]
    public void Music_that_changed_while_off_is_there_as_soon_as_it_is_on_again()
    {
        var source = new Constant();
        var mixer = new SoundMixer(source);
        mixer.PlayMusic("city");
        mixer.MusicOn = false;
        mixer.PlayMusic("battle");

        // The old track has had no time to fade out.
        mixer.MusicOn = true;

        Assert.Contains("battle", source.Opened.Keys);
    }

    [Fact]
    public void A_track_that_fails_is_given_up_and_the_next_one_plays()
    {
        var source = new Constant();
        var mixer = new SoundMixer(source);
        mixer.PlayMusic("city");
        source.Opened["city"].Fails = true;
        // The exception from the track's Read must stay inside the mixer, which gives silence
        // instead.
        Assert.Equal(0, Heard(mixer));

        mixer.PlayMusic("battle");
        Assert.Equal(0.1f, Heard(mixer), 3);
    }

    [Fact]
    public void A_long_sound_is_heard_in_time_if_it_was_prepared()
    {
        var (source, watch) = (new Constant(), new Watch());
        var mixer = new SoundMixer(source, time: watch);
        mixer.Prepare("victory", "defeat");
        Assert.True(SpinWait.SpinUntil(() => source.Made == 2, 20_000));
        source.Gate.Reset();
        // Play has to return although the gate is shut, so making a sound must not hold up the
        // caller. Only "victory", made beforehand, can be heard now.
        var (late, ready) = (mixer.Play("other"), mixer.Play("victory"));
        Assert.True(SpinWait.SpinUntil(() => Heard(mixer) > 0, 20_000));
        watch.Milliseconds = 600;
        source.Gate.Set();
        Assert.True(SpinWait.SpinUntil(() => late.IsOver, 20_000));
        // Had the late sound started after all, its 0.2 would remain in the sum and the fade would
        // not end at 0.
        ready.Stop();
        AssertFades(mixer, 0);
    }

    [Fact]
    public void Music_that_was_prepared_goes_on_from_there()
    {
        var source = new Constant();
        var mixer = new SoundMixer(source);
        mixer.PrepareMusic("city");
        var prepared = source.Opened["city"];
        Assert.Equal(0, Heard(mixer));
        mixer.PlayMusic("city");
        // Opening a track again would put another one into Opened, so the same object proves that
        // the prepared one is used.
        Assert.Same(prepared, source.Opened["city"]);
        Assert.Equal(0.1f, Heard(mixer), 3);
    }

    /// <summary>The sum gets there within a second, without a leap that would be heard as a click.</summary>
    private static void AssertFades(SoundMixer mixer, float end)
    {
        var part = new float[2 * 48000];
        mixer.Read(part);
        Assert.Equal(end, part[^1], 3);
        // Left and right alternate, so the neighbour in the same channel is two values on.
        Assert.True(part.Zip(part.Skip(2), (now, next) => MathF.Abs(next - now)).Max() < 0.001f);
    }

    private static float Heard(SoundMixer mixer)
    {
        var part = new float[64];
        mixer.Read(part);
        return part.Max();
    }

    /// <summary>So that a busy machine makes no sound late.</summary>
    private sealed class Watch : TimeProvider
    {
        public long Milliseconds { get; set; }

        public override long TimestampFrequency => 1000;

        public override long GetTimestamp() => Milliseconds;
    }

    private sealed class Constant : ISoundSource
    {
        /// <summary>
        /// Two million values are some 20 seconds of stereo at 48000 a second, so a click does not
        /// run out while a test reads a second or two.
        /// </summary>
        private readonly short[] click = [.. Enumerable.Repeat((short)(short.MaxValue / 5), 2_000_000)];

        public Dictionary<string, Track> Opened { get; } = [];

        /// <summary>While it is closed, no sound gets done.</summary>
        public ManualResetEventSlim Gate { get; } = new(true);

        public int Made { get; private set; }

        public short[] Make(string name, int take)
        {
            Gate.Wait();
            Made++;
            return click;
        }

        public IMusic Open(string name) => Opened[name] = new Track();

        public void Rest()
        {
        }
    }

    private sealed class Track : IMusic
    {
        public bool IsSilent { get; private set; }

        public bool Fails { get; set; }

        public void FadeOut() => IsSilent = true;

        public void Read(Span<float> stereo) => stereo.Fill(Fails ? throw new InvalidOperationException("on purpose") : 0.1f);

        public void Dispose()
        {
        }
    }
}
