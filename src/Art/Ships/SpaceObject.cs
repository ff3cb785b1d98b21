using SkiaSharp;
using Voidrim.Art.Ships;
using Voidrim.Art.Solids;

namespace Voidrim.Art;

/// <summary>Things on a star map besides warships, planets and gates.</summary>
public enum SpaceObjectKind
{
    Fighter,
    Cargo,
    Station,
    TurretTower,
    Fortress,
    Wreck,
    Asteroid,
    OreAsteroid,
    Ruin,
}

/// <summary>Craft, structures and rocks seen from above, in the style of the warships.</summary>
public static class SpaceObject
{
    private const float Span = 11.6f;

    /// <inheritdoc cref="Ship.Draw"/>
    /// <param name="trim">Colour of trim and lamps, if not the side's.</param>
    public static SKImage Draw(SpaceObjectKind kind, int size, int seed = 0, Side side = Side.Own, float heading = 0, SKColor? trim = null)
    {
        var rng = new Rng(nameof(SpaceObject) + kind, seed);
        var paint = new Livery(side, 3, trim);
        Model model = kind switch
        {
            SpaceObjectKind.Fighter => Structures.Fighter(paint),
            SpaceObjectKind.Cargo => Hauler.Build(side, seed),
            SpaceObjectKind.Station => Structures.Station(paint, rng),
            SpaceObjectKind.TurretTower => Structures.TurretTower(paint),
            SpaceObjectKind.Fortress => Structures.Fortress(paint),
            SpaceObjectKind.Ruin => Structures.Ruin(paint, rng),
            SpaceObjectKind.Wreck => Structures.Wreck(rng),
            _ => Structures.Asteroid(rng, kind == SpaceObjectKind.OreAsteroid ? trim ?? Palette.Rank(3) : null),
        };
        return Flames.Draw(model, paint.Flame, Span, size, size, heading);
    }

    /// <summary>Small craft: interceptors, bombers, drones and gunboats in turn.</summary>
    public static SKImage Fighter(int shape, int rank, int size, Side side = Side.Own, float heading = 0)
    {
        var paint = new Livery(side, Math.Clamp(rank, 1, 6));
        return Flames.Draw(Craft.Build(paint, Rng.Index(shape)), paint.Flame, Span, size, size, heading);
    }
}
