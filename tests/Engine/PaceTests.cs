/*
 * Feeds uneven frame times to one Pace, whose answers depend on earlier calls, and expects whole
 * periods with the total kept.
 */
using Xunit;

namespace Voidrim.Engine.Tests;

public class PaceTests
{
    [Fact]
    public void Trembling_frames_become_even_and_no_time_is_lost()
    {
        const double period = Clock.Step;
        double[] measured = [1.1, 0.95, 0.9, 1.15, 0.92, 0.98, 2.05, 1.1, 0.85, 7.5, 0.1];
        var pace = new Pace();
        var even = measured.Select(periods => pace.Even(periods * period, period) / period).ToArray();

        Assert.Equal([1, 1, 1, 1, 1, 1, 2, 1, 1], even[..9].Select(periods => Math.Round(periods, 6)));
        // The long frame and its successor count only in the sum, within 0.3 periods.
        Assert.Equal(measured.Sum(), even.Sum(), 0.3);
    }
}
