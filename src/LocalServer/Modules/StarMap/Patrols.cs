using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Pirate patrols, which fly only in systems that a player views.</summary>
public sealed class Patrols : Module
{
    private const int PerSystem = 8;
    private const int SecondsBetweenLooks = 5;
    private const float Speed = 55;
    private const float Farthest = 2600;

    /// <summary>A red road that ends nearer to a player's city looks like an attack.</summary>
    private const float CityDistance = 900;

    private StarSystems Systems => World.Module<StarSystems>();

    public override void Start() => Clock.Every(SecondsBetweenLooks, Look);

    /// <summary>Sends a patrol to its next waypoint, or removes it if no player views the system.</summary>
    public void GoOn(proto_map_info band)
    {
        if (!Systems.IsWatched(band.map_area_id))
        {
            World.Get<Wounds>().Hulls.Remove(band.id);
            Systems.Remove(band, "nobody looks");
            return;
        }

        var start = World.Module<Marches>().PlaceOf(band);
        var cities = Systems.Of(band.map_area_id)
            .Where(thing => thing.sort_id == MapItemSort.City && World.Find(thing.user_id) is { IsOnline: true })
            .Select(thing => new Vector2(thing.x, thing.y))
            .ToList();
        var places = Systems.Of(band.map_area_id)
            .Where(thing => thing.sort_id is MapItemSort.NPC or MapItemSort.Metal or MapItemSort.Particle)
            .Select(thing => new Vector2(thing.x, thing.y + 160))
            .Where(place => Vector2.Distance(place, start) is > 400 and < Farthest)
            .Where(place => cities.TrueForAll(city => Vector2.Distance(place, city) > CityDistance))
            .ToList();
        var end = places.Count > 0 ? places[World.Random.Next(places.Count)] : start + new Vector2(600, 0);
        World.Module<Marches>().Fly(band, end, null, ArmyState.Move, Speed);
    }

    private void Look()
    {
        foreach (var area in Systems.Inhabited.Where(Systems.IsWatched).ToList())
        {
            var things = Systems.Of(area);
            if (things.Count(thing => thing is { sort_id: MapItemSort.ArmyTeam, user_id: 0 }) < PerSystem)
            {
                SetOut(area, things);
            }
        }
    }

    private void SetOut(int area, List<proto_map_info> things)
    {
        var camps = things.FindAll(thing => thing is { sort_id: MapItemSort.NPC, res_id: >= SystemMaker.FirstOutlaw });
        if (camps.Count == 0)
        {
            return;
        }

        var camp = camps[World.Random.Next(camps.Count)];
        var band = new proto_map_info
        {
            id = Systems.NewId(), sort_id = MapItemSort.StandArmy, map_area_id = area, x = camp.x, y = camp.y, lv = camp.lv,
            res_id = camp.res_id,
            short_user_name = FightFleets.Computer(EnemyFleets.NameKeyOf(camp.res_id)).short_user_name, team_info = new(),
        };
        GoOn(band);
    }
}
