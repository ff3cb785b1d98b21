using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What a player needs to know while putting a fleet together. The orders themselves go to <see cref="MarchOrders"/>.</summary>
public sealed class Dispatch : Module
{
    private const sbyte ForTrade = 1;

    /// <summary>By player: what the open window lists. An expedition shows its captains otherwise than a march.</summary>
    private readonly Dictionary<long, Func<Player, List<proto_hero_info>>> choosers = [];

    /// <summary>By player: the rally that the open window would join.</summary>
    private readonly Dictionary<long, long> joiners = [];

    /// <summary>By player: the captains who have a place in the fleet that is being put together.</summary>
    private readonly Dictionary<long, List<long>> chosen = [];

    /// <summary>By player: the battle that the open window would join, 0 without one.</summary>
    private readonly Dictionary<long, long> battles = [];

    /// <summary>By player: what the open window has been told of the trip, and the toll as it is now.</summary>
    private readonly Dictionary<long, (recv_team_get_battle_res Told, Func<int> Toll)> tolls = [];

    public override void Start() => Clock.Every(1, RenewTolls);

    public override void Enter(Player player) => Forget(player);

    public recv_team_hero_list Handle(Player player, send_team_hero_list request)
    {
        ListFor(player, CaptainsOf);
        return new() { hero_list = CaptainsOf(player), now_num = Trips.CaptainsOut(player), max_num = Trips.MostCaptainsOut(player) };
    }

    /// <summary>Repairs may have waited for the fleet to leave.</summary>
    public void Handle(Player player, send_team_log_out request)
    {
        Forget(player);
        World.Module<RepairDock>().Update(player);
    }

    public recv_get_team_formation_list Handle(Player player, send_get_team_formation_list request) =>
        new() { formation_list = Formations.RecordsOf(player), num = Formations.OpenCount(player), set_list = Formations.SetRecords() };

    /// <summary>The player's fleets that are out. Those that can be sent on come first.</summary>
    public recv_get_team_list Handle(Player player, send_get_team_list request)
    {
        World.Module<Missions>().Follow(player);
        return new()
        {
            team_list =
            [
                .. World.Module<Missions>().Of(player).Where(mission => mission.hero_list.Count > 0)
                .OrderBy(mission => mission.state != ArmyState.Stand)
                .Select(mission => new proto_team_info
                {
                    team_id = mission.id, team_num = mission.team_num, battle_id = mission.battle_id, hero_list = mission.hero_list,
                    map_area_id = mission.map_area_id, x = mission.x, y = mission.y,
                    mission_type = mission.state == ArmyState.Stand ? MissionType.Battle_Stand
                        : mission.mission_type == MissionType.Battle_Stand ? MissionType.Battle_AtkMapGoods
                        : mission.mission_type,
                }),
            ],
        };
    }

    public recv_team_over_repair_rig Handle(Player player, send_team_over_repair_rig request)
    {
        var ship = player.Get<Hangar>().FindShip(request.user_rig_id) ?? throw new Refusal(Say.TargetGone);
        return new() { user_rig_id = ship.Id, need_money = World.Module<RepairDock>().Finish(player, ship, request.is_money) };
    }

