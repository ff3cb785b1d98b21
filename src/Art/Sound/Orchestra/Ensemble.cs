using System.Numerics;

namespace Voidrim.Art.Sound;

/// <summary>Sustained voices: strings, choir, horns, glass, bass.</summary>
internal sealed class Ensemble(Colour colour) : Instrument
{
    /// <summary>Loudness, colour and pitch are worked out once for so many frames and are straight lines in between.</summary>
    private const int Step = 64;

    /// <summary>One woven sound serves the notes up to three semitones around it.</summary>
    private const int Zone = 6;

    /// <summary>Shared by all ensembles of a colour.</summary>
    public static readonly Recent<(Colour Colour, int Zone), Weave> Weaves = new(key => new(key.Colour, Pitch.Hz(key.Zone)));

    /// <summary>Makes short strokes as loud as held notes.</summary>
    public float Level { get; init; } = 1;

    public double Attack { get; init; } = 0.6;

    public double Release { get; init; } = 1.2;

    /// <summary>How open the colour is, 0 to 1, before the player's force is added.</summary>
    public float Shine { get; init; } = 0.3f;

    /// <summary>How much a long note grows towards its middle, 0 to 1.</summary>
    public float Breath { get; init; } = 0.3f;

    /// <summary>Vibrato in semitones; it comes in after the note has settled.</summary>
    public double Sway { get; init; }

    /// <summary>How quickly a note loses its first force, in seconds; 0 holds it.</summary>
    public double Fade { get; init; }

    public override int Duration(in Stroke stroke) => stroke.Length + Rate.Frames(Release);

    public override void Add(in Stroke stroke, int from, Span<float> left, Span<float> right)
    {
        var zone = (int)Math.Round(stroke.Pitch / (double)Zone) * Zone;
        var weave = Weaves.Get((colour, zone));
        var speed = Pitch.Hz(stroke.Pitch) / weave.Hz;
        var start = (uint)(stroke.Seed * 2654435761) / 4294967296.0 * Weave.Size;
        var (toLeft, toRight) = Balance(stroke.Pan);

        var place = Place(from, speed, stroke);
        Vector2 mix = Mix(from, stroke);
        for (var done = 0; done < left.Length; done += Step)
        {
            var count = Math.Min(Step, left.Length - done);
            var nextPlace = Place(from + done + count, speed, stroke);
            Vector2 nextMix = Mix(from + done + count, stroke);
            var move = (nextPlace - place) / count;
            Vector2 turn = (nextMix - mix) / count;
            var at = (start + place) % Weave.Size;
            for (var i = 0; i < count; i++)
            {
                var heard = weave.At(at);
                left[done + i] += ((heard[0] * mix.X) + (heard[2] * mix.Y)) * toLeft;
                right[done + i] += ((heard[1] * mix.X) + (heard[3] * mix.Y)) * toRight;
                mix += turn;
                at += move;
                if (at >= Weave.Size)
                {
                    at -= Weave.Size;
                }
            }

            (place, mix) = (nextPlace, nextMix);
        }
    }

    /// <summary>How far the note has moved through its weave after so many frames.</summary>
    private double Place(int frame, double speed, in Stroke stroke)
    {
        if (Sway == 0)
        {
            return frame * speed;
        }

        // The way of a speed that swings by the vibrato; the swing grows over the first second and a half.
        var turn = 2 * Math.PI * (4.6 + (0.5 * (stroke.Seed & 7) / 7)) / Rate.Hz;
        var depth = Sway * 0.0578 * Shape.Ease((frame / (double)Rate.Hz) - 0.3);
        return speed * (frame - (depth * Math.Cos(turn * frame) / turn));
    }

    /// <summary>The levels of the soft and the bright version.</summary>
    private Vector2 Mix(int frame, in Stroke stroke)
    {
        double t = (double)frame / Rate.Hz, length = (double)stroke.Length / Rate.Hz;
        var level = Shape.Ease(t / Attack) * Math.Pow(Shape.Ease(1 - ((t - length) / Release)), 1.5);
        var grown = Math.Sin(Math.PI * Math.Clamp(t / (length + (Release / 2)), 0, 1));
        level *= 1 - Breath + (Breath * grown);
        var shine = Shine + (0.45 * (stroke.Force - 0.6)) + (0.3 * Breath * grown);
        if (Fade > 0)
        {
            var left = Math.Exp(-t / Fade);
            level *= left;
            shine *= left;
        }

        // Nobody holds a colour quite still.
        shine += 0.07 * Math.Sin((t * 0.7) + stroke.Seed);
        shine = Math.Clamp(shine, 0, 1);
        level *= stroke.Force * Level;
        return new((float)(level * (1 - shine)), (float)(level * shine));
    }
}
