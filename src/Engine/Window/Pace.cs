namespace Voidrim.Engine;

/// <summary>
/// Smooths measured frame times. A timer jitters by a millisecond or two: taken as it is, one frame would get no
/// fixed step and the next two, which the eye sees as a stumble. No time is lost, what is taken off one frame is owed to a later one.
/// </summary>
internal sealed class Pace
{
    /// <summary>How far a frame may be from its due time and still count as being on it, in parts of a period.</summary>
    private const double Tolerance = 0.3;

    private double owed;

    /// <param name="passed">Measured seconds since the last frame.</param>
    /// <param name="period">Seconds between two pictures of the screen.</param>
    public double Even(double passed, double period)
    {
        owed += passed;
        var periods = Math.Round(owed / period);
        var even = periods >= 1 && Math.Abs((owed / period) - periods) < Tolerance ? periods * period : Math.Max(owed, 0);
        owed -= even;
        return even;
    }
}
