using Voidrim.Art.Ships;
using Voidrim.Art.Solids;
using SkiaSharp;

namespace Voidrim.Art;

/// <summary>The five types of warship, from light to heavy.</summary>
public enum ShipType
{
    Frigate = 1,
    Destroyer,
    Cruiser,
    Carrier,
    Battleship,
}

/// <summary>Warships seen from above, pointing right.</summary>
public static class Ship
{
    // Hulls are about ten units long; the rest is room for the engines' fire.
    private const float Span = 12f;

    /// <param name="type">Decides the silhouette.</param>
    /// <param name="rank">Quality from 1 to 6: richer build and brighter trim.</param>
    /// <param name="size">Width and height of the square picture.</param>
    /// <param name="seed">Changes the proportions and details a little.</param>
    /// <param name="side">Hostile ships have rusty hulls and red lights.</param>
    /// <param name="heading">Turns the ship, in radians clockwise, while the light stays at the upper left.</param>
    public static SKImage Draw(ShipType type, int rank, int size, int seed = 0, Side side = Side.Own, float heading = 0)
    {
        rank = Math.Clamp(rank, 1, 6);
        Rng rng = new(nameof(Ship) + type, seed);
        Livery paint = new(side, rank);
        Model model = type switch
        {
            ShipType.Frigate => Frigate.Build(paint, rank, rng),
            ShipType.Destroyer => Destroyer.Build(paint, rank, rng),
            ShipType.Cruiser => Cruiser.Build(paint, rank, rng),
            ShipType.Carrier => Carrier.Build(paint, rank, rng),
            _ => Battleship.Build(paint, rank, rng),
        };
        return Flames.Draw(model, paint.Flame, Span, size, size, heading);
    }
}
