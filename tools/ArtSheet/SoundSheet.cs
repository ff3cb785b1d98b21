/*
 * Renders each requested sound, writes it as a WAV file into the folder and prints a line of
 * measurements for it. Save sends a name to Track when Music lists it and to Effect otherwise.
 * Both return a Finding whose float samples feed the file and the report alike.
 */
using System.Diagnostics;
using Voidrim.Art.Sound;

namespace Voidrim.ArtSheet;

/// <summary>Writes sounds and music as WAV files and lists what can be measured on them.</summary>
internal static class SoundSheet
{
    private static readonly string[] Numbered =
    [
        "Send1_0", "Send1_1", "missile_3", "missile_4", "missile_5", "sound_bomb_0", "sound_bomb_3", "sound_bomb_8", "sound_bomb_100",
        "sound_bomb_101", "sound_skill_6", "sound_skill_8", "sound_skill_10", "sound_skill_11", "sound_skill_13", "sound_skill_27",
        "SpecialSkills_002", "gun_0", "gun_1", "gun_2", "gun_3", "gun_4", "laser_1", "laser_2", "hold_1", "cg1_en", "cg2_en", "cg3_en",
    ];

    public static void Save(string folder, IReadOnlyCollection<string> names)
    {
        Directory.CreateDirectory(folder);
        Console.WriteLine("name                  class      seconds  peak dB    LUFS  made in ms");
        foreach (string name in names.Count > 0 ? names : [.. SoundBank.Names, .. Numbered, .. Music.Names])
        {
            var finding = Music.Names.Contains(name) ? Track(name) : Effect(name);
            Wav.Write(Path.Combine(folder, name + ".wav"), finding.Samples);
            Console.WriteLine(
                $"{name,-21} {finding.Kind,-10} {finding.Seconds,7:0.00} {finding.Peak,8:0.0} {finding.Loudness,7:0.0} {finding.Milliseconds,11:0}{(finding.Clean ? "" : "  clicks")}");
        }
    }

    private static Finding Effect(string name)
    {
        var watch = Stopwatch.StartNew();
        var clip = SoundBank.Get(name);
        string kind = clip.Known ? clip.Class.ToString() : "unknown";
        // Wav multiplies by the same 32767, so the file gets the values of the clip back.
        float[] samples = Array.ConvertAll(clip.Samples, sample => (float)sample / short.MaxValue);
        // Arguments are evaluated from left to right, so the time is taken before Meter.Loudest
        // runs and does not include it.
        return new(name, kind, samples, watch.Elapsed.TotalMilliseconds, Loops: false, Meter.Loudest(samples));
    }

    private static Finding Track(string name)
    {
        var watch = Stopwatch.StartNew();
        float[] samples = Music.Render(name);
        // A track is judged by Meter.Mean over its samples, an effect by Meter.Loudest; the two
        // loudness figures are not the same measure.
        return new(name, "Music", samples, watch.Elapsed.TotalMilliseconds, Loops: true, Meter.Mean(samples));
    }
}
