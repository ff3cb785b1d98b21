using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// The buildings that a planet's lord puts up in its star system. They belong to whoever holds the planet, and other leagues can destroy
/// them. A gathering station sends each full load to the planet, where it waits for the lord.
/// </summary>
public sealed class Works : Module
{
    private const int FieldReach = 900, SecondsBetweenLooks = Calendar.Minute;

    /// <summary>A planet that has so many loads waiting takes no more.</summary>
    private const int LoadsKept = 24;

    private StarSystems Systems => World.Module<StarSystems>();

    private Holdings Holdings => World.Module<Holdings>();

    private Dictionary<long, int> EmptySince => World.Get<WorkBook>().EmptySince;

    public static bool IsWork(proto_map_info thing) => WorkKind.Of(thing.res_id) is not null;

    public override void Start()
    {
        Clock.Every(SecondsBetweenLooks, Deliver);
        foreach (var work in Systems.Things.Where(thing => IsWork(thing) && thing.last_end_time > 0))
        {
            World.PlanIfMissing(work.last_end_time, new WorkTime(work.map_area_id, work.id));
        }
    }

    public recv_get_planet_build_list Handle(Player player, send_get_planet_build_list request)
    {
        var planet = RequirePlanet(player, request.map_area_id);
        return new() { league_money = planet.Money, build_list = [.. WorkKind.All.Select(kind => RecordOf(kind, planet))] };
    }

    public recv_make_planet_build Handle(Player player, send_make_planet_build request)
    {
        var (planet, kind) =
            (RequirePlanet(player, request.map_area_id), WorkKind.Of(request.map_res_id) ?? throw new Refusal(Say.WrongInput));
        StarSystems.CheckPlace(request.map_area_id, request.x, request.y);
        var standing = Systems.Of(request.map_area_id).FindAll(thing => !MapItemSort.IsFleet(thing.sort_id));
        var place = BuildingSites.Find(
            request.map_area_id, new(request.x, request.y), standing.ConvertAll(thing => new Vector2(thing.x, thing.y)));
        var refusal = Standing(kind, planet).Count >= kind.MostAt(planet) ? Say.NoMoreBuildingsOfKind
            : planet.Money < kind.Price ? Say.PlanetMoneyShort
            : place is null ? Say.NoRoomForBuilding
            : 0;
        if (refusal > 0)
        {
            throw new Refusal(refusal);
        }

        var work = new proto_map_info
        {
            res_id = kind.ResId, sort_id = kind.Sort, lv = WorkKind.LevelAt(planet), map_area_id = request.map_area_id,
            x = (int)place!.Value.X, y = (int)place.Value.Y,
        };
        if (kind.Sort == MapItemSort.ManorPortal)
        {
            World.Module<Portals>().Open(player, work, request.team_id);
        }
        else
        {
            work.id = Systems.NewId();
            work.state = ArmyState.Building;
            work.last_end_time = Clock.Now + kind.Seconds;
        }

        Treasuries.Spend(planet, kind.Price);
        ShowAndWait(work);
        Holdings.Changed(planet);
        return new() { league_money = planet.Money };
    }

    public recv_fast_planet_make_build Handle(Player player, send_fast_planet_make_build request)
    {
        var work = Require(player, request.map_area_id, request.map_goods_id);
        if (item_config.Find(request.item_id) is not { Item_Sort_Id: ItemSort.AddBuildSpeed } item || request.item_num < 1)
        {
            throw new Refusal(Say.WrongInput);
        }

        player.Pay(GoodsSort.Item, item.Id, work.state == ArmyState.Building ? request.item_num : throw new Refusal(Say.BuildingFinished));
        work.last_end_time = (int)Math.Max(Clock.Now, work.last_end_time - ((long)item.Num * request.item_num));
        ShowAndWait(work);
        return new();
    }

    public recv_recover_planet_build Handle(Player player, send_recover_planet_build request)
    {
        var work = Require(player, request.map_area_id, request.map_goods_id);
        Remove(work.battle_id == 0 ? work : throw new Refusal(Say.NotDuringBattle));
        return new();
    }

