using Voidrim.Art.Ships;
using Voidrim.Art.Solids;
using SkiaSharp;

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
}

/// <summary>Craft, structures and rocks seen from above, in the style of the warships.</summary>
public static class SpaceObject
{
    private const float Span = 11.6f;

    /// <inheritdoc cref="Ship.Draw"/>
    public static SKImage Draw(SpaceObjectKind kind, int size, int seed = 0, Side side = Side.Own, float heading = 0)
    {
        Rng rng = new(nameof(SpaceObject) + kind, seed);
        Livery paint = new(side, 3);
        Model model = kind switch
        {
            SpaceObjectKind.Fighter => Structures.Fighter(paint),
            SpaceObjectKind.Cargo => Hauler.Build(side, seed),
            SpaceObjectKind.Station => Structures.Station(paint, rng),
            SpaceObjectKind.TurretTower => Structures.TurretTower(paint),
            SpaceObjectKind.Fortress => Structures.Fortress(paint),
            SpaceObjectKind.Wreck => Structures.Wreck(rng),
            _ => Structures.Asteroid(rng, kind == SpaceObjectKind.OreAsteroid),
        };
        return Flames.Draw(model, paint.Flame, Span, size, size, heading);
    }
}
