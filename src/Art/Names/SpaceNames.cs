/*
 * Turns the names of planets, suns, gates, rocks, stations, forts, star charts and skies into
 * recipes. Rules pairs the start of a name with a function that reads its numbers; the first
 * mostly serves as the seed and often picks the kind as well. The small methods below hold what
 * several rules share, such as Kind for names that may spell their kind, and pass the painting to
 * SpaceObject, Planet, Stargate, Backdrop and others. A word that is not known, or a plane or type
 * out of range, gives null.
 */
using SkiaSharp;

namespace Voidrim.Art.Names;

/// <summary>What hangs in space, and space itself.</summary>
internal static class SpaceNames
{
    /// <summary>
    /// Charts and the four sky planes share this size, so planes can be laid over each other
    /// without scaling.
    /// </summary>
    private const int MapWidth = 2000;
    private const int MapHeight = 1100;

    /// <summary>
    /// The casts and offsets here carry meaning. Stargate casts its second number to Side, so the
    /// order of that enum decides the owner. Mines add 0, 100 or 200, so that the same number gives
    /// each ore another seed. The seed of a chart adds up the letters of the tail in capitals:
    /// "All" gives 65 + 76 + 76 = 217. Such a sum is the same in each run, which a string's
    /// GetHashCode is not.
    /// </summary>
    public static readonly Dictionary<string, Rule> Rules = new()
    {
        // "Planet_Ocean_3", or "Planet_17" for the kinds in turn; suns alike.
        ["Planet_"] = name => Kind(name, out PlanetKind kind) ? Recipes.Square(200, size => Planet.Draw(kind, name[0], size)) : null,
        ["Sun_"] = name => Kind(name, out SunKind kind) ? Recipes.Square(400, size => Sun.Draw(kind, name[0], size)) : null,

        // "Stargate_0" sleeps, "Stargate_1" is open; a second number is its owner: own, league, neutral, hostile.
        ["Stargate"] = name => Gate(name.Number(0, 1) > 0, (Side)(name[1] % 4)),
        ["Manor_Portal"] = name => Gate(true, name[0] == 2 ? Side.Hostile : Side.League),

        ["Asteroid"] = name => Thing(SpaceObjectKind.Asteroid, name[0], 120),
        ["Meteorite"] = name => Thing(SpaceObjectKind.Asteroid, 40 + name[0], 90),
        ["Mine_"] = name => name.Kind.ToLowerInvariant() switch
        {
            "metal" => Mine(0xFFB8D4F0, name[0]),
            "particle" => Mine(0xFFB06AFF, name[0] + 100),
            "money" => Mine(0xFFFFC83A, name[0] + 200),
            _ => null,
        },
        ["Station"] = name => Recipes.Square(180, size => SpaceObject.Draw(SpaceObjectKind.Station, size, name[0], name.Side)),
        ["BattleSpaceStation"] = name => Recipes.Square(300, size =>
            SpaceObject.Draw(SpaceObjectKind.Station, size, 1, name.Side, trim: Palette.Of(name.Side).Darker(0.5f))),
        ["SpaceStationImg"] = name => Recipes.Square(180, size =>
            SpaceObject.Draw(SpaceObjectKind.Station, size, 1, trim: name[0] == 0 ? Palette.Of(Side.Neutral).Darker(0.5f) : Palette.Cyan)),

        // A giant is the ship that is fought, larger: "Boss_type_design_rank".
        ["Boss"] = name => name[0] is >= 1 and <= 5
            ? Recipes.Square(240, size => Ship.Draw((ShipType)name[0], name.Number(2, 3), size, name[1], Side.Hostile))
            : null,

        // The forts of the camps, and those of a league's base: "Fort_3_1" is fort 3, held by its own league.
        ["FortressImg"] = name => name[0] == 0 ? Recipes.Square(140, Tower.Empty) : Fortress(Camps.Colour(name[0]), name[0], 140),
        ["Camp_Fortress"] = name => Fortress(Camps.Colour(name[0]), name[0], 360),
        ["Camp_Ruin"] = name =>
            Recipes.Square(360, size => SpaceObject.Draw(SpaceObjectKind.Ruin, size, name[0], Side.Neutral, 0, Camps.Colour(name[0]))),
        ["Fort"] = name => Fort(name[0], name[1] switch { 0 => Side.Neutral, 1 => Side.Own, _ => Side.Hostile }),

        // The star charts: "class0_All", "class1_Global", "class2_World".
        ["class"] = name =>
            Recipes.Sized(MapWidth, MapHeight,
                (width, height) => Galaxy.Draw(name[0] + name.Tail.ToUpperInvariant().Sum(letter => letter), width, height)),

        // Far gas, planets, dust and near stars are planes 1 to 4; without a plane it is the gas alone.
        ["Sky"] = Plane,
        ["BattleMap"] = Plane,
    };

