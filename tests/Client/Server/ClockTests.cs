using Voidrim.LocalServer;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The world's time while the system's clock is wrong or set.</summary>
public sealed class ClockTests
{
    private const double Start = 1_800_000_000, Years = 2_000.0 * Calendar.Day;

    [Fact]
    public void A_system_clock_that_is_set_while_playing_neither_stops_nor_hurries_the_world()
    {
        var (system, rounds) = (Start, 0);
        using var server = LocalServer.Server.Start(new() { SystemClock = () => Volatile.Read(ref system) });
        server.Clock.Every(1, () => rounds++);

        foreach (var shift in new[] { 0, -Calendar.Hour, Calendar.Hour, -Calendar.Day, Calendar.Day,
            -Calendar.Hour, -Calendar.Day, Calendar.Day, Calendar.Hour })
        {
            Pass(shift);
            for (var second = 0; second < 10; second++)
            {
                Pass(1);
            }
        }

        Assert.Equal((Start + 90, 90), (server.Clock.Time, rounds));

        // After a sleep it catches up, also while the system's clock is wrong.
        Pass(Calendar.Hour);
        Pass(-Calendar.Day);
        Pass(Calendar.Hour);
        Assert.Equal(Start + 90 + (2 * Calendar.Hour), server.Clock.Time);

        void Pass(double seconds)
        {
            Volatile.Write(ref system, system + seconds);
            server.Do(_ => { });
        }
    }

    [Fact]
    public void With_a_clock_beyond_what_messages_can_carry_time_still_flows()
    {
        var system = 2.2e9;
        using var server = LocalServer.Server.Start(new() { SystemClock = () => Volatile.Read(ref system) });
        var began = server.Clock.Now;

        Volatile.Write(ref system, system + 10);
        server.Do(_ => { });

        Assert.InRange(began, 1, int.MaxValue - (365 * Calendar.Day));
        Assert.Equal(began + 10, server.Clock.Now);
    }

    /// <summary>The clock of a computer may be wrong for a while, in either direction.</summary>
    [Fact]
    public void A_system_clock_that_is_set_while_the_game_is_closed_holds_nothing_up()
    {
        var system = Start;
        var folder = Directory.CreateTempSubdirectory("voidrim").FullName;
        try
        {
            Assert.Equal(Start + 10, Play());

            // Set back by a day, the world goes on where it was, and does not stand still while the game is closed.
            system -= Calendar.Day;
            Assert.Equal(Start + 20, Play());
            system += Calendar.Hour;
            Assert.Equal(Start + 30 + Calendar.Hour, Play());

            // Put right, it is the world's clock again.
            system = Start + Calendar.Day;
            Assert.Equal(system + 10, Play());

            // Years behind, it cannot tell an hour's absence from a change; but to be put right is not to pass those years.
            var right = system;
            system -= Years;
            Assert.Equal(right + 10, Play());
            system += Calendar.Hour;
            Assert.Equal(right + 20 + Calendar.Hour, Play());
            system = right + 20;
            Assert.Equal(right + 30 + Calendar.Hour, Play());

            // Set back twice and put right at once, it gives no hours away.
            var now = system += 2 * Calendar.Hour;
            Assert.Equal(now + 10, Play());
            system -= Calendar.Hour;
            Play();
            system -= Calendar.Day;
            Play();
            system += Calendar.Day + Calendar.Minute;
            Assert.Equal(now + 40 + Calendar.Minute, Play());
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }

        double Play()
        {
            using var server = LocalServer.Server.Start(new() { Folder = folder, SystemClock = () => Volatile.Read(ref system) });
            server.Do(_ => { });
            Volatile.Write(ref system, system + 10);
            server.Do(_ => { });
            return server.Clock.Time;
        }
    }
}
