using System.Numerics;

namespace Voidrim.Art.Space;

/// <summary>What a planet shows at one point.</summary>
internal record struct Ground(Vector3 Colour)
{
    /// <summary>Mountains and craters, in parts of the radius; only the slopes matter.</summary>
    public float Height { get; set; }

    /// <summary>Water and ice mirror the sun.</summary>
    public float Gloss { get; set; }

    /// <summary>Light of its own: lava.</summary>
    public Vector3 Glow { get; set; }

    /// <summary>Light that is seen only at night: towns.</summary>
    public Vector3 Towns { get; set; }
}

/// <summary>Paints the ball of a planet: one formula for each kind.</summary>
internal abstract class Terrain(int seed)
{
    protected int Seed { get; } = seed;

    /// <summary>Colour of the air that shines at the rim; black for none.</summary>
    public Vector3 Air { get; protected init; }

    public abstract Ground At(Vector3 p);

    /// <summary>Round holes with raised edges, strewn over the ball. Negative inside.</summary>
    protected float Craters(Vector3 p, float density)
    {
        p *= density;
        var low = new Vector3(MathF.Floor(p.X - 0.5f), MathF.Floor(p.Y - 0.5f), MathF.Floor(p.Z - 0.5f));
        float height = 0;
        for (var i = 0; i < 8; i++)
        {
            var cell = low + new Vector3(i & 1, (i >> 1) & 1, i >> 2);
            int x = (int)cell.X, y = (int)cell.Y, z = (int)cell.Z;
            var centre = cell + (new Vector3(
                Noise.Cell(x, y, z + Seed), Noise.Cell(y, z, x + Seed), Noise.Cell(z, x, y + Seed)) * 0.6f) + new Vector3(0.2f);
            var radius = 0.15f + (0.3f * Noise.Cell(x + z, y - z, Seed));
            var d = Vector3.Distance(p, centre) / radius;
            height += d < 1 ? ((d * d) - 0.75f) * radius : MathF.Max(0, 1.4f - d) * 0.62f * radius;
        }

        return height / density;
    }
}
