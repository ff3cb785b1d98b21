using SkiaSharp;

namespace Voidrim.Art.Names;

/// <summary>
/// Warships: "Rig_type_design_rank", with type 1 to 5, any design and rank 1 to 6. "BigRig_…" is the same ship in its dock.
/// </summary>
internal static class ShipNames
{
    private const int Size = 128;

    // Stand-ins for a design: no ship, and one that the viewer may not see.
    private const int None = 999;

    public static readonly Dictionary<string, Rule> Rules = new()
    {
        ["Rig"] = name => name.Count == 1 && name[0] is 0 or None ? Missing(name[0] == 0) : Warship(name, Side.Own),
        ["Pirate"] = name => Warship(name, Side.Hostile),
        ["BigRig"] = name => Docked(name, Side.Own),
        ["BigPirate"] = name => Docked(name, Side.Hostile),
        ["RigType"] = name => Recipes.Square(48, size => Silhouettes.Draw(name[0], Palette.Cyan, size)),

        // "Army_shape_rank": what flies from a carrier.
        ["Army"] = name => Turned(name, (size, side, heading) => SpaceObject.Fighter(name[0], name.Number(1, 3), size, side, heading)),
        ["TradeShip"] = name =>
            Turned(name, (size, side, heading) => SpaceObject.Draw(SpaceObjectKind.Cargo, size, name[0], side, heading)),
        ["Turret_"] = name => Enum.TryParse(name.Kind, true, out EquipmentKind kind)
            ? Turned(name, (size, side, heading) => Tower.Above(kind, name.Number(0, 3), name[1], size, side, heading))
            : null,
        ["Tower_"] = name => Enum.TryParse(name.Kind, true, out EquipmentKind kind)
            ? Recipes.Square(140, size => Tower.Draw(kind, name.Number(0, 3), name[1], size))
            : null,
        ["Wreck"] = name => Recipes.Square(Size, size => SpaceObject.Draw(SpaceObjectKind.Wreck, size, name[0])),

        // Ships on the star map are named by the id of their class, which is a hundred times the type plus the design.
        ["TeamRig"] = name => Turned(name, (size, side, heading) => Reduced(size, large =>
            Ship.Draw((ShipType)Math.Clamp(name[0] / 100, 1, 5), 3, large, name[0] % 100, side, heading))),
        ["shipTeam"] = name => Turned(name, (size, side, _) => Formation.Draw(name[0] == 2, size, side)),
        ["standTeam"] = name => Turned(name, (size, side, _) => Formation.Draw(false, size, side)),
    };

    /// <summary>
    /// Hulls have details that would turn into jagged dots at the size of a stamp: they are drawn large and made small softly.
    /// </summary>
    private static SKImage Reduced(int size, Func<int, SKImage> draw)
    {
        if (size >= Size)
        {
            return draw(size);
        }

        using var large = draw(size * 4);
        using var surface = SKSurface.Create(new SKImageInfo(size, size, large.ColorType, SKAlphaType.Premul));
        surface.Canvas.Clear();
        surface.Canvas.DrawImage(large, SKRect.Create(size, size), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return surface.Snapshot();
    }

    private static PictureRecipe? Warship(PictureName name, Side side) => name[0] is >= 1 and <= 5
        ? Turned(name, (size, seen, heading) => Ship.Draw((ShipType)name[0], name.Number(2, 3), size, name[1], seen, heading), side)
        : null;

    private static PictureRecipe? Docked(PictureName name, Side side) => name[0] is >= 1 and <= 5
        ? Recipes.Sized(560, 360, (width, height) => Ship.Show((ShipType)name[0], name.Number(2, 3), width, height, name[1], side))
        : null;

    /// <summary>"…@2" shows the third heading, "…@2-Hostile" the same in the colours of a side.</summary>
    private static PictureRecipe Turned(PictureName name, Func<int, Side, float, SKImage> draw, Side side = Side.Own)
    {
        var view = name.View.Split('-');
        var heading = int.TryParse(view[0], out var step) ? MathF.Tau * step / Pictures.Headings : 0;
        var seen = view.Length > 1 && Enum.TryParse(view[1], true, out Side other) ? other : side;
        return Recipes.Square(Size, size => draw(size, seen, heading));
    }

    private static PictureRecipe Missing(bool hidden) =>
        Recipes.Square(Size, size => Silhouettes.Missing(hidden, size));
}
