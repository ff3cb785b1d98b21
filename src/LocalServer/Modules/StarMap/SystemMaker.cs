using System.Numerics;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Fills a star system: sun, planets and stargates stand in the tables; cities, fields, pirates and all else are strewn over the zone
/// where people live, so close together that there is always something in view.
/// </summary>
internal sealed class SystemMaker(World world, int area, List<MapThing> things, Func<long> newId)
{
    /// <summary>Outlaws with smaller numbers are wardens, of which a system has one.</summary>
    public const int FirstOutlaw = 200;

    private const float Apart = 300;
    private const int Tries = 60;

    /// <summary>The zone around the middle of the system.</summary>
    private static readonly Vector2 Reach = new(4200, 2400);

    private readonly Random random = new(area);
    private readonly map_area_config row = map_area_config.GetObj(area);

    /// <summary>
    /// Where a player's city stands best: the view that has it in its middle shows the sun on one side, and the planets around. The table
    /// of the planets is made for it.
    /// </summary>
    public Vector2 Home => Middle + new Vector2(area % 2 == 1 ? -480 : 480, -130);

    private Vector2 Middle => new(row.Width / 2, row.Height / 2);

    public void Fill()
    {
        AddBodies();
        AddGates();
        things.AddRange(world.Module<Commanders>().In(area).Select(Cities.Build));
        foreach (var kind in row.Resources.Select(map_res_config.GetObj))
        {
            for (var i = CountOf(kind); i > 0; i--)
            {
                Add(kind, FindPlace(Middle, Reach));
            }
        }

        if (planet_config.OfArea(area) is { } planet && world.Module<Leagues>().HolderOf(MapItemSort.Planet, planet.Id) is not null)
        {
            AddLeagueBase();
        }
    }

    /// <summary>Adds what the table has got of some sorts since the system was filled.</summary>
    public void AddMissing(params short[] sorts)
    {
        foreach (var (kind, listed) in row.Resources.Select(map_res_config.GetObj).Where(kind => sorts.Contains(kind.Map_Sort_Id))
            .CountBy(kind => kind))
        {
            for (var i = things.Count(thing => thing.ResId == kind.Id); i < listed * CountOf(kind); i++)
            {
                Add(kind, FindPlace(Middle, Reach));
            }
        }
    }

    /// <summary>Puts sun, planets and stargates to their places in the tables, and what stands there elsewhere.</summary>
    public void AlignBodies()
    {
        var bodies = new List<MapThing>();
        var maker = new SystemMaker(world, area, bodies, () => 0);
        maker.AddBodies();
        maker.AddGates();
        foreach (var body in bodies)
        {
            if (things.Find(thing => thing.Is(body.Id, body.Sort)) is { } old && (old.X != body.X || old.Y != body.Y))
            {
                // Its garrison goes along.
                var (across, down) = (body.X - old.X, body.Y - old.Y);
                foreach (var thing in things.FindAll(thing => thing == old || IsGarrison(thing, old)))
                {
                    thing.X += across;
                    thing.Y += down;
                }

                Clear(new(body.X, body.Y), Apart);
            }
        }
    }

    /// <summary>Moves what nobody has to do with from a place to others in the system.</summary>
    public void Clear(Vector2 place, float reach)
    {
        foreach (var thing in things.FindAll(thing => CanMove(thing) && Vector2.Distance(new(thing.X, thing.Y), place) < reach))
        {
            things.Remove(thing);
            Vector2 other;
            do
            {
                other = FindPlace(Middle, Reach);
            }
            while (Vector2.Distance(other, place) < reach);

            things.Add(thing);
            thing.X = (int)other.X;
            thing.Y = (int)other.Y;
            if (thing.Sort == MapItemSort.City && world.Find(thing.OwnerId) is { Info: var owner })
            {
                owner.my_x = thing.X;
                owner.my_y = thing.Y;
            }
        }
    }

    /// <summary>Free places for some cities, without filling the system.</summary>
    /// <param name="known">What is in the system, if it has been filled.</param>
    public static List<Vector2> FindHomes(World world, int area, List<MapThing>? known, int count)
    {
        var maker = new SystemMaker(world, area, [.. known ?? []], () => 0);
        maker.AddBodies();
        maker.AddGates();
        var homes = new List<Vector2>();
        while (homes.Count < count)
        {
            homes.Add(maker.FindPlace(maker.Middle, Reach));
            maker.Make(MapItemSort.City, homes[^1]);
        }

        return homes;
    }

