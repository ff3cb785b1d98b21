/*
 * Binds names of leagues, ranks and rewards to the drawings of Emblem and Honours, passing on at
 * most the first number of the name, without limiting it; no rule returns null, so a known word
 * gives a recipe whatever its number.
 */
using SkiaSharp;

namespace Voidrim.Art.Names;

/// <summary>Leagues, places, grades and standings.</summary>
internal static class HonourNames
{
    private const int Size = 64;

    /// <summary>
    /// "ShipStarImg" has just two colours: 1 is amber, and any other number, or none, is violet.
    /// </summary>
    public static readonly Dictionary<string, Rule> Rules = new()
    {
        ["league"] = name => Recipes.Square(96, size => Emblem.Draw(name[0], size)),
        ["Rank"] = Place,
        ["RankNumBg"] = Place,
        ["RankImg"] = Grade,
        ["RankIcon"] = Grade,
        ["TaskRank"] = Grade,
        ["SkillRank"] = name => Recipes.Square(96, size => Honours.Frame(name[0], size)),
        ["Star"] = name => Recipes.Square(Size, size => Honours.Star(Palette.Rank(name[0]), size)),

        // A strip of ships' stars repeats every 50 pixels.
        ["ShipStarImg"] = name => Recipes.Square(50, size => Honours.Star(name[0] == 1 ? Palette.Amber : new SKColor(0xFFE452FF), size)),
        ["Vip"] = name => Recipes.Square(96, size => Honours.Standing(name[0], size)),
        ["VipExp"] = _ => Recipes.Square(96, size => Honours.Standing(null, size)),
        ["Reward"] = name => Recipes.Sized(160, 90, (width, height) => Honours.Multiple(name[0], width, height)),
    };

    /// <summary>
    /// Shared by two names, so "Rank_2" and "RankNumBg_2" are the same picture.
    /// </summary>
    private static PictureRecipe Place(PictureName name) => Recipes.Square(Size, size => Honours.Place(name[0], size));

    private static PictureRecipe Grade(PictureName name) => Recipes.Square(Size, size => Honours.Grade(name[0], size));
}
