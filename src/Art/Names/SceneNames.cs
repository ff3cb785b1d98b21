/*
 * Turns the names of wide pictures into recipes: painted scenes, plain strips, the logo and the
 * arms of the camps. Rules pairs the start of a name with a function that reads the name's numbers
 * and settles subject, seed and size. Scenes take one of two ways: Draw lets a name spell its
 * scene or picks from the whole of SceneKind, while the Scene overload with a list picks from a
 * few. Both end in the other Scene overload, which hands Tableau.Draw to Recipes. Only Draw can
 * answer null, for a spelled scene that SceneKind lacks.
 */
using SkiaSharp;

namespace Voidrim.Art.Names;

/// <summary>
/// Wide pictures for chapters, tasks and offers. A scene may be named ("Chapter_Battle_3"); else the number chooses one ("Chapter_3").
/// </summary>
internal static class SceneNames
{
    /// <summary>
    /// GetValues sorts by value, so a member added to SceneKind changes which scene a bare number
    /// gets in Draw. Names that spell their scene keep it.
    /// </summary>
    private static readonly SceneKind[] Kinds = Enum.GetValues<SceneKind>();

    // Gold, silver and bronze, and steel for all others.
    private static readonly SKColor[] Places = [new(0xFFC08A1E), new(0xFF7C92AC), new(0xFFA8643A), new(0xFF22405F)];

    /// <summary>
    /// The short lists count from 1: WorldCampWinEventTitle with 203 keeps 3 and takes Voyage.
    /// CivilizationWinBg adds 1 to count from 0, so 0 gives Home and 1 gives Station. rankBg clamps
    /// where the others wrap, so 4 and above stay steel.
    /// </summary>
    public static readonly Dictionary<string, Rule> Rules = new()
    {
        ["Scene_"] = name => Draw(name, 480, 270),
        ["Chapter_"] = name => Draw(name, 480, 270),
        ["Promotion_"] = name => Draw(name, 620, 340),
        ["Raid_"] = name => Draw(name, 240, 300),
        ["TaskBg_"] = name => Draw(name, 320, 150),
        ["LeagueTask"] = name =>
            Scene([SceneKind.Battle, SceneKind.Harvest, SceneKind.Voyage, SceneKind.Pirates, SceneKind.Station], name[0], 320, 150),
        ["BoxBg_"] = name => Draw(name, 320, 150),
        ["Arena_"] = name => Draw(name, 780, 330),
        ["Activity_"] = name => Draw(name, 320, 150),
        ["activeCenterBg"] = name => Draw(name, 320, 150),
        ["WorldCampWinEventTitle"] = name =>
            Scene([SceneKind.Storm, SceneKind.Pirates, SceneKind.Voyage, SceneKind.Station, SceneKind.Duel], name[0] % 100, 832, 176),
        ["CampEventBg"] = name => Scene([SceneKind.Storm, SceneKind.Pirates, SceneKind.Gate], name[0], 640, 360),

        // Backgrounds of whole windows.
        ["BigBg"] = name => Scene([SceneKind.Pirates, SceneKind.Duel, SceneKind.Storm, SceneKind.Gate], name[0], 1176, 608),
        ["CivilizationWinBg"] = name => Scene([SceneKind.Home, SceneKind.Station], name[0] + 1, 680, 568),
        ["CivilizationTransferBg"] = _ => Scene(SceneKind.Gate, 5, 1176, 480),
        ["CivilizedScienceWinBgClass"] = name => Scene([SceneKind.Station, SceneKind.Gate], name[0], 1176, 608),
        ["ActivityWinActivityBg"] = name => Scene([SceneKind.Voyage, SceneKind.Treasure], name[0], 860, 520),
        ["ActivityWinActivityTopBg"] = name => Strip(name[0] == 2 ? new(0xFF8A4AC8) : new(0xFF2F7AC8), 860, 120),
        ["ManorWinAdminState"] = name => Station(name[0], name[1] > 0),

        ["Sell_TopBg"] = name =>
            Strip(new[] { new SKColor(0xFF2F8AD8), new(0xFF8A4AC8), new(0xFFD8822A), new(0xFF2FA86A) }[Math.Max(0, name[0] - 1) % 4], 260,
                120),
        ["rankBg"] = name => Strip(Places[Math.Clamp(name[0], 1, 4) - 1], 600, 80),

        ["GatherWinBg"] = name => Strip(Palette.Of(name[0] == 1 ? Side.Own : Side.Hostile).Darker(0.35f), 560, 120),

        // Behind the login.
        ["Dawn"] = _ => Recipes.Sized(1334, 750, Dawn.Draw),

        ["GameLogo-ZH-CN"] = _ => Logo,
        ["GameLogo-EN-WW"] = _ => Logo,
        ["CampLogo"] = name => Recipes.Square(160, size => Emblem.Draw(Camps.Arms(name[0]), size)),
        ["CampMoney"] = name => Recipes.Square(48, size => Emblem.Draw(Camps.Arms(name[0]), size)),
        ["CampIcon"] = name => Recipes.Square(56, size => Emblem.Draw(Camps.Arms(name[0]), size)),
        ["Camp"] = name => Recipes.Square(200, size => Emblem.Draw(Camps.Arms(name[0]), size)),
    };

    /// <summary>
    /// The point (360, 90) is the middle of 720 by 180 and must move if the size changes.
    /// </summary>
    private static PictureRecipe Logo => Recipes.Painted(720, 180, canvas => Wordmark.Draw(canvas, new(360, 90), 104));

    private static PictureRecipe? Draw(PictureName name, int width, int height)
    {
        // The number's scene stands only while the name spells none; otherwise TryParse overwrites
        // it, whatever the case of the letters. A failed parse leaves the default in kind, but the
        // answer is then null and that value goes nowhere.
        var kind = Kinds[name[0] % Kinds.Length];
        return name.Kind.Length == 0 || Enum.TryParse(name.Kind, true, out kind) ? Scene(kind, name[0], width, height) : null;
    }

    /// <summary>
    /// Numbers 0 and 1 both take the first scene, and a list of three starts again at 4. The seed
    /// is the number before wrapping, so 1 and 4 share a scene but not a seed.
    /// </summary>
    private static PictureRecipe Scene(SceneKind[] kinds, int number, int width, int height) =>
        Scene(kinds[Math.Max(0, number - 1) % kinds.Length], number, width, height);

    private static PictureRecipe Scene(SceneKind kind, int seed, int width, int height) =>
        Recipes.Sized(width, height, (pixelsWide, pixelsHigh) => Tableau.Draw(kind, seed, pixelsWide, pixelsHigh));

    private static PictureRecipe Strip(SKColor colour, int width, int height) =>
        Recipes.Sized(width, height, (pixelsWide, pixelsHigh) => Banner.Draw(colour, pixelsWide, pixelsHigh));

    /// <summary>The three parts of an administrator's seat: dark while nobody works there.</summary>
    private static PictureRecipe Station(int part, bool lit) => Recipes.Square(220, size =>
        SpaceObject.Draw(part == 2 ? SpaceObjectKind.Fortress : SpaceObjectKind.Station, size, part, lit ? Side.Own : Side.Neutral, 0,
            lit ? Palette.Cyan : new SKColor(0xFF34465C)));
}
