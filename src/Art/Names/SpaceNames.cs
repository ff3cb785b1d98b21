namespace Voidrim.Art.Names;

/// <summary>Planets, suns, gates and what else hangs in space.</summary>
internal static class SpaceNames
{
    public static readonly Dictionary<string, Rule> Rules = new()
    {
        ["Planet"] = name => Recipes.Square(200, size => Planet.Draw((PlanetKind)(name[0] % 7), name[1], size)),
        ["Sun"] = name => Recipes.Square(400, size => Sun.Draw((SunKind)(name[0] % 5), name[1], size)),
    };
}
