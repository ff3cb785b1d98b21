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
    };

    private static PictureRecipe Ground(int rank) => Recipes.Square(Size, size => ItemIcon.Plate(rank, size));

    /// <summary>"Symbol_Rocket_4": any symbol of the icon set, in the colour of a rank.</summary>
    private static PictureRecipe? Symbol(PictureName name) =>
        Enum.TryParse(name.Kind.Replace("_", ""), true, out MaterialIconKind icon)
            ? Recipes.Square(Size, size => ItemIcon.Symbol(icon, name.Count > 0 ? Palette.Rank(name[0]) : Palette.Cyan, size))
            : null;
}
