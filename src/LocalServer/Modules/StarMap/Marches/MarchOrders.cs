using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What players tell their fleets to do. An order names a fleet that is out, or the captains of a new one.</summary>
public sealed class MarchOrders : Module
{
    private StarSystems Systems => World.Module<StarSystems>();

    private Marches Marches => World.Module<Marches>();

    private Trips Trips => World.Module<Trips>();

    public recv_team_atk_city Handle(Player player, send_team_atk_city request)
    {
        var order = Checked(request.atk_info);
        Attack(player, order, TargetFor(player, order, MapItemSort.City), MissionType.Battle_AtkCity);
        return new();
    }

    public recv_team_atk_set Handle(Player player, send_team_atk_set request)
    {
        var order = Checked(request.atk_info);
        World.Module<Rallies>().Call(player, order, TargetFor(player, order, MapItemSort.City));
        return new();
    }

    /// <summary>An order that names the size of a rally calls one.</summary>
    public recv_team_atk_map_goods Handle(Player player, send_team_atk_map_goods request)
    {
        var order = Checked(request.atk_info);
        var sort = Systems.Of(order.map_area_id).Find(thing => thing.Id == order.one2 && !MapItemSort.IsFleet(thing.Sort))?.Sort ?? 0;
        var target = TargetFor(player, order, sort);
        if (Holdings.IsHolding(sort))
        {
            World.Module<Sieges>().Send(player, order, target);
        }
        else if (CampEvents.IsEvent(sort))
        {
            World.Module<CampEvents>().Send(player, order, target);
        }
        else if (order.set_index != 0)
        {
            World.Module<Rallies>().Call(player, order, target);
        }
        else if (MapItemSort.IsField(sort) && order.one3 == 0 && World.Module<Dispatch>().MeansToJoin(player, target.BattleId))
        {
            Join(player, order, target);
        }
        else if (MapItemSort.IsField(sort))
        {
            // Nobody is asked before a fight for a slot, so it does not cost the shield.
            var mines = World.Module<Mines>();
            var slot = player.IsCommander ? order.one3 : mines.SlotFor(player, target, order.one3);
            Attack(player, order, mines.JourneyTo(player, target, slot), null);
        }
        else
        {
            Attack(player, order, target, MissionType.Battle_AtkMapGoods);
        }

        return new();
    }

    public recv_team_atk_head_off Handle(Player player, send_team_atk_head_off request)
    {
        var order = Checked(request.atk_info);
        Attack(player, order, TargetFor(player, order, MapItemSort.ArmyTeam), MissionType.Battle_AtkHeadOff);
        return new();
    }

    /// <summary>The order names the battle, not a thing.</summary>
    public recv_team_add_battle Handle(Player player, send_team_add_battle request)
    {
        var order = Checked(request.atk_info);
        var scene = Systems.Of(order.map_area_id).Where(thing => thing.BattleId > 0 && thing.BattleId == order.one2)
            .OrderBy(thing => MapItemSort.IsFleet(thing.Sort)).FirstOrDefault() ?? throw new Refusal(Say.BattleOver);
        Join(player, order, scene);
        return new();
    }

    public recv_team_garrison Handle(Player player, send_team_garrison request)
    {
        var order = Checked(request.atk_info);
        Station(player, order, (int)Math.Clamp(order.one2, -1, int.MaxValue), order.one3, treasure: order.one4);
        return new();
    }

    public recv_team_move Handle(Player player, send_team_move request)
    {
        // A fleet that is dragged names no star system.
        var order = request.atk_info ?? throw new Refusal(Say.WrongInput);
        order.map_area_id = order.team_id == 0 ? order.map_area_id : Trips.FleetOut(player, order.team_id).Area;
        Station(player, order, order.one3, order.one4);
        return new();
    }

    /// <summary>Calls a fleet home. The guard at its post is there already.</summary>
    public void Handle(Player player, send_re_call request)
    {
        var fleet = World.Module<FleetActions>().Interrupt(player, request.mission_id) ?? Trips.FleetOut(player, request.mission_id);
        if (!IsHome(player, fleet))
        {
            Marches.Return(player, fleet);
        }
    }