    /// <summary>Adds something of a kind of the table.</summary>
    public MapThing Add(map_res_config kind, Vector2 place)
    {
        var thing = Make(kind.Map_Sort_Id, place);
        thing.ResId = kind.Id;
        thing.Level = Math.Max(1, kind.Lv);
        thing.Camp = kind.Map_Sort_Id is >= MapItemSort.Event and <= MapItemSort.FortressEvent ? CampOf(kind) : (sbyte)0;
        if (CampEvents.IsEvent(thing.Sort))
        {
            world.Module<CampEvents>().Deal(thing);
        }

        return thing;
    }

    /// <summary>A free place near a point.</summary>
    public Vector2 FindPlace(Vector2 near, Vector2 reach)
    {
        var (best, room) = (near, -1f);
        for (var i = 0; i < Tries && room < Apart; i++)
        {
            var turn = random.NextSingle() * MathF.Tau;
            var place = near + (new Vector2(MathF.Cos(turn), MathF.Sin(turn)) * reach * MathF.Sqrt(random.NextSingle()));
            place = Vector2.Clamp(place, new(400), new(row.Width - 400, row.Height - 400));
            var free = things.Count == 0
                ? Apart
                : things.Min(thing => Vector2.Distance(new(thing.X, thing.Y), place) - RoomOf(thing.Sort));
            if (free > room)
            {
                (best, room) = (place, free);
            }
        }

        return best;
    }

    public static int PowerOf(int level) => (int)(900 * MathF.Pow(level, 1.6f));

    private static float RoomOf(short sort) => sort switch
    {
        MapItemSort.Sun => 150,
        MapItemSort.Planet or MapItemSort.StarGate => 120,
        MapItemSort.Fortress or MapItemSort.SafeFortress => 150,
        _ => 0,
    };

    private static int CountOf(map_res_config kind) => kind.Map_Sort_Id switch
    {
        MapItemSort.NPC when kind.Id < FirstOutlaw => 1,
        MapItemSort.NPC => 7,
        MapItemSort.Metal or MapItemSort.Particle => 6,
        MapItemSort.Box or MapItemSort.Money => 4,
        MapItemSort.Tower => 3,
        _ => 1,
    };

    private static sbyte CampOf(map_res_config kind) => (sbyte)(kind.Map_Sort_Id switch
    {
        MapItemSort.FortressEvent => ((kind.Id - FortressWork.FirstMapObject) / fortress_work_config.GetList().Length) + 1,
        MapItemSort.Tower => (kind.Id % 3) + 1,
        _ => kind.Id % 10,
    });

    private static bool IsGarrison(MapThing fleet, MapThing body) =>
        fleet.Fleet is { State: ArmyState.StandPlanet }
        && Vector2.Distance(new(fleet.X, fleet.Y), new(body.X, body.Y)) < MapBattles.StandOff + 5;

    /// <summary>Whether a thing may be put elsewhere: nobody has sent it there, and nobody is on the way to fight it.</summary>
    private bool CanMove(MapThing thing) =>
        thing is { BattleId: 0, Way: null }
        && (thing.Sort is MapItemSort.NPC or MapItemSort.Box || MapItemSort.IsField(thing.Sort)
            || (thing.Sort == MapItemSort.City && world.Find(thing.OwnerId) is { IsCommander: true }));

    private MapThing Make(short sort, Vector2 place, long? id = null)
    {
        var thing = new MapThing { Id = id ?? newId(), Sort = sort, Area = area, X = (int)place.X, Y = (int)place.Y };
        things.Add(thing);
        return thing;
    }

    private void AddBodies()
    {
        foreach (var body in planet_config.GetList().Where(body => body.Map_Area_Id == area))
        {
            Make(body.Map_Sort_Id, new(body.MapX, body.MapY), body.Id);
        }
    }

    private void AddGates()
    {
        foreach (var route in planet_line_config.GetList())
        {
            if (route.PositionIn(area) is var (x, y))
            {
                Make(MapItemSort.StarGate, new(x, y), route.Id);
            }
        }
    }

    /// <summary>A league that holds the planet has built around it.</summary>
    private void AddLeagueBase()
    {
        var planet = things.Find(thing => thing.Sort == MapItemSort.Planet)!;
        foreach (var kind in map_res_config.GetList().Where(kind => MapItemSort.IsManorBuild(kind.Map_Sort_Id)))
        {
            Add(kind, FindPlace(new(planet.X, planet.Y), new(900, 700)));
        }
    }
}
