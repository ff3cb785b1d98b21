namespace Voidrim.Engine;

/// <summary>The time of a stage. The host steps it: by real time in play, by hand in tests.</summary>
public sealed class Clock
{
    /// <summary>Length of a fixed step. Battles and message pumps count in these steps.</summary>
    public const double Step = 1 / 60d;

    /// <summary>After a longer pause (a dragged window, a suspended laptop) the game goes on where it was.</summary>
    private const double LongestFrame = 0.25;

    private double unstepped;

    /// <summary>Seconds since the stage began, at the speed of <see cref="Scale"/>.</summary>
    public double Now { get; private set; }

    /// <summary>Seconds since the last frame.</summary>
    public float Delta { get; private set; }

    /// <summary>Number of the frame.</summary>
    public long Frame { get; private set; }

    /// <summary>Speed of time; 0 stops everything but input and drawing.</summary>
    public double Scale { get; set; } = 1;

    /// <summary>Begins a frame and returns how many fixed steps belong to it.</summary>
    internal int Advance(double seconds)
    {
        var passed = Math.Min(seconds, LongestFrame) * Scale;
        Now += passed;
        Delta = (float)passed;
        Frame++;

        // A frame of exactly one step must give one step, however its length was rounded.
        unstepped += passed;
        var steps = (int)((unstepped / Step) + 1e-6);
        unstepped -= steps * Step;
        return steps;
    }
}
