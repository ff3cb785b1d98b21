/*
 * Answers clients that look at the galaxy map with one record for each star system and, on
 * request, the counts of what lies inside one. Asking for the list puts the player's id in
 * viewers; leaving the map or entering the game takes it out. Show pushes one system's new record
 * to the viewers who are online, while joining or leaving a league makes a viewer fetch the whole
 * list again. Records are built for one player at a time, because Holdings judges planets and
 * gates by who is looking.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The galaxy map: who holds which planet and stargate, and what is in a star system.</summary>
public sealed class GalaxyChart : Module
{
    /// <summary>The players who have asked for the chart and not put it away.</summary>
    private readonly HashSet<long> viewers = [];

    private StarSystems Systems => World.Module<StarSystems>();

    private Holdings Holdings => World.Module<Holdings>();

    /// <summary>
    /// The set outlives a session, so an id left over from the last one is dropped here. Until the
    /// player asks for the list again, Show passes him by.
    /// </summary>
    public override void Enter(Player player) => viewers.Remove(player.Id);

    public override void OnJoin(Player player, League league) => AskAnew(player);

    public override void OnLeave(Player player, League league) => AskAnew(player);

    public recv_get_planet_area_list Handle(Player player, send_get_planet_area_list request)
    {
        viewers.Add(player.Id);
        // A mission is listed only while its fleet's captain is not free. Its id must be that of a
        // fleet in this hangar.
        var hangar = player.Get<Hangar>();
        return new()
        {
            area_list = [.. map_area_config.GetList().Select(area => RecordOf(player, area))],
            mission_list =
            [
                .. World.Module<Missions>().Of(player).Where(mission => hangar.FindFleet(mission.id)!.CaptainState != HeroState.Free),
            ],
            active_map_goods_list = [.. map_area_config.GetList().SelectMany(GiantsIn)],
        };
    }

    public void Handle(Player player, send_out_map_area request) => viewers.Remove(player.Id);

    public recv_get_area_detailed_info Handle(Player player, send_get_area_detailed_info request) => DetailsOf(player, request.map_area_id);

    /// <summary>
    /// The same counts as for the request above, but this handler returns nothing, so they go out
    /// as a push.
    /// </summary>
    public void Handle(Player player, send_get_area_detailed_info_new request) => player.Push(DetailsOf(player, request.map_area_id));

    /// <summary>Shows a star system, its planet and its stargates anew to those who look at the map.</summary>
    internal void Show(int area)
    {
        foreach (var player in World.Online.Where(player => viewers.Contains(player.Id)))
        {
            player.Push(new recv_ref_planet_area_list { area_info = RecordOf(player, map_area_config.GetObj(area)) });
        }
    }

    /// <summary>Other planets and stargates are the player's own now, and others let him pass.</summary>
    private void AskAnew(Player player)
    {
        // Show covers a single system, but a change of league can touch planets and gates in many,
        // hence the whole list.
        if (viewers.Contains(player.Id))
        {
            player.Refetch(send_get_planet_area_list.Id);
        }
    }

    /// <summary>
    /// Things with camp 0 belong to nobody and are left out, and a camp with nothing here gets no
    /// entry: things of camps 0, 1, 1 and 2 make two entries. Without a fortress of that camp,
    /// fort_info is null.
    /// </summary>
    private List<proto_area_world_camp_info> CampsAmong(List<MapThing> things) =>
    [
        .. things.Where(thing => thing.Camp > 0)
            .GroupBy(thing => thing.Camp).Select(camp => new proto_area_world_camp_info
        {
            world_camp_id = camp.Key,
            tower_num = camp.Count(thing => thing.Sort == MapItemSort.Tower),
            event_num = camp.Count(thing => thing.Sort is MapItemSort.Event or MapItemSort.FortressEvent),
            team_num = camp.Count(thing => MapItemSort.IsFleet(thing.Sort)),
            fort_info = camp.Where(thing => thing.Sort == MapItemSort.Fortress)
                .Select(thing => World.Module<Fortresses>().RecordIn(thing.Area)).FirstOrDefault(),
        }),
    ];

    /// <summary>
    /// A route belongs to the systems at both its ends: one from 3 to 7 is in the star_list of 3
    /// and of 7. Show for 3 renews the gate only in 3's record, so 7 needs a call of its own.
    /// </summary>
    private proto_area_info RecordOf(Player player, map_area_config area) => new()
    {
        area_id = area.Id, world_camp_id = area.World_Camp_Id, state = Exploration.StateOf(player, area),
        planet_info = planet_config.OfArea(area.Id) is { } planet ? Holdings.RecordOf(MapItemSort.Planet, planet.Id, player) : null,
        star_list =
        [
            .. planet_line_config.GetList().Where(route => route.FromAreaId == area.Id || route.ToAreaId == area.Id)
                .Select(route => GateOn(route, player)),
        ],
    };

    private proto_planet_info GateOn(planet_line_config route, Player player)
    {
        var gate = Holdings.RecordOf(MapItemSort.StarGate, route.Id, player);
        gate.is_no_pass = Holdings.IsShownClosed(Holdings.Of(route.Id), player);
        return gate;
    }

    /// <summary>A system that nobody has looked at is not made for this: it still has the giants of its table.</summary>
    private IEnumerable<proto_active_map_info> GiantsIn(map_area_config area) =>
        (Systems.Inhabited.Contains(area.Id) ? Systems.Of(area.Id).Select(thing => thing.ResId) : area.Resources)
        .Where(kind => map_res_config.Find(kind) is { Map_Sort_Id: MapItemSort.Boss })
        .Select(kind => new proto_active_map_info { sort_id = MapItemSort.Boss, res_id = kind, map_area_id = area.Id });

    private recv_get_area_detailed_info DetailsOf(Player player, int area)
    {
        // The number comes from the client, so it is checked before anything is looked up by it.
        StarSystems.CheckPlace(area);
        var things = Systems.Of(area);
        int Count(short sort) => things.Count(thing => thing.Sort == sort);
        // The player's own cities count as allied. A city whose owner can't be found is not
        // counted here and so falls to enemy_city_num, the remainder: of 5 cities, 1 his own and 1
        // an ally's, 2 are allied and 3 enemy.
        var allied = things.Count(thing =>
            thing.Sort == MapItemSort.City && World.Find(thing.OwnerId) is { } owner
                && (owner == player || MapBattles.AreAllies(player, owner)));
        return new()
        {
            planet_num = Count(MapItemSort.Planet) + Count(MapItemSort.SmallPlanet), guild_city_num = allied,
            enemy_city_num = Count(MapItemSort.City) - allied, met_num = Count(MapItemSort.Metal), par_num = Count(MapItemSort.Particle),
            foe_num = Count(MapItemSort.NPC), box_num = Count(MapItemSort.Box), world_camp_list = CampsAmong(things),
            explore_area_info = World.Module<Exploration>().RecordOf(player, map_area_config.GetObj(area)),
        };
    }
}
