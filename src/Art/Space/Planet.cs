using SkiaSharp;
using Voidrim.Art.Space;

namespace Voidrim.Art;

/// <summary>What a planet is made of.</summary>
public enum PlanetKind
{
    Rocky,
    Ocean,
    GasGiant,
    Ice,
    Lava,
    Moon,

    /// <summary>Mostly its night side, with the lights of towns.</summary>
    City,
}

/// <summary>Planets and moons, lit from the upper left.</summary>
public static class Planet
{
    /// <summary>The planet fills most of the picture; one with a ring is drawn smaller to make room for it.</summary>
    public static SKImage Draw(PlanetKind kind, int seed, int size)
    {
        var rng = new Rng(nameof(Planet) + kind, seed);
        seed = Rng.Index(seed);
        Terrain terrain = kind switch
        {
            PlanetKind.Rocky => new RockyTerrain(seed),
            PlanetKind.Ocean => new OceanTerrain(seed),
            PlanetKind.GasGiant => new GasTerrain(seed),
            PlanetKind.Ice => new IceTerrain(seed),
            PlanetKind.Lava => new LavaTerrain(seed),
            PlanetKind.Moon => new MoonTerrain(seed),
            _ => new CityTerrain(seed),
        };
        var chance = kind switch
        {
            PlanetKind.GasGiant => 0.6f,
            PlanetKind.Ice or PlanetKind.Rocky => 0.25f,
            _ => 0,
        };
        PlanetRing? ring = rng.Chance(chance) ? new PlanetRing(rng, terrain.Air) : null;
        return Picture.Compute(size, size, new PlanetPixels(terrain, ring, rng, size, kind == PlanetKind.City));
    }
}
