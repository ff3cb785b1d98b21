/*
 * Maps the names of battle pictures to what draws them, in one table for stills and one for films.
 * A rule receives the parsed name and may read its numbers to pick a variant; those that ignore it
 * give the same picture for every number. Most entries end in a light formula, wrapped by a small
 * helper that fixes size, frame count and looping. The tables hold functions, so filling them
 * draws nothing, and a recipe or motion is made only when its rule is called.
 */
using SkiaSharp;
using Voidrim.Art.Effects;

namespace Voidrim.Art.Names;

/// <summary>What only battles show: the films of skills, sparks, digits, and the mine. White pictures are tinted by the game.</summary>
internal static class BattleNames
{
    /// <summary>
    /// Size is the side of a square film in pixels. Frames is both the length of a looped film and
    /// the divisor that turns a frame number into time, so raising it makes loops smoother but, at
    /// the same rate, slower.
    /// </summary>
    private const int Size = 200;
    private const int Frames = 12;

    private static readonly SKColor Ice = new(0xFF6AC0FF), Violet = new(0xFFB87AFF), Green = new(0xFF5AF08A), Teal = new(0xFF3AD8C8);
    private static readonly SKColor Red = new(0xFFFF4A3A), Pink = new(0xFFFF7ACF), Yellow = new(0xFFFFE84A), Grey = new(0xFFB4C0CC);

    /// <summary>
    /// Sparks made through Light are drawn in white, whereas the mine picks its own colour by side:
    /// red for hostile, cyan otherwise.
    /// </summary>
    public static readonly Dictionary<string, Rule> Rules = new()
    {
        ["Spark_Glow"] = _ => Light(Formulas.Glow, 64, 64),
        ["Spark_Streak"] = _ => Light(Streak, 64, 12),
        ["Spark_Ring"] = _ => Light(SkillFormulas.Ring, 384, 384),
        ["Spark_Flash"] = _ => Light(Formulas.MuzzleFlash, 64, 32),
        ["Spark_Smoke"] = _ => Recipes.Square(96, size => Effect.Draw(EffectKind.Smoke, 2, size, SKColors.White)),
        ["Spark_Shard"] = _ => Recipes.Painted(24, 24, BattleMarks.Shard),
        ["hpPro"] = _ => Recipes.Painted(64, 6, BattleMarks.Bar),
        ["MiniIcon"] = _ => Recipes.Painted(8, 8, BattleMarks.Dot),
        ["FleetGround"] = _ => Recipes.Painted(96, 64, BattleMarks.Ground),

        // 10 to 12 are minus, plus and times.
        ["BattleDigit"] = name => Recipes.Painted(14, 20, canvas => BattleMarks.Digit(canvas, name[0])),
        ["Army_Mine"] = name => Recipes.Painted(64, 64, canvas => BattleMarks.Mine(canvas, name.Side == Side.Hostile ? Red : Palette.Cyan)),
    };

    /// <summary>
    /// Skill and OnTarget choose by the numbers in the name, and both end in a default arm, so a
    /// number without an arm of its own still gets a film. Arms are tried from the top, which is
    /// why (16, 0) and (24, 2) stand before the arms that take any second number. Entries that use
    /// "with" take a ready motion and replace only the named settings.
    /// </summary>
    public static readonly Dictionary<string, MotionRule> Films = new()
    {
        ["Skill"] = Skill,
        ["SpecialSkills"] = Skill,
        ["ItemSkillEff"] = OnTarget,
        ["holdMovie"] = name => Loop(SkillFormulas.Charge, EffectNames.Colour(name), 24),
        ["BattleRepair"] = _ => Loop(SkillFormulas.Crosses, Green, 14),
        ["BattleRigEffect"] = _ => EffectNames.Of(EffectKind.BuffRing, Size, Palette.Amber) with { Loops = true, PerSecond = 8 },
        ["BattlePlaceEffect"] = _ => EffectNames.Of(EffectKind.BuffRing, 320, Palette.Good) with { Loops = true, PerSecond = 8 },
    };

