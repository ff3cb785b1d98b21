/*
 * Holds the formulas that turn a point on the unit ball into colour, height, gloss and light. Each
 * constructor fixes the colours and the air from the seed; after that At depends only on the
 * point. PlanetPixels relies on this, because it measures a slope as the difference in Height
 * between two nearby calls. The poles lie at Y = 1 and Y = -1, which is why bands and polar ice
 * are built on Y.
 */
using System.Numerics;

namespace Voidrim.Art.Space;

internal sealed class RockyTerrain : Terrain
{
    /// <summary>
    /// Each row runs from low ground to high, since the ramp is read by height. At picks a place in
    /// it near the middle when the noise is 0.
    /// </summary>
    private static readonly uint[][] Soils =
    [
        [0x3A2418, 0x8A5230, 0xC98A52, 0xE8C79A],
        [0x2E2A28, 0x6E6258, 0xA8957C, 0xD8CBB0],
        [0x3A1A14, 0x8C3A24, 0xC8643A, 0xE8A878],
        [0x26301E, 0x5E6A3A, 0x9C9C5A, 0xD8D0A0],
    ];

    private readonly Vector3[] soil;

    public RockyTerrain(int seed)
        : base(seed)
    {
        // The remainder picks the row, so seed 6 takes the third. The seed must not be negative,
        // or the index would be too.
        soil = [.. Soils[seed % Soils.Length].Select(Tint.Rgb)];
        Air = soil[2] * 0.7f;
    }

    public override Ground At(Vector3 p)
    {
        var land = Noise.Layers(p * 1.7f, 5, Seed);
        var crest = Noise.Ridges(p * 2.6f, 3, Seed + 9);
        return new(Tint.Ramp(
            soil, 0.48f + (land * 0.75f) + (crest * 0.12f))) { Height = (land * 0.05f) + (crest * 0.035f) + (Craters(p, 3) * 0.4f) };
    }
}

internal sealed class OceanTerrain : Terrain
{
    private static readonly Vector3[] Land =
    [
        Tint.Rgb(0xC8B684), Tint.Rgb(0x5E8A3C), Tint.Rgb(0x2F5E34), Tint.Rgb(0x8A7A5A), Tint.Rgb(0xE8E8E8),
    ];
    private static readonly Vector3[] Water = [Tint.Rgb(0x0A2A5E), Tint.Rgb(0x1450A0), Tint.Rgb(0x2FA8C8)];

    private readonly float shore;

    public OceanTerrain(int seed)
        : base(seed)
    {
        // Five sea levels from -0.02 to 0.14; a higher one leaves less land.
        shore = ((seed % 5) * 0.04f) - 0.02f;
        Air = Tint.Rgb(0x5AB4FF);
    }

    public override Ground At(Vector3 p)
    {
        var land = Noise.Layers(p * 1.4f, 6, Seed) - shore;
        // Height helps the cold: where land is 0.2, ice begins at a latitude value of 0.74 instead
        // of 0.8.
        var cold = Tint.Step(0.8f, 0.9f, MathF.Abs(p.Y) + (land * 0.3f));
        var swirl = Noise.At(p * 1.2f, Seed + 40);
        var cloud = Tint.Step(0.02f, 0.5f, Noise.Layers((p * new Vector3(1.6f, 2.8f, 1.6f)) + new Vector3(swirl), 5, Seed + 20));

        // Both sides meet at height 0, so the coast has no step. Water is lightest at the shore
        // and reaches its darkest colour at about -0.38.
        Ground ground = land > 0
            ? new(Tint.Ramp(Land, land * 2.2f)) { Height = land * 0.07f }
            : new(Tint.Ramp(Water, 1 + (land * 2.6f))) { Gloss = 0.8f };
        ground.Colour = Vector3.Lerp(Vector3.Lerp(ground.Colour, Vector3.One * 0.92f, cold), Vector3.One, cloud * 0.92f);
        ground.Gloss *= 1 - cloud;
        // Clouds get a height of their own, so they are shaded by slope even over flat water.
        ground.Height += cloud * 0.03f;
        return ground;
    }
}

internal sealed class GasTerrain : Terrain
{
    private static readonly uint[][] Bands =
    [
        [0x8A5A3A, 0xE8C8A0, 0xB87A4A, 0xF4E4C8, 0xA86438, 0xD8A878],
        [0x2A4A8A, 0x6AA8D8, 0x3A6AB0, 0xA8D8F0, 0x2A5AA0, 0x5A90D0],
        [0x5A3A7A, 0xC89AD8, 0x7A4A9A, 0xE8C8E8, 0x6A3A8A, 0xA878C0],
        [0x3A6A5A, 0xA8D8B0, 0x4A8A70, 0xD8F0D0, 0x3A7A6A, 0x80B898],
    ];

    private readonly Vector3[] bands;
    private readonly Vector3 storm;
    private readonly float count;

    public GasTerrain(int seed)
        : base(seed)
    {
        // The storm takes the first two draws and the band count the third; swapping them changes
        // the planets of all seeds.
        var rng = new Rng(nameof(GasTerrain), seed);
        bands = [.. Bands[seed % Bands.Length].Select(Tint.Rgb)];
        storm = Vector3.Normalize(new(rng.Range(-0.5f, 0.5f), rng.Range(0.2f, 0.5f), 0.8f));
        count = rng.Range(0.8f, 1.3f);
        Air = bands[1] * 0.8f;
    }

