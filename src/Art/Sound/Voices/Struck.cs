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
    public static Buffer<float> Note(Mode[] body, double note, double ring, double touch = 0.002) =>
        Tone(body, Pitch.Hz(note), ring, touch);

    public static Buffer<float> Note(Mode[] body, string note, double ring, double touch = 0.002) =>
        Note(body, Pitch.Read(note), ring, touch);

    public static Buffer<float> Tone(Mode[] body, double hz, double ring, double touch)
    {
        var layer = new Buffer<float>((Rate.Frames(body.Max(m => m.Ring) * ring * 1.15) + Lanes) / Lanes * Lanes);
        var sound = layer.Span;
        sound.Clear();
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
        return layer;
    }

    /// <summary>The stroke begins from silence, however hard the body is.</summary>
    private static void Soften(Span<float> sound, double touch)
    {
        var frames = Math.Min(Rate.Frames(touch), sound.Length);
        for (var i = 0; i < frames; i++)
        {
            sound[i] *= (float)Shape.Ease((i + 0.5) / frames);
        }
    }

    /// <summary>One fading tone: eight neighbouring moments are turned on together by the same angle.</summary>
    private static void Add(Span<float> sound, double hz, double ring, float level)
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
        Span<Vector256<float>> target = MemoryMarshal.Cast<float, Vector256<float>>(sound);
        for (var i = 0; i < blocks; i++)
        {
            target[i] += y;
            (x, y) = ((x * turnX) - (y * turnY), (x * turnY) + (y * turnX));
        }
    }
}