    /// <summary>
    /// The league's own fleets come only to a portal or to a battle; others may attack unless the place or an agreement forbids it.
    /// </summary>
    internal void CheckOrder(Player player, proto_map_info work)
    {
        if (MapBattles.IsOfLeague(player, work))
        {
            if (work is { sort_id: not MapItemSort.ManorPortal, battle_id: 0 })
            {
                throw new Refusal(Say.CannotAttackOwnLeague);
            }

            return;
        }

        if (map_area_config.GetObj(work.map_area_id).IsSafe)
        {
            throw new Refusal(Say.SafeZone);
        }

        var owner = World.Find(World.Module<Leagues>().Find(work.short_guild_info.guild_id)?.Head.Id ?? 0);
        World.Module<LeagueAgreements>().CheckAttack(player, owner, LeagueAgreements.SparePlanets);
    }

    /// <summary>The winner who destroys it gets what it has gathered.</summary>
    internal FightFleet DefenceOf(proto_map_info work) => new(
        Side.Defenders,
        WorkKind.Of(work.res_id)!.ShipsAt(work.lv).ConvertAll(ship => ship.IsMain ? ship with { Drops = StockOf(work) } : ship))
    {
        Owner = FightFleets.Computer(EnemyFleets.NameKeyOf(work.res_id)),
    };

    internal recv_map_ui_probe_map_info Probe(proto_map_info work) => new()
    {
        id = work.id, map_sort_id = work.sort_id, fire_power = work.power, goods_list = Drop.Sum(StockOf(work)),
        user_list = [new() { hero_list = [WorkKind.Of(work.res_id)!.RecordAt(work.lv)] }], need_time = WorkKind.Of(work.res_id)!.Seconds,
        last_time = work.state == ArmyState.Building ? Math.Max(0, work.last_end_time - Clock.Now) : 0,
    };

    /// <summary>Brings the thing on the map up to date. A portal stays with the league that has opened it.</summary>
    internal void Show(proto_map_info work)
    {
        var (kind, isReady) = (WorkKind.Of(work.res_id)!, work.state != ArmyState.Building);
        work.power = FieldPower.Of(kind.ShipsAt(work.lv));
        work.atk_area = isReady ? kind.Reach : 0;
        if (kind.Sort != MapItemSort.ManorPortal)
        {
            work.short_guild_info = HolderAt(work.map_area_id)?.Card() ?? new();
        }

        var fields = kind.Yield == 0 || !isReady ? 0 : kind.Yield == GoodsSort.Metal ? MapItemSort.Metal : MapItemSort.Particle;
        work.pick_id_list =
        [
            .. Systems.Of(work.map_area_id).Where(field => field.sort_id == fields && IsWithin(field, new(work.x, work.y), FieldReach))
                .Select(field => field.id),
        ];
    }

    /// <summary>A league that commanders lead builds anew.</summary>
    internal void Destroy(proto_map_info work)
    {
        Remove(work);
        if (work.sort_id != MapItemSort.ManorPortal && HolderAt(work.map_area_id) is { } league && World.Find(league.Head.Id)!.IsCommander)
        {
            World.Plan(Clock.Now + (2 * Calendar.Hour), new Respawn(work.map_area_id, work.res_id, work.x, work.y));
        }
    }

    /// <summary>Shows it, and looks at it again when its construction or its time ends.</summary>
    internal void ShowAndWait(proto_map_info work)
    {
        Systems.Put(work);
        World.Plan(work.last_end_time, new WorkTime(work.map_area_id, work.id));
    }

    private static bool IsWithin(proto_map_info thing, Vector2 place, int distance) =>
        Vector2.Distance(new(thing.x, thing.y), place) < distance;

    private League? HolderAt(int area) => World.Module<Leagues>().HolderOf(MapItemSort.Planet, planet_config.OfArea(area)?.Id ?? 0);

    private HoldingState RequirePlanet(Player player, int area) =>
        Holdings.RequireLord(player, planet_config.OfArea(area)?.Id ?? 0, MapItemSort.Planet);

