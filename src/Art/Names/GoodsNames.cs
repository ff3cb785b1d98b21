/*
 * Turns names of goods, money, equipment and their backgrounds into recipes. Pictures looks up the
 * whole word first and then the head with an underscore, so "Item_Chest_3" arrives at the "Item_"
 * rule with the kind "Chest" and the number 3. A rule only picks kind, colour and size; nothing is
 * drawn until the recipe's Draw is called with a scale. Null means that no such picture exists
 * here, and Pictures then looks for a film of that name.
 */
using Material.Icons;
using SkiaSharp;
using Voidrim.Art.Items;

namespace Voidrim.Art.Names;

/// <summary>Goods, money and equipment, and the grounds they lie on.</summary>
internal static class GoodsNames
{
    private const int Size = 96;

    // The marks of the three camps are sorts of their own.
    private const int FirstMarks = 34;

    // Money, materials and points by the numbers of their sorts: prices and rewards show the same picture.
    private static readonly Dictionary<int, (GoodsKind Kind, uint Accent)> Sorts = new()
    {
        [4] = (GoodsKind.Credits, 0), [5] = (GoodsKind.Book, 0), [6] = (GoodsKind.Crystal, 0), [8] = (GoodsKind.Metal, 0),
        [9] = (GoodsKind.Particle, 0),
        [12] = (GoodsKind.ArenaCoin, 0), [15] = (GoodsKind.LeagueCoin, 0), [16] = (GoodsKind.DrawCoin, 0),
        [18] = (GoodsKind.Medal, 0xFF2FA84A), [41] = (GoodsKind.RaidCoin, 0),
        [7] = (GoodsKind.Cap, 0), [10] = (GoodsKind.Microscope, 0), [26] = (GoodsKind.Heart, 0), [29] = (GoodsKind.Arrow, 0),
        [30] = (GoodsKind.Reticle, 0), [33] = (GoodsKind.Door, 0),
        [37] = (GoodsKind.Wreath, 0), [38] = (GoodsKind.Rook, 0), [51] = (GoodsKind.Trophy, 0), [52] = (GoodsKind.Chevrons, 0),
    };

    // What is known by its colour comes in heaps; all else comes in coats: brown, orange, red, teal, blue, violet, green, white.
    private static readonly GoodsKind[] Heaped =
        [GoodsKind.Credits, GoodsKind.Metal, GoodsKind.Particle, GoodsKind.Crystal, GoodsKind.Energy, GoodsKind.Clock, GoodsKind.RepairKit,
        GoodsKind.Shield, GoodsKind.Welder, GoodsKind.Flask];

    /// <summary>
    /// Picked by number in Variant, so the order is part of what a name means: moving an entry
    /// recolours existing pictures. The top byte is alpha and must stay FF for an opaque colour.
    /// </summary>
    private static readonly uint[] Coats = [0xFF7A4C2C, 0xFFE07820, 0xFFC02C38, 0xFF1C9A9A, 0xFF2850B8, 0xFF7038C0, 0xFF3C9438, 0xFFD8DCE4];

    /// <summary>
    /// A number missing from the name reads as 0 unless a rule gives another default.
    /// "GoodsSort_35" falls in the range 34 to 36, becomes camp 2 and shows its arms, 46; a sort
    /// found in neither place gets a blue token instead of null.
    /// </summary>
    public static readonly Dictionary<string, Rule> Rules = new()
    {
        ["goodsBg"] = name => Ground(name[1]),
        ["DrawingBg"] = name => Ground(name[0]),
        ["HeroBg"] = name => Ground(name[0]),
        ["ShipGropListBg"] = _ => Ground(3),
        ["Item_"] = Item,
        ["Material_"] = Item,
        ["Equip_"] = Equip,
        ["Core"] = Core,
        ["CoreShard"] = name => Recipes.Square(Size, size => ItemIcon.CoreShard(name.Number(0, 1), name[1], size)),
        ["Blueprint"] = name => name[0] is >= 1 and <= 5
            ? Recipes.Square(Size, size => Blueprint.Draw((ShipType)name[0], name[1], size))
            : null,

        ["GoodsSort"] = name => name[0] is >= FirstMarks and < FirstMarks + 3
            ? Recipes.Square(Size, size => Emblem.Draw(Camps.Arms(name[0] - FirstMarks + 1), size))
            : Sorts.TryGetValue(name[0], out var sort) ? Thing(sort.Kind, sort.Accent)
            : Thing(GoodsKind.Token, 0xFF2F8AB8),
        ["ResourcesIcon"] = name => Resource(name, [GoodsKind.Credits, GoodsKind.Credits, GoodsKind.Metal, GoodsKind.Particle], 48),
        ["ResImg"] = name => name[0] == 4
            ? Recipes.Square(160, size => Ship.Draw(ShipType.Cruiser, 3, size, 1))
            : Resource(name, [GoodsKind.Credits, GoodsKind.Metal, GoodsKind.Particle], 160),
        ["GameMoneyIcon"] = _ => Thing(GoodsKind.Credits, 0, 48),
        ["MetalIcon"] = _ => Thing(GoodsKind.Metal, 0, 48),
        ["ParticleIcon"] = _ => Thing(GoodsKind.Particle, 0, 48),
        ["BattleGoods"] = _ => Thing(GoodsKind.Chest, 0, 64),
        ["BoxIcon"] = name => Thing(GoodsKind.Chest, (uint)Palette.Rank(name[0]).Darker(0.2f)),
        ["Pay"] = name => Recipes.Sized(200, 150, (width, height) => Hoard.Draw(name.Number(0, 1), width, height)),
    };