    /// <summary>
    /// Without a fleet, or for a battle that is not on the map, there is no trip to tell of. With a target and no captains yet, the reply
    /// says whether it may be attacked.
    /// </summary>
    public recv_team_get_battle_res Handle(Player player, send_team_get_battle_res request)
    {
        var rally = request.mission_id == 0 ? null : World.Module<Rallies>().Require(player, request.mission_id);
        joiners[player.Id] = request.mission_id;
        chosen[player.Id] = request.team_atk?.hero_id_list ?? [];
        tolls.Remove(player.Id);
        var reply = new recv_team_get_battle_res { is_set = rally is not null, start_time = rally?.Start ?? 0 };
        if (request.team_atk is not { } order || (request.map_sort_id == 0 && request is { x: 0, y: 0 }))
        {
            return reply;
        }

        StarSystems.CheckPlace(order.map_area_id, request.x, request.y);
        var target = request.map_sort_id == 0 ? null
            : World.Module<StarSystems>().Find(order.map_area_id, request.map_goods_id, request.map_sort_id)
            ?? throw new Refusal(Say.TargetGone);
        if (target is not null && order.set_index > 0)
        {
            World.Module<Rallies>().CheckCall(World.Module<Leagues>().Require(player), target);
        }

        if (target is not null && order is { team_id: 0, hero_id_list.Count: 0 })
        {
            battles[player.Id] = order.one2;
            if (rally is null)
            {
                World.Module<MarchOrders>().CheckTarget(player, target);
            }
            else
            {
                World.Module<Rallies>().CheckPlace(player, rally);
            }

            return reply;
        }

        var journey = JourneyFor(player, request, order.map_area_id, target);
        var trip = World.Module<Trips>().Plan(player, order, journey);
        var place = target is null ? new(request.x, request.y) : World.Module<Marches>().PlaceOf(target);
        reply.x = (int)place.X;
        reply.y = (int)place.Y;
        reply.to_map_area_id_list = journey.Road;
        reply.time = trip.Seconds;
        reply.need_particle = trip.Particles;
        reply.need_game_money = trip.Money;
        if (target is not null && MapItemSort.IsField(target.Sort))
        {
            (reply.max_pick_num, reply.pick_speed_num) = FleetActions.HarvestOf(player, trip.Fleet, target);
        }

        var (ships, from) = (Math.Max(1, trip.Fleet.Captains.Count), trip.Start.Area);
        tolls[player.Id] = (reply, () => World.Module<Incomes>().TollsOf(player, ships, from, journey.Road).Sum(toll => toll.Money));
        return reply;
    }

    /// <summary>Keeps open windows true when captains or ships change.</summary>
    internal void ShowCaptains(Player player)
    {
        World.Module<Missions>().Changed(player);
        if (choosers.TryGetValue(player.Id, out var captainsOf))
        {
            player.Push(new recv_team_ref_team { hero_list = captainsOf(player) });
        }
    }

    /// <summary>The captain's ship is about to leave, and must not be taken into the dock.</summary>
    internal bool IsChosen(Player player, Captain captain) => chosen.GetValueOrDefault(player.Id)?.Contains(captain.Id) is true;

    /// <summary>Whoever was shown no battle when he opened the window has come for something else.</summary>
    internal bool MeansToJoin(Player player, long battle) => battle > 0 && battles.GetValueOrDefault(player.Id) == battle;

    /// <summary>The player's window lists these captains, and hears of their changes until it is closed.</summary>
    internal void ListFor(Player player, Func<Player, List<proto_hero_info>> captainsOf) => choosers[player.Id] = captainsOf;

    /// <summary>Tells those who are about to join a rally that they are too late.</summary>
    internal void TellRallyIsOver(long rally) =>
        World.Push(new recv_team_not_set(), player => joiners.GetValueOrDefault(player.Id) == rally);

    private static Journey JourneyFor(Player player, send_team_get_battle_res request, int area, MapThing? target)
    {
        if (target is null)
        {
            return Treasures.Aim(player, Journey.To(area, new(request.x, request.y)));
        }

        if (request.target_list.Count == 0 || target.Sort != MapItemSort.Planet)
        {
            return Journey.To(target, request.state == ForTrade ? MissionType.Battle_Cargo : MissionType.Battle_AtkMapGoods);
        }

        request.target_list.ForEach(point => StarSystems.CheckPlace(area, point.x, point.y));
        return Journey.To(target, MissionType.Esc_StarGate) with { Onward = request.target_list };
    }

    private void Forget(Player player)
    {
        choosers.Remove(player.Id);
        joiners.Remove(player.Id);
        chosen.Remove(player.Id);
        battles.Remove(player.Id);
        tolls.Remove(player.Id);
    }

    /// <summary>While ships are chosen, a stargate on the way may change hands, and leagues agree on free passage.</summary>
    private void RenewTolls()
    {
        foreach (var player in World.Online.Where(player => tolls.ContainsKey(player.Id)))
        {
            var (told, toll) = tolls[player.Id];
            if (toll() is var money && money != told.need_game_money)
            {
                told.need_game_money = money;
                player.Push(told);
            }
        }
    }

    /// <summary>The captains as the window lists them, with the kits that it takes to finish each repair.</summary>
    private List<proto_hero_info> CaptainsOf(Player player)
    {
        var (hangar, records) = (player.Get<Hangar>(), new FleetRecords(player));
        return hangar.Captains.ConvertAll(captain =>
        {
            var record = records.Of(captain);
            if (record.user_rig_info?.repair_info is { is_repair: true } repair)
            {
                repair.need_num = World.Module<RepairDock>().KitsToFinish(player, hangar.ShipOf(captain)!);
            }

            return record;
        });
    }
}