    /// <summary>What a skill shows on those who use it or gain by it.</summary>
    private static Motion Skill(PictureName name) => name[0] switch
    {
        5 => EffectNames.Of(EffectKind.Dome, Size, Palette.Cyan) with { Loops = true, PerSecond = 10 },
        7 => EffectNames.Of(EffectKind.ShockRing, 300, Palette.AmberDeep) with { PerSecond = 12 },
        10 => Loop(SkillFormulas.Jam, Grey, 12),
        11 => Loop(SkillFormulas.Horn, Palette.Amber, 16),
        13 => new(256, 256, 1, (_, width, height) => Effect.Cloud(width, height)) { Loops = true, Glows = false },
        22 => new(384, 384, 1, (_, width, height) => Effect.Draw(SkillFormulas.Ring, 0, width, height, Violet)) { Loops = true },
        27 => Loop(SkillFormulas.Crosses, Teal, 10),
        _ => EffectNames.Of(EffectKind.ShockRing, 300, Ice) with { PerSecond = 12 },
    };

    /// <summary>What lasts on a ship, or joins two.</summary>
    private static Motion OnTarget(PictureName name) => (name[0], name[1]) switch
    {
        (6, _) => Loop(SkillFormulas.Stasis, Ice, 8),
        (7, _) => Loop(SkillFormulas.Flames, Palette.Amber, 16),
        (14, _) => Beam(SkillFormulas.Tractor, Green, 1),
        (15, _) => Loop(SkillFormulas.Drones, Green, 20),
        (16, 0) => Loop(SkillFormulas.Web, Teal, 12),
        (16, _) => Loop(SkillFormulas.Beacon, Yellow, 16),
        (18, _) => Loop(SkillFormulas.Crackle, new SKColor(0xFF6A9AFF), 14),
        (19, _) => Loop(SkillFormulas.Spikes, Red, 20),
        (22, _) => Loop(SkillFormulas.Cracks, Violet, 16),
        (24, 2) => Beam(SkillFormulas.Rope, Pink, 1),
        (24, _) => EffectNames.Of(EffectKind.BuffRing, Size, Pink) with { Loops = true },
        (25, _) => Loop(SkillFormulas.Reticle, Red, 12),
        (26, _) => Loop(SkillFormulas.Resonance, Palette.Amber, 18),
        (28, _) => Beam(SkillFormulas.Bolt, Violet, 6),
        _ => Loop(SkillFormulas.Beacon, Palette.Cyan, 16),
    };

    /// <summary>
    /// Time goes from 0 to 11/12 and never reaches 1, so a formula that repeats after 1 returns to
    /// frame 0 without showing the same moment twice. The cast is needed, as whole numbers would
    /// divide to 0 in every frame.
    /// </summary>
    private static Motion Loop(LightFormula formula, SKColor colour, float perSecond) =>
        new(Size, Size, Frames, (frame, width, height) => Effect.Draw(formula, (float)frame / Frames, width, height, colour))
        {
            Loops = true, PerSecond = perSecond,
        };

    /// <summary>
    /// A strip four times as wide as high, for effects that join two ships. Time is still counted
    /// in twelfths: with one frame the formula only sees 0, and with six it sees 0 to 5/12. The
    /// rate is left at the motion's own default.
    /// </summary>
    private static Motion Beam(LightFormula formula, SKColor colour, int frames) =>
        new(192, 48, frames, (frame, width, height) => Effect.Draw(formula, (float)frame / Frames, width, height, colour)) { Loops = true };

    /// <summary>
    /// Stills show a formula at time 0. The pixel size comes from the recipe when it draws, so the
    /// formula is evaluated at that size and not stretched.
    /// </summary>
    private static PictureRecipe Light(LightFormula formula, int width, int height) =>
        Recipes.Sized(width, height, (pixelsWide, pixelsHigh) => Effect.Draw(formula, 0, pixelsWide, pixelsHigh, SKColors.White));

    /// <summary>
    /// Brightness falls off quickly across the streak and gently along it. At y 0.5 about a tenth
    /// is left, at x 0.5 about 0.56, and at x -1 or 1 nothing. Beyond that the squared factor would
    /// grow again, so x has to stay within -1 and 1. Time plays no part.
    /// </summary>
    private static System.Numerics.Vector3 Streak(float x, float y, float time, System.Numerics.Vector3 colour) =>
        colour * (MathF.Exp(-y * y * 9) * (1 - (x * x)) * (1 - (x * x)));
}
