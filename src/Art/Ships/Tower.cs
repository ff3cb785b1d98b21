using System.Numerics;
using SkiaSharp;
using Voidrim.Art.Ships;
using Voidrim.Art.Solids;

namespace Voidrim.Art;

/// <summary>A floating platform that carries equipment: the defence of a city.</summary>
public static class Tower
{
    private const float Span = 11.6f;

    /// <summary>Seen from a corner, as it hangs beside the city.</summary>
    public static SKImage Draw(EquipmentKind kind, int rank, int shape, int size) => Renderer.Draw(
        Build(kind, PaintOf(kind, rank, Side.Own), shape),
        Camera.Oblique(size / Span, new Vector2(size / 2f, size * 0.62f), 1), size, size);

    /// <summary>An empty platform that waits for its equipment.</summary>
    public static SKImage Empty(int size)
    {
        var model = Platform(new Livery(Side.Own, 1, Palette.Cyan));
        var light = Finish.Light(Palette.Cyan, 0.8f);
        model.Box(0, 0, 0.9f, 2.6f, 0.6f, 0.12f, 0, light);
        model.Box(0, 0, 0.9f, 0.6f, 2.6f, 0.12f, 0, light);
        return Renderer.Draw(model, Camera.Oblique(size / Span, new Vector2(size / 2f, size * 0.56f), 1), size, size);
    }

    /// <summary>Seen from above, in battle.</summary>
    public static SKImage Above(EquipmentKind kind, int rank, int shape, int size, Side side, float heading)
    {
        // The platform tells whose tower it is, its load what it fires.
        var paint = PaintOf(kind, rank, side);
        var ground = side == Side.Own ? new Livery(side, 3, new SKColor(0xFF5AC8FF)) : paint;
        return Flames.Draw(Build(kind, paint, shape, ground), paint.Flame, Span, size, size, heading);
    }

    /// <summary>Coat and lamps tell the kind, the rim of the platform the rank. Hostile towers keep the colours of their side.</summary>
    private static Livery PaintOf(EquipmentKind kind, int rank, Side side)
    {
        var (coat, light) = kind switch
        {
            EquipmentKind.Cannon => (5, 0xFF5A9CFF),
            EquipmentKind.Gatling => (3, 0xFFFFD84A),
            EquipmentKind.Missiles => (6, 0xFF8CE04A),
            EquipmentKind.Laser => (2, 0xFFFF5A78),
            EquipmentKind.Rail => (1, 0xFFC07CFF),
            EquipmentKind.Emitter => (4, 0xFF3CF0D8),
            _ => (7, 0xFFFF9A3C),
        };
        return new(side, Math.Clamp(rank, 1, 6), side == Side.Hostile ? null : new SKColor(light), coat);
    }

    private static Model Build(EquipmentKind kind, Livery paint, int shape, Livery? ground = null)
    {
        var model = Platform(ground ?? paint);
        var load = new Model();
        Equipment.Build(load, kind, paint, shape);
        model.Add(load, 0.4f, 0, 0.8f);
        return model;
    }

    private static Model Platform(Livery paint)
    {
        var model = new Model();
        model.Prism(Outline.Polygon(0, 0, 2.8f, 6), -2.4f, -0.6f, 0.3f, paint.Dark);
        model.Prism(Outline.Polygon(0, 0, 4.8f, 6), -0.7f, 0.6f, 0.3f, paint.Second);
        model.Prism(Outline.Polygon(0, 0, 4f, 6), 0.5f, 0.9f, 0.1f, paint.Hull);
        for (var i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / 6);
            model.Cylinder(cos * 4.4f, sin * 4.4f, 0.5f, 0.5f, 0.6f, paint.Trim with { Pattern = Pattern.Plain }, 12, 0.12f);
            model.Cylinder(cos * 4.4f, sin * 4.4f, 1.05f, 0.22f, 0.12f, paint.Lamp, 8);
        }

        return model;
    }
}
