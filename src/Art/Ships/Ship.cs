using System.Numerics;
using SkiaSharp;
using Voidrim.Art.Ships;
using Voidrim.Art.Solids;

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

    // Common hulls of each type; every second ship of the last one has the rare hull instead.
    private const int Classes = 4;
    private const int Rare = -1;

    // The tables number the beasts among the ships from here on.
    private const int FirstGiant = 91;

    /// <param name="type">Decides the silhouette.</param>
    /// <param name="rank">Quality from 1 to 6: richer build and brighter trim.</param>
    /// <param name="size">Width and height of the square picture.</param>
    /// <param name="seed">Chooses hull, coat and proportions.</param>
    /// <param name="side">Hostile ships have rusty hulls and red lights.</param>
    /// <param name="heading">Turns the ship, in radians clockwise, while the light stays at the upper left.</param>
    public static SKImage Draw(ShipType type, int rank, int size, int seed = 0, Side side = Side.Own, float heading = 0)
    {
        var paint = new Livery(side, Math.Clamp(rank, 1, 6), coat: Rng.Index(seed) / (Classes * 2));
        return Flames.Draw(Build(type, rank, seed, paint), paint.Flame, Span, size, size, heading);
    }

    /// <summary>The ship seen from ahead and above, as it hangs in its dock.</summary>
    /// <inheritdoc cref="Draw"/>
    public static SKImage Show(ShipType type, int rank, int width, int height, int seed = 0, Side side = Side.Own)
    {
        var paint = new Livery(side, Math.Clamp(rank, 1, 6), coat: Rng.Index(seed) / (Classes * 2));
        var camera = Camera.Oblique(width / 13.6f, new Vector2(width * 0.455f, height * 0.56f), 1.08f, 0.62f);
        return Flames.Draw(Build(type, rank, seed, paint), paint.Flame, camera, width, height, trail: 2.2f, Lighting.Dock);
    }

    private static Model Build(ShipType type, int rank, int seed, Livery paint) => (type, seed) switch
    {
        (ShipType.Carrier, FirstGiant) => Giants.Squid(),
        (ShipType.Battleship, FirstGiant) => Giants.Whale(),
        (ShipType.Battleship, FirstGiant + 1) => Giants.Turtle(),
        _ => Warship(type, rank, seed, paint),
    };

    /// <summary>The seed takes the hulls of a type in turn; later ships of a hull differ in proportions and coat.</summary>
    private static Model Warship(ShipType type, int rank, int seed, Livery paint)
    {
        rank = Math.Clamp(rank, 1, 6);
        seed = Rng.Index(seed);
        var rng = new Rng(nameof(Ship) + type, seed);
        var wright = new Shipwright(paint, rank, rng);
        var hull = (type, seed % (Classes * 2) == (Classes * 2) - 1 ? Rare : seed % Classes) switch
        {
            (ShipType.Frigate, Rare) => RareDesigns.Crescent(wright),
            (ShipType.Destroyer, Rare) => RareDesigns.Cross(wright),
            (ShipType.Cruiser, Rare) => RareDesigns.Halo(wright),
            (ShipType.Carrier, Rare) => RareDesigns.Wheel(wright),
            (_, Rare) => RareDesigns.Fork(wright),
            (ShipType.Frigate, 0) => Frigate.Build(paint, rank, rng),
            (ShipType.Frigate, 1) => LightDesigns.Boom(wright),
            (ShipType.Frigate, 2) => LightDesigns.Delta(wright),
            (ShipType.Frigate, _) => LightDesigns.Needle(wright),
            (ShipType.Destroyer, 0) => Destroyer.Build(paint, rank, rng),
            (ShipType.Destroyer, 1) => LightDesigns.Lance(wright),
            (ShipType.Destroyer, 2) => LightDesigns.Broadside(wright),
            (ShipType.Destroyer, _) => LightDesigns.Trident(wright),
            (ShipType.Cruiser, 0) => Cruiser.Build(paint, rank, rng),
            (ShipType.Cruiser, 1) => HeavyDesigns.Ray(wright),
            (ShipType.Cruiser, 2) => HeavyDesigns.Twin(wright),
            (ShipType.Cruiser, _) => HeavyDesigns.Outrigger(wright),
            (ShipType.Carrier, 0) => Carrier.Build(paint, rank, rng),
            (ShipType.Carrier, 1) => HeavyDesigns.Island(wright),
            (ShipType.Carrier, 2) => HeavyDesigns.Spread(wright),
            (ShipType.Carrier, _) => HeavyDesigns.Hive(wright),
            (_, 0) => Battleship.Build(paint, rank, rng),
            (_, 1) => HeavyDesigns.Ram(wright),
            (_, 2) => HeavyDesigns.Citadel(wright),
            _ => HeavyDesigns.Bulwark(wright),
        };
        return Refit.Add(hull, paint, rank);
    }
}
