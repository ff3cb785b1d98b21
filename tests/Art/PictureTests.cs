/*
 * Draws one ship twice with equal arguments and compares the bytes, so that a drawing that varies
 * between calls is noticed.
 */
using Xunit;

namespace Voidrim.Art.Tests;

public class PictureTests
{
    [Fact]
    public void The_same_seed_draws_the_same_ship()
    {
        using var first = Ship.Draw(ShipType.Cruiser, 3, 64, 7);
        using var second = Ship.Draw(ShipType.Cruiser, 3, 64, 7);
        using var a = first.PeekPixels();
        using var b = second.PeekPixels();
        Assert.True(a.GetPixelSpan().SequenceEqual(b.GetPixelSpan()));
    }
}