    private proto_map_info Require(Player player, int area, long id)
    {
        var planet = RequirePlanet(player, area);
        return Systems.Of(area).Find(thing => thing.id == id && IsWork(thing) && thing.short_guild_info.guild_id == planet.Holder)
            ?? throw new Refusal(Say.TargetGone);
    }

    /// <summary>A portal counts where it was built.</summary>
    private List<proto_map_info> Standing(WorkKind kind, HoldingState planet) =>
        Systems.Of(planet.Areas[0])
            .FindAll(thing => thing.res_id == kind.ResId && (thing.area_x_y_list is [] || thing.area_x_y_list[0].id == thing.id));

    private proto_planet_build_info RecordOf(WorkKind kind, HoldingState planet)
    {
        var (level, numbers) = (WorkKind.LevelAt(planet), kind.RecordAt(WorkKind.LevelAt(planet)).base_info!);
        return new()
        {
            map_res_id = kind.ResId, lv = level, make_money = kind.Price, make_time = kind.Seconds, max_build_num = kind.MostAt(planet),
            max_hp = numbers.max_hp, base_info = numbers,
            posi_list =
                Standing(kind, planet).ConvertAll(work => new proto_planet_build_posi_info { id = work.id, x = work.x, y = work.y }),
        };
    }

    private Drop[] StockOf(proto_map_info work)
    {
        var (goods, seconds) =
            (WorkKind.Of(work.res_id)!.Yield, (Clock.Now - EmptySince.GetValueOrDefault(work.id)) % WorkKind.FillSeconds);
        return goods == 0 || work.state == ArmyState.Building
            ? [] : [new(goods, 0, WorkKind.LoadAt(work.lv) * seconds / WorkKind.FillSeconds)];
    }

    private void Remove(proto_map_info work)
    {
        EmptySince.Remove(work.id);
        Systems.Remove(work, "it is destroyed or its time is over");
        if (World.Module<Portals>().OtherEnd(work) is { } end)
        {
            Systems.Remove(end, "the other end is gone");
        }
    }

    private void Deliver()
    {
        foreach (var work in Systems.Things.Where(thing => thing.state != ArmyState.Building
            && thing.sort_id is MapItemSort.ManorBuildMetal or MapItemSort.ManorBuildParticle).ToList())
        {
            EmptySince.TryAdd(work.id, Clock.Now - (Clock.Now % WorkKind.FillSeconds));
            if ((Clock.Now - EmptySince[work.id]) / WorkKind.FillSeconds is > 0 and var loads)
            {
                var (planet, goods) = (Holdings.Of(planet_config.OfArea(work.map_area_id)!.Id), WorkKind.Of(work.res_id)!.Yield);
                var (waiting, load) = (planet.Wages.GetValueOrDefault(goods), WorkKind.LoadAt(work.lv));
                var room = Incomes.MostWaiting(planet, goods) + (LoadsKept * load) - waiting;
                planet.Wages[goods] = waiting + Math.Clamp(room, 0, Math.Min(loads, LoadsKept) * load);
                EmptySince[work.id] += loads * WorkKind.FillSeconds;
                Holdings.Changed(planet);
            }
        }
    }

    /// <summary>A construction may have been shortened meanwhile.</summary>
    private void OnTime(WorkTime timer)
    {
        if (Systems.Of(timer.Area).Find(thing => thing.id == timer.Id && IsWork(thing)) is not { last_end_time: > 0 } work
            || work.last_end_time > Clock.Now)
        {
            return;
        }

        if (work.sort_id == MapItemSort.ManorPortal)
        {
            Remove(work);
            return;
        }

        work.state = 0;
        work.last_end_time = 0;
        EmptySince[work.id] = Clock.Now;
        Systems.Put(work);
    }
}

[Saved("works")]
internal sealed class WorkBook
{
    /// <summary>By gathering station: when its last load left.</summary>
    public Dictionary<long, int> EmptySince { get; set; } = [];
}

/// <summary>A building is ready, or a portal closes.</summary>
[Saved("work-time")]
internal sealed record WorkTime(int Area, long Id);
