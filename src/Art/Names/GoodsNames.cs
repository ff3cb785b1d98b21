using Material.Icons;

namespace Voidrim.Art.Names;

/// <summary>Goods and the grounds they lie on.</summary>
internal static class GoodsNames
{
    private const int Size = 96;

    public static readonly Dictionary<string, Rule> Rules = new()
    {
        ["goodsBg"] = name => Ground(name[1]),
        ["DrawingBg"] = name => Ground(name[0]),
        ["HeroBg"] = name => Ground(name[0]),
        ["league"] = name => Recipes.Square(Size, size => Emblem.Draw(name[0], size)),
        ["Symbol"] = Symbol,
        ["Item"] = Item,
        ["Equip"] = Equip,
    };

    private static PictureRecipe Ground(int rank) => Recipes.Square(Size, size => ItemIcon.Plate(rank, size));

    /// <summary>"Item_Chest_4": goods with the accent of a rank; without a rank, in their own colour.</summary>
    private static PictureRecipe? Item(PictureName name) =>
        Enum.TryParse(name.Kind, true, out GoodsKind kind)
            ? Recipes.Square(Size, size => ItemIcon.Thing(kind, size, name.Count > 0 ? Palette.Rank(name[0]).Darker(0.2f) : null))
            : null;

    /// <summary>"Equip_Laser_4_1": a kind, a rank and a shape.</summary>
    private static PictureRecipe? Equip(PictureName name) =>
        Enum.TryParse(name.Kind, true, out EquipmentKind kind)
            ? Recipes.Square(Size, size => Equipment.Draw(kind, name.Number(0, 3), name[1], size))
            : null;

    /// <summary>"Symbol_Rocket_4": any symbol of the icon set, in the colour of a rank.</summary>
    private static PictureRecipe? Symbol(PictureName name) =>
        Enum.TryParse(name.Kind.Replace("_", ""), true, out MaterialIconKind icon)
            ? Recipes.Square(Size, size => ItemIcon.Symbol(icon, name.Count > 0 ? Palette.Rank(name[0]) : Palette.Cyan, size))
            : null;
}
