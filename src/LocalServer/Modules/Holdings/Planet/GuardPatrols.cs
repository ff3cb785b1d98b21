using System.Numerics;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Guard ships on patrol fly to and fro on one side of their planet and fire like <see cref="Batteries"/>. Like pirates' patrols they are
/// on the map only while somebody looks.
/// </summary>
public sealed class GuardPatrols : Module
{
    private const int SecondsBetweenLooks = 2;
    internal const int Reach = 400;
    private const float Speed = 60, Near = 240, Far = 1200;
    private const string NobodyLooks = "nobody looks";

    private StarSystems Systems => World.Module<StarSystems>();

    /// <summary>Pirates' patrols have the number of their kind.</summary>
    internal static bool IsPatrol(MapThing thing) => thing is { Sort: MapItemSort.ArmyTeam, OwnerId: 0, ResId: 0 };

    public override void Start() => Clock.Every(SecondsBetweenLooks, Look);

    /// <summary>Turns a patrol round at the end of its beat.</summary>
    internal void GoOn(MapThing patrol)
    {
        if (Shown().Find(one => one.Team.Id == patrol.Id) is not ({ } planet, { } team))
        {
            Systems.Remove(patrol, NobodyLooks);
            return;
        }

        var (marches, near) = (World.Module<Marches>(), PointOf(planet, team, Near));
        var isNear = Vector2.Distance(marches.PlaceOf(patrol), near) < Near;
        marches.Fly(patrol, isNear ? PointOf(planet, team, Far) : near, null, speed: Speed);
    }

    /// <summary>The ships of a patrol, for the map and for scouts. Nobody can attack them.</summary>
    internal List<FightFleet> ShipsOf(MapThing patrol) => World.Module<GuardTeams>().All(team => team.Id == patrol.Id)
        .ConvertAll(one => new FightFleet(Side.Defenders, GuardShips.LineUp(one.Planet, ship => one.Team.Ships.Contains(ship.Id)))
        {
            Owner = World.Module<Sieges>().GuardsOwner(one.Planet),
        });

    private static Vector2 PointOf(HoldingState planet, GuardTeam team, float distance)
    {
        var (row, area) = (planet_config.GetObj(planet.Id), map_area_config.GetObj(planet.Areas[0]));
        var (sin, cos) = MathF.SinCos((team.Direction - 1) * MathF.Tau / GuardTeams.Directions);
        var point = new Vector2(row.MapX, row.MapY) + (new Vector2(sin, cos) * distance);
        return Vector2.Clamp(point, Vector2.Zero, new(area.Width, area.Height));
    }

    private List<(HoldingState Planet, GuardTeam Team)> Shown() =>
        World.Module<GuardTeams>().All(team => team.Direction > 0).FindAll(one => Systems.IsWatched(one.Planet.Areas[0]));

    private void Look()
    {
        var shown = Shown();
        Systems.Inhabited.Where(Systems.IsWatched).SelectMany(Systems.Of)
            .Where(thing => IsPatrol(thing) && !shown.Exists(one => one.Team.Id == thing.Id)).ToList()
            .ForEach(patrol => Systems.Remove(patrol, NobodyLooks));
        foreach (var (planet, team) in shown.Where(one => Systems.Find(one.Planet.Areas[0], one.Team.Id, MapItemSort.ArmyTeam) is null))
        {
            var start = PointOf(planet, team, Near);
            GoOn(new()
            {
                Id = team.Id, Sort = MapItemSort.StandArmy, Area = planet.Areas[0], X = (int)start.X, Y = (int)start.Y,
            });
        }
    }
}
