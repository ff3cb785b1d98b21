using System.Numerics;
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
        Livery paint = new(side, Math.Clamp(rank, 1, 6));
        return Flames.Draw(Build(type, rank, seed, paint), paint.Flame, Span, size, size, heading);
    }

    /// <summary>The ship seen from ahead and above, as it hangs in its dock.</summary>
    /// <inheritdoc cref="Draw"/>
    public static SKImage Show(ShipType type, int rank, int width, int height, int seed = 0, Side side = Side.Own)
    {
        Livery paint = new(side, Math.Clamp(rank, 1, 6));
        Camera camera = Camera.Oblique(width / 11.4f, new Vector2(width * 0.47f, height * 0.53f), 1.08f, 0.62f);
        return Flames.Draw(Build(type, rank, seed, paint), paint.Flame, camera, width, height);
    }

    private static Model Build(ShipType type, int rank, int seed, Livery paint)
    {
        rank = Math.Clamp(rank, 1, 6);
        Rng rng = new(nameof(Ship) + type, seed);
        return type switch
        {
            ShipType.Frigate => Frigate.Build(paint, rank, rng),
            ShipType.Destroyer => Destroyer.Build(paint, rank, rng),
            ShipType.Cruiser => Cruiser.Build(paint, rank, rng),
            ShipType.Carrier => Carrier.Build(paint, rank, rng),
            _ => Battleship.Build(paint, rank, rng),
        };
    }
}
