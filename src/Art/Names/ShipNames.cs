namespace Voidrim.Art.Names;

/// <summary>Warships: "Rig_type_design_rank", with type 1 to 5, any design and rank 1 to 6.</summary>
internal static class ShipNames
{
    /// <summary>A full circle has so many headings: "Rig_3_7_4@2" points 2/16 of it clockwise from the right.</summary>
    public const int Headings = 16;

    private const int Size = 128;

    public static readonly Dictionary<string, Rule> Rules = new()
    {
        ["Rig"] = name => Find(name, Side.Own),
        ["Pirate"] = name => Find(name, Side.Hostile),
        ["BigRig"] = name => Show(name, Side.Own),
        ["BigPirate"] = name => Show(name, Side.Hostile),
    };

    private static PictureRecipe? Find(PictureName name, Side side)
    {
        bool turned = name.Tail.EndsWith('@');
        int numbers = name.Count - (turned ? 1 : 0);
        float heading = turned ? MathF.Tau * name[numbers] / Headings : 0;
        return name[0] is >= 1 and <= 5
            ? Recipes.Square(Size, size => Ship.Draw((ShipType)name[0], numbers > 2 ? name[2] : 3, size, name[1], side, heading))
            : null;
    }

    private static PictureRecipe? Show(PictureName name, Side side) => name[0] is >= 1 and <= 5
        ? Recipes.Sized(560, 360, (width, height) => Ship.Show((ShipType)name[0], name.Number(2, 3), width, height, name[1], side))
        : null;
}
