using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Voidrim.Art.Sound;

/// <summary>Lets a body ring after one stroke.</summary>
internal static class Struck
{
    private const int Lanes = 8;

    /// <summary>A stroke on a body, at most about 1 high.</summary>
    /// <param name="note">The pitch; 0.01 is one cent, so notes may lie between the keys.</param>
    /// <param name="ring">The time in seconds after which the main tone is 60 dB down.</param>
    /// <param name="touch">How long the mallet stays on the body, in seconds: longer is softer.</param>
    public static float[] Note(Mode[] body, double note, double ring, double touch = 0.002) =>
        Tone(body, Pitch.Hz(note), ring, touch);

    public static float[] Note(Mode[] body, string note, double ring, double touch = 0.002) =>
        Note(body, Pitch.Read(note), ring, touch);

    public static float[] Tone(Mode[] body, double hz, double ring, double touch) =>
        Strike(new float[LengthOf(body, ring)], body, hz, ring, touch);

    /// <summary>The same in an array on loan: see <see cref="Sampled"/>.</summary>
    public static float[] LentTone(Mode[] body, double hz, double ring, double touch) =>
        Strike(Sampled.Lend(LengthOf(body, ring)), body, hz, ring, touch);

    private static int LengthOf(Mode[] body, double ring) =>
        (Rate.Frames(body.Max(m => m.Ring) * ring * 1.15) + Lanes) / Lanes * Lanes;

    private static float[] Strike(float[] sound, Mode[] body, double hz, double ring, double touch)
    {
        var total = body.Sum(m => m.Level);
        foreach (var mode in body)
        {
            var pitch = mode.Ratio * hz;
            if (pitch < 16000)
            {
                // Felt swallows what is shrill: low notes keep all their tones, high notes grow rounder.
                var soft = 1 / (1 + Math.Pow(pitch / 5200, 2));
                Add(sound, pitch, mode.Ring * ring, mode.Level / total * (float)soft);
            }
        }

        Soften(sound, touch);
        return sound;
    }

    /// <summary>The stroke begins from silence, however hard the body is.</summary>
    private static void Soften(float[] sound, double touch)
    {
        var frames = Math.Min(Rate.Frames(touch), sound.Length);
        for (var i = 0; i < frames; i++)
        {
            sound[i] *= (float)Shape.Ease((i + 0.5) / frames);
        }
    }

    /// <summary>One fading tone: eight neighbouring moments are turned on together by the same angle.</summary>
    private static void Add(float[] sound, double hz, double ring, float level)
    {
        var angle = 2 * Math.PI * hz / Rate.Hz;
        var fade = Math.Exp(-6.908 / (ring * Rate.Hz));
        Span<float> re = stackalloc float[Lanes], im = stackalloc float[Lanes];
        for (var i = 0; i < Lanes; i++)
        {
            var size = level * Math.Pow(fade, i);
            re[i] = (float)(size * Math.Cos(angle * i));
            im[i] = (float)(size * Math.Sin(angle * i));
        }

        Vector256<float> x = Vector256.Create<float>(re), y = Vector256.Create<float>(im);
        var step = Math.Pow(fade, Lanes);
        var turnX = Vector256.Create((float)(step * Math.Cos(angle * Lanes)));
        var turnY = Vector256.Create((float)(step * Math.Sin(angle * Lanes)));

        // 70 dB down the tone is no longer heard under the others.
        var blocks = Math.Min(sound.Length, Rate.Frames(ring * 1.15)) / Lanes;
        Span<Vector256<float>> target = MemoryMarshal.Cast<float, Vector256<float>>(sound.AsSpan());
        for (var i = 0; i < blocks; i++)
        {
            target[i] += y;
            (x, y) = ((x * turnX) - (y * turnY), (x * turnY) + (y * turnX));
        }
    }
}
