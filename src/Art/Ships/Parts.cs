using System.Numerics;
using Voidrim.Art.Solids;

namespace Voidrim.Art.Ships;

/// <summary>Things that are mounted on hulls. All point forward, along x.</summary>
internal static class Parts
{
    /// <summary>A turning gun mount with one to three barrels.</summary>
    public static Model Turret(Livery paint, float size, int barrels = 2)
    {
        var turret = new Model();
        turret.Cylinder(0, 0, 0, size * 0.62f, size * 0.18f, paint.Dark, 14);
        turret.Prism(
            [new(-0.55f * size, -0.3f * size), new(-0.3f * size, -0.48f * size), new(0.35f * size, -0.36f * size),
                new(0.5f * size, -0.2f * size), new(0.5f * size, 0.2f * size), new(0.35f * size, 0.36f * size),
                new(-0.3f * size, 0.48f * size), new(-0.55f * size, 0.3f * size)],
            0.1f * size, 0.62f * size, 0.12f * size, paint.Hull);
        turret.Box(-0.15f * size, 0, 0.58f * size, 0.3f * size, 0.3f * size, 0.1f * size, 0.02f * size, paint.Trim);
        for (var i = 0; i < barrels; i++)
        {
            var y = (i - ((barrels - 1) / 2f)) * size * 0.3f;
            turret.Bar(new(0.3f * size, y, 0.4f * size), new(1.5f * size, y, 0.4f * size), size * 0.09f, size * 0.07f, paint.Dark, 8);
            turret.Bar(new(1.3f * size, y, 0.4f * size), new(1.55f * size, y, 0.4f * size), size * 0.11f, size * 0.11f, paint.Trim, 8);
        }

        return turret;
    }

    /// <summary>An engine whose glowing mouth is at the origin, opening backwards.</summary>
    public static Model Engine(Livery paint, float radius, float length)
    {
        var engine = new Model();
        engine.Bar(new(0, 0, 0), new(length * 0.4f, 0, 0), radius * 0.86f, radius * 1.05f, paint.Dark, 14);
        engine.Bar(new(length * 0.35f, 0, 0), new(length, 0, 0), radius * 1.1f, radius * 0.8f, paint.Second, 14);
        engine.Bar(new(length * 0.42f, 0, 0), new(length * 0.52f, 0, 0), radius * 1.16f, radius * 1.16f, paint.Trim, 14);
        engine.Bar(new(-0.05f, 0, 0), new(0.02f, 0, 0), radius * 0.7f, radius * 0.78f, paint.Engine, 12);
        engine.Exhausts.Add(new Exhaust(Vector3.Zero, radius));
        return engine;
    }

    /// <summary>A flat wing from the root, given by its rear and front corner, to the tip, which is edged in the trim colour.</summary>
    public static Model Fin(Livery paint, Vector2 rootRear, Vector2 tipRear, Vector2 tipFront, Vector2 rootFront, float z)
    {
        const float Edge = 0.78f;
        Vector2 rear = Vector2.Lerp(rootRear, tipRear, Edge), front = Vector2.Lerp(rootFront, tipFront, Edge);
        var fin = new Model();
        fin.Prism([rootRear, tipRear, tipFront, rootFront], z, z + 0.34f, 0.1f, paint.Second);
        fin.Prism([rear, tipRear, tipFront, front], z - 0.02f, z + 0.44f, 0.07f, paint.Trim);
        return fin;
    }

    /// <summary>A raised command deck with a band of windows.</summary>
    public static Model Bridge(Livery paint, float length, float width)
    {
        var bridge = new Model();
        bridge.Prism(Outline.Chamfered(0, 0, length, width, width * 0.25f), 0, 0.35f, 0.08f, paint.Hull);
        bridge.Prism(Outline.Chamfered(length * 0.06f, 0, length * 0.66f, width * 0.66f, width * 0.2f), 0.3f, 0.62f, 0.1f, paint.Second);
        bridge.Prism(Outline.Chamfered(length * 0.22f, 0, length * 0.2f, width * 0.5f, width * 0.08f), 0.5f, 0.7f, 0.05f, paint.Glass);
        bridge.Box(-length * 0.18f, 0, 0.55f, length * 0.16f, width * 0.14f, 0.16f, 0, paint.Lamp);
        return bridge;
    }

    /// <summary>Small machines strewn over a deck, the same on both sides.</summary>
    public static void Machines(Model ship, Livery paint, Rng rng, int count, float fromX, float toX, float fromY, float toY, float z)
    {
        for (var i = 0; i < count; i++)
        {
            var machine = new Model();
            float length = rng.Range(0.14f, 0.5f), width = rng.Range(0.1f, 0.26f);
            machine.Box(0, 0, 0, length, width, rng.Range(0.08f, 0.2f), 0.03f,
                rng.Chance(0.3f) ? paint.Dark : paint.Second with { Pattern = Pattern.Plain });
            ship.AddPair(machine, rng.Range(fromX, toX), rng.Range(fromY, toY), z);
        }
    }

    /// <summary>A row of small lamps along the ship, the same on both sides.</summary>
    public static void Lamps(Model ship, Livery paint, int count, float fromX, float toX, float fromY, float toY, float z)
    {
        for (var i = 0; i < count; i++)
        {
            var t = count == 1 ? 0.5f : i / (count - 1f);
            var lamp = new Model();
            lamp.Box(0, 0, 0, 0.16f, 0.08f, 0.05f, 0, paint.Lamp);
            ship.AddPair(lamp, fromX + ((toX - fromX) * t), fromY + ((toY - fromY) * t), z);
        }
    }
}