    /// <summary>A fleet on its way home is there at once.</summary>
    public void Handle(Player player, send_come_back_fast request)
    {
        var fleet = Trips.FleetOut(player, request.mission_id);
        if (fleet.Fleet!.State != ArmyState.Back)
        {
            throw new Refusal(Say.FleetNotReturning);
        }

        player.Pay(GoodsSort.Item, GoodsIdEum.CallBackQuick, 1);
        Marches.ComeHome(player, fleet);
    }

    /// <summary>Halts a fleet where it is, also a guard that travels beside the city. Wrecks fly on home.</summary>
    public void Handle(Player player, send_mission_garrison request)
    {
        var fleet = Trips.FleetOut(player, request.mission_id);
        if (Systems.CityOf(player) is { Way: not null } || !IsHome(player, fleet))
        {
            Marches.Halt(Trips.Fit(player, fleet));
        }
    }

    /// <summary>The client asks again for fleets that chase others.</summary>
    public void Handle(Player player, send_ref_team_info request)
    {
        var asked = Systems.Things.Where(thing => MapItemSort.IsFleet(thing.Sort) && request.mission_id_list.Contains(thing.Id));
        asked.Where(fleet => Systems.IsWatching(player, fleet.Area)).ToList().ForEach(Systems.Put);
    }

    /// <summary>Tells the player if a fleet has reached its post before the order.</summary>
    private static bool IsHome(Player player, MapThing fleet)
    {
        if (fleet.Fleet is not { IsAtPost: true })
        {
            return false;
        }

        player.Tell(Say.FleetAlreadyHome);
        return true;
    }

    /// <summary>An attack on another commander costs the attacker's own shield.</summary>
    internal void Send(Player player, proto_team_atk order, Trip trip, MapThing? target)
    {
        var formation = IsDragged(order) ? trip.Fleet.Formation : Formations.Require(player, order.formation_id).Id;
        Trips.Begin(player, trip);
        trip.Fleet.Formation = formation;
        if (IsAgainstCommander(player, target))
        {
            World.Module<Shields>().Drop(Systems.CityOf(player)!);
        }
    }

    /// <summary>Whether a fleet of the player's is on its way against another commander, or fights one.</summary>
    internal bool HasAttackOut(Player player) => player.Get<Hangar>().Fleets.Exists(fleet => IsAttack(player, fleet.Journey));

    internal bool IsAttack(Player player, Journey journey) => IsAgainstCommander(player, Marches.TargetOf(journey));

    private bool IsAgainstCommander(Player player, MapThing? target) =>
        target is not null && !MapItemSort.IsField(target.Sort)
        && World.Find(target.OwnerId) is { } owner && !MapBattles.AreAllies(player, owner);

    private static proto_team_atk Checked(proto_team_atk? order) =>
        order is not null && map_area_config.Find(order.map_area_id) is not null ? order : throw new Refusal(Say.WrongInput);

    /// <summary>The fleet was dragged onto its target: only the dispatch window names a formation.</summary>
    private static bool IsDragged(proto_team_atk order) => order.formation_id == 0;

    /// <summary>Power counts whole ships, and the map shows no hulls: a battered fleet looks as strong as a fresh one.</summary>
    private static void WarnIfBattered(Player player, Fleet fleet)
    {
        const float MostDamage = 1 / 3f;
        var damage = Fleets.LineUp(player, fleet, withWrecks: true).Average(one => one.Ship.Damage);
        if (damage > MostDamage)
        {
            player.Tell(Say.FleetBattered, $"{100 * (1 - damage):0}");
        }
    }

    private void Station(Player player, proto_team_atk order, int x, int y, int treasure = 0)
    {
        StarSystems.CheckPlace(order.map_area_id, x, y);
        var journey = Journey.To(order.map_area_id, new(x, y)) with { TreasureId = treasure };
        Treasures.Check(player, journey);
        Send(player, order, Trips.Plan(player, order, journey), null);
    }