    public override Ground At(Vector3 p)
    {
        // Doubling Y makes the storm half as tall as it is wide.
        var fromStorm = (p - storm) * new Vector3(1, 2, 1);
        var eye = MathF.Exp(-fromStorm.LengthSquared() * 22);
        var flow = Noise.Layers(p * new Vector3(1.6f, 7, 1.6f), 4, Seed) * 0.09f;
        var curl = Noise.Layers((p * new Vector3(5, 12, 5)) + new Vector3(flow * 14), 3, Seed + 5) * 0.035f;
        // The remainder keeps a minus sign, so 1.4 is added first: a pole at -1 with count 1.3
        // gives -1.3, which becomes 0.1.
        var latitude = (((p.Y + flow + curl + (eye * 0.16f)) * count) + 1.4f) % 1;
        // The fold makes 0 and 1 land on the same end of the ramp, so the wrap leaves no seam.
        var colour = Tint.Ramp(bands, MathF.Abs((latitude * 2) - 1));
        colour = Vector3.Lerp(colour, Tint.Ramp(bands, Noise.Cell((int)((p.Y + flow) * 14 * count), 3, Seed)), 0.35f);
        return new(Vector3.Lerp(colour, bands[3], eye * 0.8f));
    }
}

internal sealed class IceTerrain : Terrain
{
    private static readonly Vector3[] Ice = [Tint.Rgb(0x4A7AA8), Tint.Rgb(0x9CC8E0), Tint.Rgb(0xDCEFF8), Tint.Rgb(0xFFFFFF)];

    public IceTerrain(int seed)
        : base(seed) => Air = Tint.Rgb(0x8AD0FF);

    public override Ground At(Vector3 p)
    {
        var sheet = Noise.Layers(p * 1.5f, 4, Seed);
        // Only the tops of the ridges count as cracks, which keeps them narrow; they are tinted
        // blue and sunk a little below.
        var crack = Tint.Step(0.62f, 0.95f, Noise.Ridges(p * 2.2f, 3, Seed + 7));
        var colour = Vector3.Lerp(Tint.Ramp(Ice, 0.62f + (sheet * 0.6f)), Tint.Rgb(0x2A5E92), crack * 0.7f);
        return new(colour) { Height = (sheet * 0.04f) - (crack * 0.02f), Gloss = 0.5f };
    }
}

internal sealed class LavaTerrain : Terrain
{
    /// <summary>
    /// The ramp begins with black, so cool rock adds no light.
    /// </summary>
    private static readonly Vector3[] Fire = [Vector3.Zero, Tint.Rgb(0x8A1404), Tint.Rgb(0xFF5A10), Tint.Rgb(0xFFD070)];

    public LavaTerrain(int seed)
        : base(seed) => Air = Tint.Rgb(0xFF6A2A) * 0.8f;

    public override Ground At(Vector3 p)
    {
        var crust = Noise.Layers(p * 1.8f, 5, Seed);
        var vein = Noise.Ridges((p * 1.9f) + new Vector3(crust * 0.4f), 3, Seed + 3);
        // Raised crust lowers the heat, so lava keeps to low ground: with crust 0.2 a vein must
        // pass 0.62 before it glows.
        var heat = Tint.Step(0.55f, 1.02f, vein - (crust * 0.35f));
        var rock = Vector3.Lerp(Tint.Rgb(0x1E1618), Tint.Rgb(0x5E4640), 0.45f + crust);
        return new(rock) { Height = (crust * 0.07f) - (heat * 0.03f), Glow = Tint.Ramp(Fire, heat) };
    }
}

internal sealed class MoonTerrain : Terrain
{
    /// <summary>
    /// Black air turns off the halo around the ball and darkens the lit rim instead of tinting it.
    /// </summary>
    public MoonTerrain(int seed)
        : base(seed) => Air = Vector3.Zero;

    public override Ground At(Vector3 p)
    {
        var sea = Tint.Step(-0.15f, 0.2f, Noise.Layers(p * 1.3f, 4, Seed));
        // A greater density gives smaller, shallower and more closely set holes, so large craters
        // carry small ones.
        var holes = Craters(p, 2.2f) + (Craters(p, 5) * 0.8f) + (Craters(p, 11) * 0.7f);
        var dust = Vector3.Lerp(Tint.Rgb(0x6A6872), Tint.Rgb(0xC4BEB8), sea);
        // Floors are negative and darken the dust, raised edges brighten it: -0.05 gives 0.85 of
        // the colour.
        return new(dust * (1 + (holes * 3))) { Height = holes * 0.55f };
    }
}

internal sealed class CityTerrain : Terrain
{
    private static readonly Vector3[] Land = [Tint.Rgb(0x3A4A5A), Tint.Rgb(0x5A6470), Tint.Rgb(0x7A7A78)];

    public CityTerrain(int seed)
        : base(seed) => Air = Tint.Rgb(0x4FB0FF);

    public override Ground At(Vector3 p)
    {
        var land = Noise.Layers(p * 1.5f, 5, Seed);
        // Water returns early with height 0, so it has no towns and no slope shading.
        if (land < 0)
        {
            return new(Vector3.Lerp(Tint.Rgb(0x16406A), Tint.Rgb(0x0A1E40), -land * 3)) { Gloss = 0.7f };
        }

        // Towns gather along the veins of a finer field, like roads on the map.
        var road = Noise.Ridges(p * 5, 2, Seed + 3);
        var blocks = MathF.Max(0, Noise.At(p * 46, Seed + 8) + 0.1f) * 2;
        // The factors are multiplied, so a town needs a road, a bright block and land; the last
        // one thins the lights out towards the shore.
        var towns = Tint.Step(0.5f, 0.85f, road) * blocks * Tint.Step(0, 0.08f, land);
        return new(Tint.Ramp(Land, land * 2)) { Height = land * 0.05f, Towns = new Vector3(1, 0.72f, 0.36f) * towns * 1.4f };
    }
}
