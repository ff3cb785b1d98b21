using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The map objects of all star systems. Modules change them through here, and players who view the system get the push.</summary>
public sealed class StarSystems : Module
{
    private const int MostNotes = 20, SecondsBetweenLooks = 2;

    /// <summary>The system that each player has in view.</summary>
    private readonly Dictionary<long, int> views = [];

    /// <summary>What each player has been told of things that change by themselves.</summary>
    private readonly Dictionary<(long Player, long Thing, short Sort), MapFacts> told = [];

    private readonly Queue<string> fleetsGone = new();

    /// <summary>Which players' fleets have left the map lately, and why: for whoever looks for one that is missing.</summary>
    public IEnumerable<string> FleetsGone => fleetsGone;

    /// <summary>Fleets at their targets, where nobody sees them.</summary>
    internal List<FleetAction> FleetActions => Galaxy.FleetActions;

    private Galaxy Galaxy => field ??= WithFleets(World.Get<Galaxy>());

    private MapRecords Records => World.Module<MapRecords>();

    /// <summary>The sun, planets and stargates of a saved system stand where the tables have them by now.</summary>
    public override void Start()
    {
        foreach (var (area, things) in Galaxy.Systems)
        {
            new SystemMaker(World, area, things, NewId).AlignBodies();
        }

        Clock.Every(SecondsBetweenLooks, ShowWhatHasChanged);
    }

    public recv_map_ui_get_city_list Handle(Player player, send_map_ui_get_city_list request)
    {
        var area = map_area_config.GetObj(request.map_area_id);
        views[player.Id] = area.Id;
        Camps.OfferOutside(player, area.Id);
        return new()
        {
            map_area_id = area.Id, width = area.Width, height = area.Height, is_unlock = Exploration.IsUnlocked(player, area),
            map_list = AllFor(player, area.Id),
            world_camp_id = area.World_Camp_Id, t_world_camp_id = World.Module<Fortresses>().EnemyIn(area.Id),
        };
    }

    /// <summary>Refuses a system that does not exist, or a point outside it.</summary>
    public static void CheckPlace(int area, int x = 0, int y = 0)
    {
        if (map_area_config.Find(area) is not { } row || x < 0 || y < 0 || x > row.Width || y > row.Height)
        {
            throw new Refusal(Say.WrongInput);
        }
    }

    /// <summary>All things of a system.</summary>
    public List<MapThing> Of(int area)
    {
        if (!Galaxy.Systems.TryGetValue(area, out var things))
        {
            Galaxy.Systems[area] = things = [];
            new SystemMaker(World, area, things, NewId).Fill();
        }

        return things;
    }

    public IEnumerable<int> Inhabited => Galaxy.Systems.Keys;

    /// <summary>All things of all systems that there are yet: each is made when it is first asked for.</summary>
    public IEnumerable<MapThing> Things => Galaxy.Systems.Values.SelectMany(things => things);

    public bool IsWatched(int area) => World.Online.Any(player => IsWatching(player, area));

    public bool IsWatching(Player player, int area) => views.GetValueOrDefault(player.Id) == area;

    public MapThing? Find(int area, long id, short sort) => Of(area).Find(thing => thing.Is(id, sort));

    /// <summary>Frees all things that were in a battle, and tells which they are.</summary>
    public List<MapThing> EndBattle(long battleId)
    {
        var things = Things.Where(thing => thing.BattleId == battleId).ToList();
        things.ForEach(thing => thing.BattleId = 0);
        return things;
    }

    /// <summary>None before the player has first entered.</summary>
    public MapThing? CityOf(Player player) => player.Info.my_area_id is > 0 and var area
        ? Of(area).Find(thing => thing.OwnerId == player.Id && thing.Sort == MapItemSort.City) : null;

    public MapThing? FindCity(long id) => Things.FirstOrDefault(thing => thing.Id == id && thing.Sort == MapItemSort.City);

    public long NewId() => ++Galaxy.LastId;

    /// <summary>Adds a thing to its system if it is new, and shows it as it is now to its owner and to all who look.</summary>
    public void Put(MapThing thing)
    {
        var things = Of(thing.Area);
        if (!things.Contains(thing))
        {
            things.Add(thing);
        }

        foreach (var player in World.Online.Where(player => player.Id == thing.OwnerId || IsWatching(player, thing.Area)).ToList())
        {
            Tell(player, thing);
        }
    }

