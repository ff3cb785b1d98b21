using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Lists what a player's fleets are doing, and the fleets that are on their way to the player's city.</summary>
public sealed class Missions : Module
{
    /// <summary>Those who have opened a window that shows fleets since they logged in.</summary>
    private readonly HashSet<long> readers = [];

    private StarSystems Systems => World.Module<StarSystems>();

    private Marches Marches => World.Module<Marches>();

    public override void Enter(Player player) => readers.Remove(player.Id);

    /// <summary>Who was flying against a league mate is no enemy any more.</summary>
    public override void OnJoin(Player player, League league) => World.Online.ToList().ForEach(ShowRedPoints);

    public override void OnLeave(Player player, League league) => World.Online.ToList().ForEach(ShowRedPoints);

    /// <summary>Counts the enemies who are on their way to the city, or about to set out.</summary>
    public override void ShowRedPoints(Player player)
    {
        var announced = World.Module<Raiders>().AnnouncedTo(player) is null ? 0 : 1;
        var enemies = Systems.CityOf(player) is { } city && World.Module<Shields>().Protects(city) ? 0
            : BoundFor(player).Count(one => one.Thing.BattleId == 0 && !MapBattles.AreAllies(player, one.Owner));
        World.Module<RedPoints>().Show(player, RedPointId.Attackers, enemies + announced);
    }

    public recv_get_mission_list Handle(Player player, send_get_mission_list request)
    {
        Follow(player);
        return new() { mission_list = ListFor(player), now_num = Trips.CaptainsOut(player), max_num = Trips.MostCaptainsOut(player) };
    }

    /// <summary>A mission that has ended comes back without a type.</summary>
    public recv_ref_mission_list Handle(Player player, send_ref_mission_list request) => new()
    {
        mission_list = [ListFor(player).Find(mission => mission.id == request.mission_id) ?? new() { id = request.mission_id }],
        now_num = Trips.CaptainsOut(player), max_num = Trips.MostCaptainsOut(player),
    };

    public recv_get_area_world_camp_fort_list Handle(Player player, send_get_area_world_camp_fort_list request)
    {
        StarSystems.CheckPlace(request.map_area_id);
        return new() { fort_list = World.Module<Fortresses>().RecordIn(request.map_area_id) is { } fortress ? [fortress] : [] };
    }

    internal void Follow(Player player) => readers.Add(player.Id);

    /// <summary>Makes the windows that show fleets ask again.</summary>
    internal void Changed(Player player)
    {
        if (readers.Contains(player.Id))
        {
            player.Push(new recv_ref_user_info { ref_list = [new() { key = "battle_over", value = "1" }] });
        }
    }

    /// <summary>A fleet that is bound for a city is in the list of the city's owner, too.</summary>
    internal void TellTarget(Journey journey)
    {
        if (journey.TargetSort == MapItemSort.City && World.Find(Marches.TargetOf(journey)?.OwnerId ?? 0) is { } owner)
        {
            TellOwner(owner);
        }
    }

    /// <summary>Somebody is bound for the player's city, or no longer.</summary>
    internal void TellOwner(Player owner)
    {
        Changed(owner);
        if (owner.IsOnline)
        {
            ShowRedPoints(owner);
        }
    }

    /// <summary>All fleets on the map or at work there, with the guard at its post.</summary>
    internal IEnumerable<proto_mission_info> Of(Player player)
    {
        foreach (var fleet in player.Get<Hangar>().Fleets.OrderBy(fleet => fleet.Number))
        {
            if (World.Module<FleetFinder>().WhereIs(player, fleet) is { Thing: { } thing, Work: var work })
            {
                var mission = RecordOf(player, fleet, thing);
                mission.hero_list = new FleetRecords(player).CaptainsOf(fleet);
                if (work is not null)
                {
                    mission.need_time = work.End - Clock.Now;
                    mission.now_pick_num = work.GatheredBy(Clock.Now);
                    mission.max_pick_num = work.Amount;
                    mission.pick_speed_num = work.Speed;
                }

                yield return mission;
            }
        }
    }