    private static PictureRecipe Ground(int rank) => Recipes.Square(Size, size => ItemIcon.Plate(rank, size));

    /// <summary>
    /// An accent of 0 stands for none and is passed on as null, which is why the Sorts table can
    /// write 0 for goods without an accent.
    /// </summary>
    private static PictureRecipe Thing(GoodsKind kind, uint accent, int size = Size) =>
        Recipes.Square(size, pixels => ItemIcon.Thing(kind, pixels, accent == 0 ? null : new SKColor(accent)));

    /// <summary>
    /// Numbers count from 1 and wrap: with four kinds, 3 takes index 2 and 5 takes index 0 again.
    /// Math.Max keeps a missing number, read as 0, from giving the index -1.
    /// </summary>
    private static PictureRecipe Resource(PictureName name, GoodsKind[] kinds, int size) =>
        Thing(kinds[Math.Max(0, name[0] - 1) % kinds.Length], 0, size);

    /// <summary>
    /// "Item_Metal_3" is a heap of three, "Item_Chest_3" a chest in the third coat, "Item_Chest_Wrench_3" the same with a sign on it.
    /// A symbol alone does as well ("Item_Rocket_4"), and a bare number takes the kinds in turn.
    /// </summary>
    private static PictureRecipe? Item(PictureName name)
    {
        if (name.Kind.Length == 0)
        {
            var kinds = Enum.GetValues<GoodsKind>().Length;
            // The remainder picks the kind and the quotient its variant: if there were 30 kinds,
            // 64 would be kind 4 in variant 2. The cast relies on the enum's values running from 0
            // without gaps.
            return Variant((GoodsKind)(name[0] % kinds), name[0] / kinds);
        }

        // Split only once, so that a symbol whose own name has an underscore stays whole in the
        // second part.
        var words = name.Kind.Split('_', 2);
        if (!Enum.TryParse(words[0], true, out GoodsKind kind))
        {
            // Here the whole kind is read as a symbol, not just its first word. Count tells a
            // missing number, which gives cyan, from a written 0, which gives the darkened colour
            // of rank 0.
            return SignNames.Read(name.Kind) is { } icon
                ? SignNames.Sign(icon, name.Count > 0 ? Palette.Rank(name[0]).Darker(0.2f) : Palette.Cyan, Size)
                : null;
        }

        // An unknown symbol makes the whole name unknown rather than showing the thing without its
        // sign.
        return words.Length == 1 ? Variant(kind, name[0]) : SignNames.Read(words[1]) is { } tag
            ? Tagged(Variant(kind, name[0]), tag)
            : null;
    }

    /// <summary>
    /// Number 0, also the result of a missing number, is the plain thing. "Item_Metal_3" passes 3
    /// to Heap, while "Item_Chest_9" takes coat (9 - 1) % 8 = 0, brown again.
    /// </summary>
    private static PictureRecipe Variant(GoodsKind kind, int number) => number == 0 ? Thing(kind, 0)
        : Heaped.Contains(kind) ? Recipes.Square(Size, size => Heap.Draw(kind, number, size))
        : Thing(kind, Coats[(number - 1) % Coats.Length]);

    /// <summary>
    /// The copy keeps the size of the thing and wraps its Draw, so the thing is drawn first, at the
    /// same scale, and the sign is put on that image.
    /// </summary>
    private static PictureRecipe Tagged(PictureRecipe thing, MaterialIconKind tag) =>
        thing with { Draw = scale => ItemIcon.Tagged(thing.Draw(scale), tag) };

    private static PictureRecipe Core(PictureName name) => Recipes.Square(160, size => ItemIcon.Core(name.Number(0, 1), name[1], size));

    /// <summary>"Equip_Laser_4_1": a kind, a rank and a shape.</summary>
    private static PictureRecipe? Equip(PictureName name)
    {
        var kinds = Enum.GetValues<EquipmentKind>().Length;
        // A bare number gives kind, rank and shape at once: with 8 kinds, 50 would be kind 2, rank
        // 50 / 8 % 6 + 1 = 1 and shape 50. A named kind without numbers gets rank 3 and shape 0.
        return name.Kind.Length == 0 ? Draw((EquipmentKind)(name[0] % kinds), (name[0] / kinds % 6) + 1, name[0])
            : Enum.TryParse(name.Kind, true, out EquipmentKind kind) ? Draw(kind, name.Number(0, 3), name[1])
            : null;

        static PictureRecipe Draw(EquipmentKind kind, int rank, int shape) =>
            Recipes.Square(Size, size => Equipment.Draw(kind, rank, shape, size));
    }
}