    private void Join(Player player, proto_team_atk order, MapThing scene)
    {
        if (World.Module<MapBattles>().BarToJoin(player, scene) is > 0 and var bar)
        {
            throw new Refusal(bar);
        }

        Attack(player, order, scene, MissionType.Battle_AddBattle);
    }

    private void Attack(Player player, proto_team_atk order, MapThing target, int mission) =>
        Attack(player, order, Journey.To(target, mission), target);

    /// <summary>A drag always asks the fleet to stay after the battle, but a guard that is dragged returns to its post.</summary>
    private void Attack(Player player, proto_team_atk order, Journey journey, MapThing? target)
    {
        var trip = Trips.Plan(player, order, journey);
        if (target is not null && trip.Fleet.Captains.Count < FleetSize.LeastAgainst(target.Sort, target.ResId))
        {
            throw new Refusal(Say.FiveShips);
        }

        trip.Journey.Stays = order.is_garrison && !(trip.Fleet.IsGuard && IsDragged(order));
        Send(player, order, trip, target);
        if (target is not null)
        {
            WarnIfBattered(player, trip.Fleet);
        }
    }

    /// <summary>Refuses a target that the player may not attack, before any captains are chosen for it.</summary>
    internal void CheckTarget(Player player, MapThing target)
    {
        if (target.Sort == MapItemSort.SmallPlanet)
        {
            World.Module<Exploration>().Require(player, target.Id);
            return;
        }

        TargetFor(player, new() { map_area_id = target.Area, one2 = target.Id }, target.Sort);
        Trips.CheckBorder(player.Info.my_area_id, target.Area);
        if (CampEvents.IsEvent(target.Sort))
        {
            World.Module<CampEvents>().CheckTarget(player, target);
        }
        else if (Holdings.IsHolding(target.Sort))
        {
            World.Module<Sieges>().CheckTarget(player, World.Module<Holdings>().Of(target.Id));
        }
    }

    /// <summary>What an order aims at, if the player may attack it.</summary>
    private MapThing TargetFor(Player player, proto_team_atk order, short sort)
    {
        var target = Systems.Find(order.map_area_id, order.one2, sort);
        if (target is null or { Sort: MapItemSort.SmallPlanet }
            || (target.OwnerId == player.Id && target.BattleId == 0 && !MapItemSort.IsField(target.Sort)))
        {
            throw new Refusal(Say.TargetGone);
        }

        if (World.Module<Shields>().Protects(target))
        {
            throw new Refusal(Say.CityShielded);
        }

        if (target.Sort == MapItemSort.Fortress)
        {
            World.Module<Fortresses>().CheckAttack(player, target);
        }

        if (World.Module<MapBattles>().Rests(target))
        {
            throw new Refusal(Say.GiantRests);
        }

        if (target.Fleet is { Captains: [] })
        {
            throw new Refusal(Say.UnarmedTrader);
        }

        if (GuardPatrols.IsPatrol(target))
        {
            throw new Refusal(MapBattles.IsOfLeague(player, target) ? Say.CannotAttackOwnLeague : Say.OnlyForTheirPlanet);
        }

        if (Works.IsWork(target))
        {
            World.Module<Works>().CheckOrder(player, target);
        }

        // A fleet that comes to an ally's battle comes to help. Fields are held slot by slot.
        var owner = MapItemSort.IsField(target.Sort) ? null : World.Find(target.OwnerId);
        var isHostile = owner is not null && !MapBattles.AreAllies(player, owner);
        if (owner is not null && owner != player && !isHostile && target.BattleId == 0)
        {
            throw new Refusal(Say.CannotAttackOwnLeague);
        }

        if (isHostile && Guide.IsTeaching(owner!))
        {
            throw new Refusal(Say.CommanderStillLearning);
        }

        if (isHostile && target.Sort == MapItemSort.City)
        {
            World.Module<LeagueAgreements>().CheckAttack(player, target);
        }

        return isHostile && target.Sort == MapItemSort.City && map_area_config.GetObj(target.Area).IsSafe
            ? throw new Refusal(Say.SafeZone)
            : target;
    }
}
