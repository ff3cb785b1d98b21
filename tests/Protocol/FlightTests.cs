/*
 * Steps single ships through Flight and checks where they end up, which way they turn and how
 * effects on them run out. Nothing moves between calls to Step, so times show up here as numbers
 * of steps.
 */
using System.Numerics;
using Xunit;

namespace Voidrim.Protocol.Tests;

public class FlightTests
{
    private static Flight Ship(float heading = 0, float turn = 3) =>
        new(Vector2.Zero, cruiseSpeed: 2, turn, isHero: true) { Heading = heading };

    private static void Fly(ref Flight flight, int steps)
    {
        for (var i = 0; i < steps; i++)
        {
            flight.Step();
        }
    }

    [Theory]
    [InlineData(600, 0)]
    [InlineData(-500, 20)]
    [InlineData(100, -700)]
    public void A_ship_comes_to_rest_near_its_destination(float x, float y)
    {
        Flight ship = Ship();
        ship.MoveTo(new(x, y));
        Fly(ref ship, 1500);
        Assert.False(ship.IsMoving);
        Assert.InRange(Vector2.Distance(ship.Position, new(x, y)), 0, Flight.BrakingDistance);
    }

    [Fact]
    public void A_ship_turns_the_short_way_through_zero()
    {
        // The destination lies at about -1 degree. From heading 1 the short way is 2 degrees down
        // through 0, the long way 358 up, so one step of 1 degree must give heading 0.
        Flight ship = Ship(heading: 1, turn: 1);
        ship.MoveTo(new(1000, -17));
        ship.Step();
        Assert.Equal((0, -1), (ship.Heading, ship.Turning));
    }

    [Fact]
    public void A_frozen_ship_turns_on_the_spot_and_then_flies_on()
    {
        Flight ship = Ship();
        ship.MoveTo(new(0, 900));
        ship.Freeze(1000);
        // At 3 degrees a step the quarter turn needs 30 steps, so it is complete while the ship
        // still stands at the origin.
        Fly(ref ship, 60);
        Assert.Equal((Vector2.Zero, 90), (ship.Position, ship.Heading));
        Fly(ref ship, 60);
        Assert.True(ship.Position.Y > 20);
    }

    [Fact]
    public void A_speed_effect_counts_in_whole_seconds()
    {
        Flight ship = Ship();
        ship.AddSpeedEffect(0.5f, 3000);
        Fly(ref ship, 120);
        Assert.Equal(1.5f, ship.SpeedFactor);
        ship.Step();
        Assert.Equal(1, ship.SpeedFactor);
    }

    [Theory]
    [InlineData(800, 410, 430)]
    [InlineData(150, 48, 51)]
    public void A_pull_covers_about_half_the_way_and_keeps_its_distance(float puller, float least, float most)
    {
        Flight ship = Ship();
        ship.StartPull(new(puller, 0));
        ship.MoveTo(new(-900, 0));
        while (ship.IsTethered)
        {
            ship.Step();
            ship.PullTowards(new(puller, 0));
        }

        // From 800 the ship gets a little past half way. From 150 it stops near 50, not 75, and so
        // stays about 100 from the puller. The order to fly to -900 does not outlast the tether.
        Assert.InRange(ship.Position.X, least, most);
        Assert.False(ship.IsMoving);
    }
}
