/*
 * Keeps ownerless pirate fleets flying in systems that an online player has in view. A timer set
 * in Start runs Look, which counts the patrols of each watched system and has SetOut launch one
 * from a random outlaw camp where there are too few. GoOn picks the waypoint and hands the flight
 * to Marches; called again for the same patrol, it sends it onward or takes it off the map.
 */
using System.Numerics;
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
    public void GoOn(MapThing band)
    {
        if (!Systems.IsWatched(band.Area))
        {
            // Hulls is keyed by the patrol's id, which NewId does not hand out again, so the entry
            // goes together with the patrol.
            World.Get<Wounds>().Hulls.Remove(band.Id);
            Systems.Remove(band, "nobody looks");
            return;
        }

        var start = World.Module<Marches>().PlaceOf(band);
        var cities = Systems.Of(band.Area)
            .Where(thing => thing.Sort == MapItemSort.City && World.Find(thing.OwnerId) is { IsOnline: true })
            .Select(thing => new Vector2(thing.X, thing.Y))
            .ToList();
        // A waypoint lies 160 further in y than its object, and distances count from there: for a
        // patrol at (1000, 1000), a field at (1300, 1000) gives (1300, 1160), about 340 away and
        // so too near.
        var places = Systems.Of(band.Area)
            .Where(thing => thing.Sort is MapItemSort.NPC or MapItemSort.Metal or MapItemSort.Particle)
            .Select(thing => new Vector2(thing.X, thing.Y + 160))
            .Where(place => Vector2.Distance(place, start) is > 400 and < Farthest)
            .Where(place => cities.TrueForAll(city => Vector2.Distance(place, city) > CityDistance))
            .ToList();
        var end = places.Count > 0 ? places[World.Random.Next(places.Count)] : start + new Vector2(600, 0);
        World.Module<Marches>().Fly(band, end, null, speed: Speed);
    }

    private void Look()
    {
        foreach (var area in Systems.Inhabited.Where(Systems.IsWatched).ToList())
        {
            var things = Systems.Of(area);
            // Fleets of players have an owner and do not count. One patrol at most sets out per
            // system and look.
            if (things.Count(thing => thing is { Sort: MapItemSort.ArmyTeam, OwnerId: 0 }) < PerSystem)
            {
                SetOut(area, things);
            }
        }
    }

    private void SetOut(int area, List<MapThing> things)
    {
        var camps = things.FindAll(thing => thing is { Sort: MapItemSort.NPC, ResId: >= SystemMaker.FirstOutlaw });
        if (camps.Count == 0)
        {
            return;
        }

        var camp = camps[World.Random.Next(camps.Count)];
        var band = new MapThing
        {
            Id = Systems.NewId(), Sort = MapItemSort.StandArmy, Area = area, X = camp.X, Y = camp.Y, Level = camp.Level,
            ResId = camp.ResId,
        };
        GoOn(band);
    }
}
