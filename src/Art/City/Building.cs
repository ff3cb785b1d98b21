using System.Numerics;
using SkiaSharp;
using Voidrim.Art.City;
using Voidrim.Art.Solids;

namespace Voidrim.Art;

/// <summary>The buildings of the home city.</summary>
public enum BuildingKind
{
    CommandCentre,
    ShipYard,
    MetalMine,
    ParticleRefinery,
    TradePort,
    Warehouse,
    Laboratory,
    Academy,
    Radar,
    ShieldGenerator,
    RepairDock,
    DefenceTower,
    ArenaGate,
    RaidGate,
    Store,
    LeagueEmbassy,
    PowerCore,
    Habitat,
    Forge,
    FleetHall,
    Observatory,
}

/// <summary>Buildings seen from a corner, each on its six-sided platform.</summary>
public static class Building
{
    /// <summary>Height of a picture as a part of its width.</summary>
    public const float Proportion = 200f / 220f;

    public const int Stages = 5;

    private static readonly float[] Sizes = [0.72f, 0.82f, 0.9f, 0.96f, 1];

    // Model units across a picture; the platform is ten wide.
    internal const float Span = 11.4f;

    // From the middle of the platform down to the lower edge of the picture, in model units.
    private const float FootHeight = 3.75f;

    /// <summary>The middle of the platform in a picture of this width: put it on a place of the <see cref="CityGround"/>.</summary>
    public static SKPoint Foot(int width = 220) => new(width / 2f, MathF.Round(width * Proportion) - (FootHeight * width / Span));

    /// <param name="kind">What the building is for.</param>
    /// <param name="stage">From 1, a small plain house, to <see cref="Stages"/>, a rich one between towers.</param>
    /// <param name="width">Width of the picture; the usual size is 220 × 200.</param>
    public static SKImage Draw(BuildingKind kind, int stage, int width = 220)
    {
        stage = Math.Clamp(stage, 1, Stages);
        var paint = new CityPaint(Accent(kind), (stage + 1) / 2);
        Model model = new(), house = new();
        model.Platform(paint);
        model.Surround(paint, stage);
        Build(kind, house, paint);
        model.Add(house, 0, 0, 0, 0, Sizes[stage - 1]);

        var height = (int)MathF.Round(width * Proportion);
        var foot = Foot(width);
        return Renderer.Draw(model, Camera.Oblique(width / Span, new Vector2(foot.X, foot.Y)), width, height);
    }

    private static void Build(BuildingKind kind, Model model, CityPaint paint)
    {
        Action<Model, CityPaint> build = kind switch
        {
            BuildingKind.CommandCentre => Civic.CommandCentre,
            BuildingKind.ShipYard => Industry.ShipYard,
            BuildingKind.MetalMine => Industry.MetalMine,
            BuildingKind.ParticleRefinery => Industry.ParticleRefinery,
            BuildingKind.TradePort => Civic.TradePort,
            BuildingKind.Warehouse => Industry.Warehouse,
            BuildingKind.Laboratory => Science.Laboratory,
            BuildingKind.Academy => Civic.Academy,
            BuildingKind.Radar => Science.Radar,
            BuildingKind.ShieldGenerator => Science.ShieldGenerator,
            BuildingKind.RepairDock => Industry.RepairDock,
            BuildingKind.DefenceTower => Military.DefenceTower,
            BuildingKind.ArenaGate => Military.ArenaGate,
            BuildingKind.RaidGate => Military.RaidGate,
            BuildingKind.Store => Civic.Store,
            BuildingKind.LeagueEmbassy => Civic.LeagueEmbassy,
            BuildingKind.PowerCore => Science.PowerCore,
            BuildingKind.Habitat => Civic.Habitat,
            BuildingKind.Forge => Industry.Forge,
            BuildingKind.FleetHall => Military.FleetHall,
            _ => Science.Observatory,
        };
        build(model, paint);
    }

    private static SKColor Accent(BuildingKind kind) => kind switch
    {
        BuildingKind.MetalMine or BuildingKind.RepairDock => new(0xFFFF9A3C),
        BuildingKind.ParticleRefinery or BuildingKind.RaidGate => new(0xFFB06AFF),
        BuildingKind.Store or BuildingKind.TradePort => new(0xFFFFC24A),
        BuildingKind.LeagueEmbassy => new(0xFF5AD83A),
        BuildingKind.DefenceTower or BuildingKind.ArenaGate => new(0xFFFF5A48),
        BuildingKind.Forge => new(0xFFFF7A3A),
        BuildingKind.Academy => new(0xFF5A8CFF),
        BuildingKind.Habitat => new(0xFF5AE0B0),
        _ => Palette.Cyan,
    };
}
