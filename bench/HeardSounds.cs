using System.Diagnostics;
using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.Shots;

namespace Voidrim.Bench;

/// <summary>
/// What comes out of the mixer at the pace of a player: when the first music is heard after the start, and without music, when the
/// film's voices begin and what is heard from a victory on.
/// </summary>
internal static class HeardSounds
{
    private const float Silence = 0.001f;

    public static string Measure()
    {
        var first = Listen("", hasMusic: true, seconds: 6)[0];
        var film = Listen("", hasMusic: false, seconds: 36);
        return $"music after {first.From:F1} s; the film speaks at {Tell(film)}; after a battle {Tell(Listen("Report-Victory", false, 6))}";
    }

    private static string Tell(List<(double From, double To, float Peak)> heard) =>
        string.Join(", ", heard.Select(one => $"{one.From:F1} to {one.To:F1} s"));

    /// <summary>The stretches in which something is heard, with a tenth of a second of silence between them.</summary>
    private static List<(double From, double To, float Peak)> Listen(string scene, bool hasMusic, double seconds)
    {
        var stage = Game.MakeStage(new Desktop(), hasSound: true);
        stage.Preferences.Set(PrefsName.MusicSwitch, hasMusic ? 1 : 0);
        using var driver = new GameDriver(stage, hasSeenFilm: scene.Length > 0);
        var heard = new List<(double From, double To, float Peak)>();
        var (clock, start, samples) = (new Stopwatch(), 0.0, new float[2 * 800]);
        driver.FrameEnded += () =>
        {
            stage.Sounds.Read(samples);
            if (!clock.IsRunning)
            {
                return;
            }

            var now = driver.Stage.Clock.Now - start;
            var peak = samples.Max(MathF.Abs);
            if (peak > Silence && heard.Count > 0 && now - heard[^1].To < 0.1)
            {
                heard[^1] = (heard[^1].From, now, Math.Max(peak, heard[^1].Peak));
            }
            else if (peak > Silence)
            {
                heard.Add((now, now, peak));
            }

            var ahead = now - clock.Elapsed.TotalSeconds;
            if (ahead > 0)
            {
                Thread.Sleep(TimeSpan.FromSeconds(ahead));
            }
        };
        if (scene.Length > 0)
        {
            Scenes.Play(scene, driver);
        }

        start = driver.Stage.Clock.Now;
        clock.Start();
        driver.Run(seconds);
        return heard;
    }
}
