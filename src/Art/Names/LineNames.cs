/*
 * Chooses shape, colour and size for pieces of lanes and for marks on maps, and leaves the strokes
 * to Lane and Marks. The first number of a name usually picks a side's colour or a kind of lane,
 * and Piece wraps the lanes into recipes. No rule returns null, since numbers without a case of
 * their own fall to the last choice.
 */
using SkiaSharp;

namespace Voidrim.Art.Names;

/// <summary>
/// Lanes, whose pieces are repeated from their start on, and marks on maps.
/// </summary>
internal static class LineNames
{
    private static readonly SKColor Own = Palette.Of(Side.Own), League = Palette.Of(Side.League), Neutral = Palette.Of(Side.Neutral),
        Hostile = Palette.Of(Side.Hostile);
    private static readonly SKColor Faint = new(0xFF566F8E);

    /// <summary>
    /// What 0 means differs from rule to rule: hostile for "ArmyRoad", own for "MoveLine", a faint
    /// dashed lane for "Line" and "Route". For "Arrow", direction 1 gives 180 degrees, 3 gives 270,
    /// and a missing number counts as 5, which gives 360, to the right.
    /// </summary>
    public static readonly Dictionary<string, Rule> Rules = new()
    {
        ["ArmyRoad"] = name => Piece(LaneKind.March, name[0] switch { 0 => Hostile, 1 => Own, _ => Neutral }, 36, 18),
        ["LineImg"] = _ => Piece(LaneKind.Beam, Own, 24, 12),
        ["LockLineImg"] = _ => Piece(LaneKind.Dashes, Faint, 24, 12),
        ["Line"] = name => name[0] == 0
            ? Piece(LaneKind.Dashes, Faint, 24, 12)
            : Piece(LaneKind.Beam, name[0] == 1 ? Own : Hostile, 24, 12),
        ["Route"] = name => name[0] == 0 ? Piece(LaneKind.Dashes, Faint, 24, 12) : Piece(LaneKind.March, Own, 36, 18),
        ["MoveLine"] = name => Piece(LaneKind.Dashes, name[0] == 0 ? Own : Hostile, 24, 10),
        ["GuideRoad"] = _ => Piece(LaneKind.March, Palette.Amber, 36, 18),

        ["ChooseCircle"] = name => Recipes.Square(160, size => Marks.Arcs(name[0] == 0 ? Own : Hostile, size)),
        ["SmallChooseCircle"] = _ => Recipes.Square(90, size => Marks.Arcs(Own, size)),
        ["FortRing"] = _ => Recipes.Square(112, size => Marks.Ring(League, size)),
        ["FortTarget"] = _ => Recipes.Square(112, size => Marks.Target(Hostile, size)),
        ["BattleChatCircle"] = _ => Recipes.Square(160, size => Marks.Arcs(Palette.Amber, size)),
        ["ItemBattleMapAtkRange"] = _ => Recipes.Square(400, size => Marks.Reach(Own, size)),
        ["MoveImg"] = name => Recipes.Square(72, size => Marks.Aim(name[0] == 0 ? Own : Hostile, size)),
        ["LightImg"] = name => Recipes.Square(300, size => Marks.Rays(name[0] == 2 ? Palette.Rank(5) : Palette.Rank(4), size)),

        // Eight directions, clockwise from the left; the second number tells the chosen one.
        ["Arrow"] = name => Recipes.Square(64, size => Marks.Arrow(name[1] == 0 ? Faint : Own, 180 + (45 * (name.Number(0, 5) - 1)), size)),
    };

    /// <summary>
    /// Width and height are virtual pixels, scaled and rounded separately: 24 by 12 at scale 1.5 is
    /// drawn as 36 by 18. As pieces are laid end to end, the width is also the length after which
    /// the pattern repeats.
    /// </summary>
    private static PictureRecipe Piece(LaneKind kind, SKColor colour, int width, int height) =>
        Recipes.Sized(width, height, (pixelsWide, pixelsHigh) => Lane.Draw(kind, colour, pixelsWide, pixelsHigh));
}