    /// <summary>Tells those who look that the owner of some things has another name, league or the like.</summary>
    public void Refresh(Func<MapThing, bool> isMeant) => Things.Where(isMeant).ToList().ForEach(Put);

    /// <summary>Shows all of a system anew to those who look, after much of it has changed.</summary>
    public void ShowAll(int area)
    {
        foreach (var player in World.Online.Where(player => IsWatching(player, area)).ToList())
        {
            Tell(player, area, AllFor(player, area));
        }
    }

    /// <summary>The only way off the map.</summary>
    /// <param name="reason">What has happened to it: "it came home".</param>
    public void Remove(MapThing thing, string reason)
    {
        TakeAway(thing);
        if (MapItemSort.IsFleet(thing.Sort) && thing.OwnerId > 0)
        {
            fleetsGone.Enqueue($"{WorldClock.ShownTimeOf(Clock.Now):HH:mm:ss} fleet {thing.Id} of {thing.OwnerId}: {reason}");
            if (fleetsGone.Count > MostNotes)
            {
                fleetsGone.Dequeue();
            }
        }
    }

    /// <summary>Takes a thing to another system, where it is shown with the next <see cref="Put"/>.</summary>
    public void Transfer(MapThing thing, int area)
    {
        TakeAway(thing);
        thing.Area = area;
        Of(area).Add(thing);
    }

    private void TakeAway(MapThing thing)
    {
        Of(thing.Area).Remove(thing);
        World.Push(
            new recv_ref_hide { hide_list = [new() { id = thing.Id, sort_id = thing.Sort }] },
            player => views.GetValueOrDefault(player.Id) == thing.Area);
    }

    private void Tell(Player player, MapThing thing) => Tell(player, thing.Area, [RecordFor(player, thing)]);

    private void Tell(Player player, int area, List<proto_map_info> things) => player.Push(new recv_ref_map_data_list
    {
        map_area_id = area, map_list = things, world_camp_id = map_area_config.GetObj(area).World_Camp_Id,
        t_world_camp_id = World.Module<Fortresses>().EnemyIn(area),
    });

    private List<proto_map_info> AllFor(Player player, int area) =>
        [.. Of(area).Where(thing => !Camps.IsHiddenFrom(player, thing)).Select(thing => RecordFor(player, thing))];

    private proto_map_info RecordFor(Player player, MapThing thing)
    {
        var record = Records.Of(player, thing);
        if (ChangesByItself(thing))
        {
            told[(player.Id, thing.Id, thing.Sort)] = new(record.lv, record.power, record.state);
        }

        return record;
    }

    private static bool ChangesByItself(MapThing thing) =>
        thing.Sort == MapItemSort.City || Holdings.IsHolding(thing.Sort) || MapItemSort.IsFleet(thing.Sort);

    /// <summary>
    /// How strong a city or a fleet is changes with each ship that leaves, comes home, is hit or raised, and with each tower; and truces
    /// end. So what the players who look have been told is compared with the truth.
    /// </summary>
    private void ShowWhatHasChanged()
    {
        foreach (var player in World.Online.Where(player => views.ContainsKey(player.Id)).ToList())
        {
            foreach (var thing in Of(views[player.Id]).FindAll(ChangesByItself))
            {
                if (told.TryGetValue((player.Id, thing.Id, thing.Sort), out var last) && last != Records.FactsOf(player, thing))
                {
                    Tell(player, thing);
                }
            }
        }
    }

    /// <summary>Saves keep a fleet's ships with its player.</summary>
    private Galaxy WithFleets(Galaxy galaxy)
    {
        var things = galaxy.Systems.Values.SelectMany(things => things).Concat(galaxy.FleetActions.Select(action => action.Fleet));
        foreach (var thing in things.Where(thing => MapItemSort.IsFleet(thing.Sort)))
        {
            thing.Fleet = World.Find(thing.OwnerId)?.Get<Hangar>().FindFleet(thing.Id);
        }

        return galaxy;
    }
}
