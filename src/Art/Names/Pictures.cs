using System.Collections.Frozen;
using Voidrim.Art.Names;

namespace Voidrim.Art;

/// <summary>
/// All pictures of the game by name. Names belong to families, and most families are open:
/// any number in "skill_123" gives a picture of its own.
/// </summary>
public static class Pictures
{
    /// <summary>The headings in which a ship is drawn, so that its light stays right while it turns.</summary>
    public const int Headings = 16;

    // Between the name of a film and the number of a frame: the effect "Skill_6" and the symbol "Skill_6" are two things.
    private const char FrameMark = '~';

    private static readonly FrozenDictionary<string, Rule> Rules = new[]
    {
        BoardNames.Rules, ShipNames.Rules, CaptainNames.Rules, GoodsNames.Rules, SpaceNames.Rules, SkillNames.Rules,
        SceneNames.Rules, HonourNames.Rules, SignNames.Rules, CityNames.Rules, LineNames.Rules, BattleNames.Rules,
    }.SelectMany(family => family).ToFrozenDictionary(StringComparer.OrdinalIgnoreCase);

    private static readonly FrozenDictionary<string, MotionRule> Films =
        EffectNames.Rules.Concat(BattleNames.Films).ToFrozenDictionary(StringComparer.OrdinalIgnoreCase);

    /// <summary>Looks a name up, without regard to case and without drawing. Null for unknown names.</summary>
    public static PictureRecipe? Find(string name)
    {
        var mark = name.IndexOf(FrameMark);
        if (mark >= 0)
        {
            return FindFilm(name[..mark]) is { } film && int.TryParse(name.AsSpan(mark + 1), out var frame) && frame >= 0
                && frame < film.Frames
                ? film.Frame(frame)
                : null;
        }

        if (PictureName.Read(name) is not { } read)
        {
            return null;
        }

        // A film without a still picture of its own shows the frame in which it is at its height.
        return FindStill(read) ?? (FindFilm(name) is { } shown ? shown.Frame(shown.Frames / 3) : null);
    }

    /// <summary>The name of a ship's picture that looks where the ship is heading, in radians clockwise from the right.</summary>
    /// <param name="side">Whose colours it wears; null for those of its name.</param>
    public static string Turned(string name, float heading, Side? side = null)
    {
        var step = (int)MathF.Round(heading / MathF.Tau * Headings) % Headings;
        return $"{name}@{(step + Headings) % Headings}{(side is null ? "" : $"-{side}")}";
    }

    /// <summary>
    /// The film whose frames have names that begin so ("ResourceEff1_"), or the effect of that name ("Bomb_101"). Null if there is none.
    /// </summary>
    public static FrameRecipe? Frames(string prefix) => FindFilm(prefix) is { } film
        ? new([.. Enumerable.Range(0, film.Frames).Select(frame => $"{prefix}{FrameMark}{frame}")], film.PerSecond, film.Loops, film.Glows)
        : null;

    private static Motion? FindFilm(string name) =>
        PictureName.Read(name) is { } read && Films.TryGetValue(read.Word, out var rule) ? rule(read) : null;

    // Families whose names may spell a kind ("Item_Chest_4") stand in the table with an underscore.
    private static PictureRecipe? FindStill(PictureName name) =>
        Rules.TryGetValue(name.Word, out var rule) || Rules.TryGetValue($"{name.Head}_", out rule) ? rule(name) : null;
}
