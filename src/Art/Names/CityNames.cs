namespace Voidrim.Art.Names;

/// <summary>
/// Buildings by sort and stage: "Build_4_3" is the ship yard in its third of five stages. A kind may be named instead ("Build_ShipYard_3").
/// </summary>
internal static class CityNames
{
    private const int Width = 220;

    /// <summary>The city is never seen larger than this, and its platform takes more memory to draw than any other picture.</summary>
    private const float Seen = 0.66f;

    private static readonly Dictionary<int, BuildingKind> Sorts = new()
    {
        [1] = BuildingKind.CommandCentre, [2] = BuildingKind.Observatory, [3] = BuildingKind.Laboratory, [4] = BuildingKind.ShipYard,
        [5] = BuildingKind.Academy, [6] = BuildingKind.FleetHall, [8] = BuildingKind.MetalMine, [9] = BuildingKind.ParticleRefinery,
        [10] = BuildingKind.Warehouse, [11] = BuildingKind.PowerCore, [15] = BuildingKind.TradePort, [17] = BuildingKind.Store,
        [18] = BuildingKind.ShieldGenerator, [19] = BuildingKind.Forge, [20] = BuildingKind.DefenceTower, [21] = BuildingKind.Radar,
        [22] = BuildingKind.ArenaGate, [23] = BuildingKind.RaidGate,
    };

    public static readonly Dictionary<string, Rule> Rules = new()
    {
        ["Build_"] = Find,
        ["PlanetBuild_"] = Find,
        ["CityPlatform"] = name => Recipes.Sized(
            (int)(CityGround.Width * Seen), (int)(CityGround.Height * Seen),
            (width, _) => CityGround.DrawPlatform(name[0], (float)width / CityGround.Width)),
        ["CitySky"] = name => Recipes.Sized(1600, 900, (width, height) => CityGround.DrawSky(name[0], width, height)),
    };

    private static PictureRecipe? Find(PictureName name)
    {
        if (name.Kind.Length > 0)
        {
            return Enum.TryParse(name.Kind, true, out BuildingKind named) ? Draw(named, name.Number(0, 1)) : null;
        }

        // Sorts that came later take the other buildings in turn.
        var kinds = Enum.GetValues<BuildingKind>();
        return Draw(Sorts.TryGetValue(name[0], out var kind) ? kind : kinds[name[0] % kinds.Length], name.Number(1, 1));
    }

    private static PictureRecipe Draw(BuildingKind kind, int stage) =>
        Recipes.Sized(Width, (int)(Width * Building.Proportion), (width, _) => Building.Draw(kind, stage, width));
}