    /// <summary>A player's city or fleet goes by its owner's name.</summary>
    internal proto_parameter_info NameOf(MapThing thing) =>
        Holdings.IsHolding(thing.Sort) ? new() { name = World.Module<Holdings>().Of(thing.Id).NameKey }
        : thing.Sort == MapItemSort.SmallPlanet ? new() { name = $"planet_config_name_{thing.Id}" }
        : thing.ResId > 0
            ? new() { name = EnemyFleets.NameKeyOf(thing.ResId) } : BattleReport.NameOf(World.Find(thing.OwnerId)?.ShortName() ?? new());

    private List<proto_mission_info> ListFor(Player player) =>
    [
        .. Announced(player),
        .. Attackers(player),
        .. World.Module<FortWars>().MissionsOf(player),
        .. World.Module<Rooms>().MissionsOf(player),
        .. World.Module<Wormholes>().MissionsOf(player),
        .. Of(player).Where(mission => player.Get<Hangar>().FindFleet(mission.id)!.CaptainState != HeroState.Free),
    ];

    /// <summary>Who will set out for the city soon.</summary>
    private IEnumerable<proto_mission_info> Announced(Player player)
    {
        if (World.Module<Raiders>().AnnouncedTo(player) is var (raider, begins) && Systems.CityOf(player) is { } city)
        {
            yield return new()
            {
                id = raider.Id, state = ArmyState.Preparing, need_time = begins - Clock.Now, mission_type = MissionType.Battle_AtkCity,
                user_id = raider.Id, user_guild_id = raider.Info.short_guild_info.guild_id, atk_short_user_name = raider.ShortName(),
                map_area_id = raider.Info.my_area_id, x = raider.Info.my_x, y = raider.Info.my_y,
                tmap_area_id = city.Area, tx = city.X, ty = city.Y,
                target_name = NameOf(city), hero_list = LeaderOf(raider, Fleets.Strongest(raider)),
            };
        }
    }

    private IEnumerable<proto_mission_info> Attackers(Player player) => BoundFor(player).Select(one =>
    {
        var mission = RecordOf(one.Owner, one.Fleet, one.Thing);
        mission.hero_list = LeaderOf(one.Owner, one.Fleet);
        return mission;
    });

    /// <summary>Others' fleets whose target is the player's city.</summary>
    private IEnumerable<(Player Owner, Fleet Fleet, MapThing Thing)> BoundFor(Player player) =>
        from thing in Systems.Of(player.Info.my_area_id)
        where thing.OwnerId != player.Id && thing.Fleet is { Journey.TargetSort: MapItemSort.City }
            && thing.Fleet.Journey.TargetId == Systems.CityOf(player)?.Id
        select (World.Find(thing.OwnerId)!, thing.Fleet, thing);

    /// <summary>One sees who leads others' fleets, but not their ships.</summary>
    private static List<proto_hero_info> LeaderOf(Player owner, Fleet fleet)
    {
        var leader = new FleetRecords(owner).CaptainsOf(fleet).Take(1).ToList();
        leader.ForEach(captain => captain.user_rig_info = null);
        return leader;
    }

    private proto_mission_info RecordOf(Player owner, Fleet fleet, MapThing thing)
    {
        var (journey, place, flies) = (fleet.Journey, Marches.PlaceOf(thing), thing.Way is not null);

        // Fleets of older saves have no journey, and stay within their system.
        var (area, x, y) = journey.Area > 0 ? (journey.Area, journey.X, journey.Y)
            : thing.Way is { } way ? (thing.Area, way.X, way.Y)
            : (thing.Area, thing.X, thing.Y);
        return new()
        {
            id = fleet.Id, team_num = fleet.Number, sort_id = thing.Sort, state = fleet.State, battle_id = thing.BattleId,
            user_id = owner.Id, user_guild_id = owner.Info.short_guild_info.guild_id, atk_short_user_name = owner.ShortName(),
            mission_type = journey.Mission, map_area_id = thing.Area, x = (int)place.X, y = (int)place.Y,
            tmap_area_id = area, tx = x, ty = y,
            need_time = flies ? Marches.SecondsLeft(owner, fleet, thing) : 0,
            start_time = World.Module<Rallies>().Find(journey.RallyId)?.Start ?? 0,
            is_index = map_area_config.GetObj(thing.Area).IsExile,
            target_name = Marches.TargetOf(journey) is { } target ? NameOf(target) : new() { name = $"map_area_config_name_{area}" },
        };
    }
}
