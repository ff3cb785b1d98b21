using SkiaSharp;
using Voidrim.Art.Items;
using Voidrim.Art.Ships;
using Voidrim.Art.Solids;

namespace Voidrim.Art;

/// <summary>What a ship is fitted with.</summary>
public enum EquipmentKind
{
    Cannon,
    Gatling,
    Missiles,
    Laser,
    Rail,
    Armour,
    Thruster,
    Emitter,
    Sensor,

    /// <summary>Fighters, bombers, drones and gunboats.</summary>
    Wing,
}

/// <summary>Pictures of equipment.</summary>
public static class Equipment
{
    /// <param name="kind">What it does.</param>
    /// <param name="rank">From 1 to 6; decides the paint.</param>
    /// <param name="shape">Changes the build.</param>
    /// <param name="size">Width and height of the square picture.</param>
    public static SKImage Draw(EquipmentKind kind, int rank, int shape, int size)
    {
        var model = new Model();
        Build(model, kind, new Livery(Side.Own, Math.Clamp(rank, 1, 6), coat: Coat(shape)), shape);
        return ItemIcon.Draw(model, size, turn: 1, height: 0.62f, middle: 1.6f);
    }

    /// <summary>The first shape is bare steel and its sisters are dark; the special ones, from 10 on, are painted.</summary>
    private static int Coat(int shape) => shape <= 1 ? 0 : shape < 10 ? 1 : 2 + (shape % 6);

    internal static void Build(Model model, EquipmentKind kind, Livery paint, int shape)
    {
        Action<Model, Livery, int> build = kind switch
        {
            EquipmentKind.Cannon => Arms.Cannon,
            EquipmentKind.Gatling => Arms.Gatling,
            EquipmentKind.Missiles => Arms.Missiles,
            EquipmentKind.Laser => Arms.Laser,
            EquipmentKind.Rail => Arms.Rail,
            EquipmentKind.Armour => Arms.Armour,
            EquipmentKind.Thruster => Arms.Thruster,
            EquipmentKind.Emitter => Arms.Emitter,
            EquipmentKind.Sensor => Arms.Sensor,
            _ => Arms.Wing,
        };
        build(model, paint, Rng.Index(shape));
    }
}