    /// <summary>
    /// The number picks the kind first, and a spelled word then replaces it, whatever the case of
    /// its letters. On false, kind holds only the default and must not be drawn. In both cases the
    /// caller still uses the number as the seed, so Planet_Ocean_3 and Planet_Ocean_4 are two
    /// different oceans.
    /// </summary>
    private static bool Kind<T>(PictureName name, out T kind)
        where T : struct, Enum
    {
        var kinds = Enum.GetValues<T>();
        kind = kinds[name[0] % kinds.Length];
        return name.Kind.Length == 0 || Enum.TryParse(name.Kind, true, out kind);
    }

    private static PictureRecipe Gate(bool open, Side side) => Recipes.Square(260, size => Stargate.Draw(open, size, side));

    private static PictureRecipe Thing(SpaceObjectKind kind, int seed, int size) =>
        Recipes.Square(size, pixels => SpaceObject.Draw(kind, pixels, seed));

    /// <summary>
    /// The ore shows only through the trim colour. It needs its alpha in the number, as nothing
    /// adds it here.
    /// </summary>
    private static PictureRecipe Mine(uint ore, int seed) =>
        Recipes.Square(140, size => SpaceObject.Draw(SpaceObjectKind.OreAsteroid, size, seed, trim: new SKColor(ore)));

    /// <summary>
    /// The side stays neutral, since the colour of the camp tells whose fortress it is.
    /// </summary>
    private static PictureRecipe Fortress(SKColor colour, int seed, int size) =>
        Recipes.Square(size, pixels => SpaceObject.Draw(SpaceObjectKind.Fortress, pixels, seed, Side.Neutral, 0, colour));

    private static PictureRecipe Fort(int number, Side side)
    {
        // The number serves as kind and as seed: forts 3 and 6 are both a Fortress, drawn with
        // different seeds.
        SpaceObjectKind[] kinds = [SpaceObjectKind.Fortress, SpaceObjectKind.TurretTower, SpaceObjectKind.Station];
        return Recipes.Square(140, size => SpaceObject.Draw(kinds[number % kinds.Length], size, number, side, 0, Palette.Of(side)));
    }

    private static PictureRecipe? Plane(PictureName name)
    {
        // Mood and seed come from the first number alone, so the planes of one sky match. Skies 2
        // and 6 share a mood but not a seed.
        var mood = (BackdropMood)(name[0] % 4);
        var seed = name[0];
        // Planes 0 and 1 are the same picture, and anything beyond 4 has none.
        return name[1] switch
        {
            0 or 1 => Recipes.Sized(MapWidth, MapHeight, (width, height) => Backdrop.Base(mood, seed, width, height)),
            2 => Recipes.Sized(MapWidth, MapHeight, (width, height) => Bodies.Draw(seed, width, height)),
            3 => Recipes.Sized(MapWidth, MapHeight, (width, height) => Backdrop.Dust(mood, seed, width, height)),
            4 => Recipes.Sized(MapWidth, MapHeight, (width, height) => Backdrop.Stars(mood, seed, width, height)),
            _ => null,
        };
    }
}
