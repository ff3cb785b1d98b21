using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The map objects of all star systems. Modules change them through here, and players who view the system get the push.</summary>
public sealed class StarSystems : Module
{
    private const int MostNotes = 20;

    /// <summary>The system that each player has in view.</summary>
    private readonly Dictionary<long, int> views = [];

    private readonly Queue<string> fleetsGone = new();

    /// <summary>Which players' fleets have left the map lately, and why: for whoever looks for one that is missing.</summary>
    public IEnumerable<string> FleetsGone => fleetsGone;

    private Galaxy Galaxy => World.Get<Galaxy>();

    /// <summary>The sun, planets and stargates of a saved system stand where the tables have them by now.</summary>
    public override void Start()
    {
        foreach (var (area, things) in Galaxy.Systems)
        {
            new SystemMaker(World, area, things, NewId).AlignBodies();
        }
    }

    public recv_map_ui_get_city_list Handle(Player player, send_map_ui_get_city_list request)
    {
        var area = map_area_config.GetObj(request.map_area_id);
        views[player.Id] = area.Id;
        foreach (var thing in Of(area.Id))
        {
            // A city keeps the number only until it goes out to the next player.
            MapFacts.Update(World, thing);
            thing.power = PowerShownTo(player, thing);
        }

        Camps.OfferOutside(player, area.Id);
        return new()
        {
            map_area_id = area.Id, width = area.Width, height = area.Height, is_unlock = Exploration.IsUnlocked(player, area),
            map_list = [.. Of(area.Id).Where(thing => !Camps.IsHiddenFrom(player, thing))],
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
    public List<proto_map_info> Of(int area)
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
    public IEnumerable<proto_map_info> Things => Galaxy.Systems.Values.SelectMany(things => things);

    public bool IsWatched(int area) => World.Online.Any(player => IsWatching(player, area));

    public bool IsWatching(Player player, int area) => views.GetValueOrDefault(player.Id) == area;

    public proto_map_info? Find(int area, long id, short sort) => Of(area).Find(thing => thing.Is(id, sort));

    /// <summary>Frees all things that were in a battle, and tells which they are.</summary>
    public List<proto_map_info> EndBattle(long battleId)
    {
        var things = Things.Where(thing => thing.battle_id == battleId).ToList();
        things.ForEach(thing =>
        {
            thing.battle_id = 0;
            thing.battle_user_list = [];
        });
        return things;
    }

    /// <summary>With what it shows of its owner up to date. None before the player has first entered.</summary>
    public proto_map_info? CityOf(Player player)
    {
        var area = player.Info.my_area_id;
        var city = area == 0 ? null : Of(area).Find(thing => thing.user_id == player.Id && thing.sort_id == MapItemSort.City);
        if (city is not null)
        {
            MapFacts.Update(World, city);
        }

        return city;
    }

    public proto_map_info? FindCity(long id) => Things.FirstOrDefault(thing => thing.id == id && thing.sort_id == MapItemSort.City);

    public long NewId() => ++Galaxy.LastId;

    /// <summary>Adds a map object to its system if it is new, and pushes it.</summary>
    public void Put(proto_map_info thing)
    {
        var things = Of(thing.map_area_id);
        if (!things.Contains(thing))
        {
            things.Add(thing);
        }

        MapFacts.Update(World, thing);
        var area = map_area_config.GetObj(thing.map_area_id);
        var news = new recv_ref_map_data_list
        {
            map_area_id = area.Id, map_list = [thing], world_camp_id = area.World_Camp_Id,
            t_world_camp_id = World.Module<Fortresses>().EnemyIn(area.Id),
        };
        var power = thing.power;
        foreach (var viewers in World.Online.Where(player => player.Id == thing.user_id || IsWatching(player, area.Id))
            .ToLookup(player => PowerShownTo(player, thing)))
        {
            thing.power = viewers.Key;
            World.Push(news, viewers.Contains);
        }

        thing.power = power;
    }

    /// <summary>How strong a city is has to be found out, and not everybody knows it.</summary>
    internal int PowerShownTo(Player player, proto_map_info thing) =>
        thing.sort_id == MapItemSort.City ? World.Module<Spies>().PowerKnownTo(player, thing) : thing.power;

    /// <summary>Tells those who look that the owner of some things has another name, league or the like.</summary>
    public void Refresh(Func<proto_map_info, bool> isMeant) => Things.Where(isMeant).ToList().ForEach(Put);

    /// <summary>The only way off the map.</summary>
    /// <param name="reason">What has happened to it: "it came home".</param>
    public void Remove(proto_map_info thing, string reason)
    {
        TakeAway(thing);
        if (MapItemSort.IsFleet(thing.sort_id) && thing.user_id > 0)
        {
            fleetsGone.Enqueue($"{WorldClock.ShownTimeOf(Clock.Now):HH:mm:ss} fleet {thing.id} of {thing.user_id}: {reason}");
            if (fleetsGone.Count > MostNotes)
            {
                fleetsGone.Dequeue();
            }
        }
    }

    /// <summary>Takes a thing to another system, where it is shown with the next <see cref="Put"/>.</summary>
    public void Transfer(proto_map_info thing, int area)
    {
        TakeAway(thing);
        thing.map_area_id = area;
        Of(area).Add(thing);
    }

    private void TakeAway(proto_map_info thing)
    {
        Of(thing.map_area_id).Remove(thing);
        World.Push(
            new recv_ref_hide { hide_list = [new() { id = thing.id, sort_id = thing.sort_id }] },
            player => views.GetValueOrDefault(player.Id) == thing.map_area_id);
    }
}
