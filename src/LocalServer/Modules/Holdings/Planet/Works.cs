/*
 * Puts up, hastens and removes the buildings in a planet's star system, and brings in what the
 * gathering stations collect. A building's Until carries its state: above 0 it is the end of
 * construction, or for a portal its closing time, and 0 means ready. ShowAndWait puts the building
 * on the map and plans a WorkTime timer for that moment; OnTime then makes it ready or removes the
 * portal. Deliver runs every minute and moves full loads into the planet's Wages, reckoning from
 * EmptySince, which OnTime starts and Remove clears.
 */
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

    internal static bool IsWork(MapThing thing) => WorkKind.Of(thing.ResId) is not null;

    public override void Start()
    {
        Clock.Every(SecondsBetweenLooks, Deliver);
        // Ready buildings have Until 0 and wait for nothing; the others need a timer, or they
        // would never be finished or closed.
        foreach (var work in Systems.Things.Where(thing => IsWork(thing) && thing.Until > 0))
        {
            World.PlanIfMissing(work.Until, new WorkTime(work.Area, work.Id));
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
        // Fleets take up no room; whatever else is in the system does.
        var standing = Systems.Of(request.map_area_id).FindAll(thing => !MapItemSort.IsFleet(thing.Sort));
        var place = BuildingSites.Find(
            request.map_area_id, new(request.x, request.y), standing.ConvertAll(thing => new Vector2(thing.X, thing.Y)));
        var refusal = Standing(kind, planet).Count >= kind.MostAt(planet) ? Say.NoMoreBuildingsOfKind
            : planet.Money < kind.Price ? Say.PlanetMoneyShort
            : place is null ? Say.NoRoomForBuilding
            : 0;
        if (refusal > 0)
        {
            throw new Refusal(refusal);
        }

        var work = new MapThing
        {
            ResId = kind.ResId, Sort = kind.Sort, Level = WorkKind.LevelAt(planet), Area = request.map_area_id,
            X = (int)place!.Value.X, Y = (int)place.Value.Y,
        };
        // Open gives the near end its id and closing time and puts the far end on the map. It can
        // still refuse, so it has to run before the planet's money is spent.
        if (kind.Sort == MapItemSort.ManorPortal)
        {
            World.Module<Portals>().Open(player, work, request.team_id);
        }
        else
        {
            work.Id = Systems.NewId();
            work.Until = Clock.Now + kind.Seconds;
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

        // A finished building is refused before the item is paid. So is a portal, whose Until
        // would otherwise be cut short as if it were construction.
        player.Pay(GoodsSort.Item, item.Id, IsUnderConstruction(work) ? request.item_num : throw new Refusal(Say.BuildingFinished));
        // The product is taken as a long so that a large item_num can't overflow. With 1,800
        // seconds left and items of 600, two leave 600 seconds, while four would pass the end and
        // give the present time.
        work.Until = (int)Math.Max(Clock.Now, work.Until - ((long)item.Num * request.item_num));
        ShowAndWait(work);
        return new();
    }

    public recv_recover_planet_build Handle(Player player, send_recover_planet_build request)
    {
        var work = Require(player, request.map_area_id, request.map_goods_id);
        Remove(work.BattleId == 0 ? work : throw new Refusal(Say.NotDuringBattle));
        return new();
    }

    /// <summary>
    /// The league's own fleets come only to a portal or to a battle; others may attack unless the place or an agreement forbids it.
    /// </summary>
    internal void CheckOrder(Player player, MapThing work)
    {
        // Returning without an exception allows the order. The league's own fleets skip the checks
        // for safe zones and agreements.
        if (MapBattles.IsOfLeague(player, work))
        {
            if (work is { Sort: not MapItemSort.ManorPortal, BattleId: 0 })
            {
                throw new Refusal(Say.CannotAttackOwnLeague);
            }

            return;
        }

        if (map_area_config.GetObj(work.Area).IsSafe)
        {
            throw new Refusal(Say.SafeZone);
        }

        World.Module<LeagueAgreements>().CheckAttack(player, work);
    }

    /// <summary>The winner who destroys it gets what it has gathered.</summary>
    internal FightFleet DefenceOf(MapThing work) => new(
        Side.Defenders,
        WorkKind.Of(work.ResId)!.ShipsAt(work.Level).ConvertAll(ship => ship.IsMain ? ship with { Drops = StockOf(work) } : ship))
    {
        Owner = FightFleets.Computer(EnemyFleets.NameKeyOf(work.ResId)),
    };

    internal recv_map_ui_probe_map_info Probe(MapThing work) => new()
    {
        id = work.Id, map_sort_id = work.Sort, fire_power = World.Module<MapRecords>().PowerOf(work), goods_list = Drop.Sum(StockOf(work)),
        user_list = [new() { hero_list = [WorkKind.Of(work.ResId)!.RecordAt(work.Level)] }], need_time = WorkKind.Of(work.ResId)!.Seconds,
        last_time = IsUnderConstruction(work) ? Math.Max(0, work.Until - Clock.Now) : 0,
    };

    /// <summary>Whoever takes the planet gets them too.</summary>
    internal void ShowAll(int area) => Systems.Refresh(thing => thing.Area == area && IsWork(thing));

    /// <summary>
    /// A portal is left out because its Until tells when it closes, not when it is ready.
    /// </summary>
    internal static bool IsUnderConstruction(MapThing work) => work is { Until: > 0, Sort: not MapItemSort.ManorPortal };

    /// <summary>What it does, once it is ready.</summary>
    internal void Show(MapThing work, proto_map_info record)
    {
        var (kind, isReady) = (WorkKind.Of(work.ResId)!, !IsUnderConstruction(work));
        record.state = isReady ? default : ArmyState.Building;
        record.atk_area = isReady ? kind.Reach : 0;
        record.area_x_y_list = work.PortalEnds.ConvertAll(
            end => new proto_area_x_y_info { id = (int)end.Id, map_area_id = end.Area, x = end.X, y = end.Y });

        // Stays 0 for a building that gathers nothing or is still being built; otherwise it is the
        // sort of field listed below, if nearer than FieldReach.
        var fields = kind.Yield == 0 || !isReady ? 0 : kind.Yield == GoodsSort.Metal ? MapItemSort.Metal : MapItemSort.Particle;
        record.pick_id_list =
        [
            .. Systems.Of(work.Area).Where(field => field.Sort == fields && IsWithin(field, new(work.X, work.Y), FieldReach))
                .Select(field => field.Id),
        ];
    }

    /// <summary>A league that commanders lead builds anew.</summary>
    internal void Destroy(MapThing work)
    {
        Remove(work);
        // The building is off the map by now, so Respawn gets its area, kind and place as plain
        // values.
        if (work.Sort != MapItemSort.ManorPortal && HolderAt(work.Area) is { } league && World.Find(league.Head.Id)!.IsCommander)
        {
            World.Plan(Clock.Now + (2 * Calendar.Hour), new Respawn(work.Area, work.ResId, work.X, work.Y));
        }
    }

    /// <summary>Shows it, and looks at it again when its construction or its time ends.</summary>
    internal void ShowAndWait(MapThing work)
    {
        // The building must be on the map before its timer comes, since OnTime looks for it there.
        Systems.Put(work);
        World.Plan(work.Until, new WorkTime(work.Area, work.Id));
    }

    private static bool IsWithin(MapThing thing, Vector2 place, int distance) =>
        Vector2.Distance(new(thing.X, thing.Y), place) < distance;

    internal League? HolderAt(int area) => World.Module<Leagues>().HolderOf(MapItemSort.Planet, planet_config.OfArea(area)?.Id ?? 0);

    private HoldingState RequirePlanet(Player player, int area) =>
        Holdings.RequireLord(player, planet_config.OfArea(area)?.Id ?? 0, MapItemSort.Planet);

    private MapThing Require(Player player, int area, long id)
    {
        var planet = RequirePlanet(player, area);
        // The league is compared as well as the area, because a portal's far end can stand in the
        // system of another league's planet.
        return Systems.Of(area).Find(thing => thing.Id == id && IsWork(thing)
            && World.Module<MapRecords>().LeagueOf(thing).guild_id == planet.Holder)
            ?? throw new Refusal(Say.TargetGone);
    }

    /// <summary>A portal counts where it was built.</summary>
    private List<MapThing> Standing(WorkKind kind, HoldingState planet) =>
        Systems.Of(planet.Areas[0])
            .FindAll(thing => thing.ResId == kind.ResId && (thing.PortalEnds is [] || thing.PortalEnds[0].Id == thing.Id));

    private proto_planet_build_info RecordOf(WorkKind kind, HoldingState planet)
    {
        // The numbers are those of a building put up now, not of the ones already standing.
        var (level, numbers) = (WorkKind.LevelAt(planet), kind.RecordAt(WorkKind.LevelAt(planet)).base_info!);
        return new()
        {
            map_res_id = kind.ResId, lv = level, make_money = kind.Price, make_time = kind.Seconds, max_build_num = kind.MostAt(planet),
            max_hp = numbers.max_hp, base_info = numbers,
            posi_list =
                Standing(kind, planet).ConvertAll(work => new proto_planet_build_posi_info { id = work.Id, x = work.X, y = work.Y }),
        };
    }

    private Drop[] StockOf(MapThing work)
    {
        // What has gathered since the last full load. At level 2, after 2,500 of 10,000 seconds,
        // it is 2,000 * 2,500 / 10,000 = 500; multiplying first keeps the integer division from
        // giving 0. Without an entry the time counts from the last multiple of FillSeconds, just
        // as Deliver sets it.
        var (goods, seconds) =
            (WorkKind.Of(work.ResId)!.Yield, (Clock.Now - EmptySince.GetValueOrDefault(work.Id)) % WorkKind.FillSeconds);
        return goods == 0 || IsUnderConstruction(work)
            ? [] : [new(goods, 0, WorkKind.LoadAt(work.Level) * seconds / WorkKind.FillSeconds)];
    }

    private void Remove(MapThing work)
    {
        EmptySince.Remove(work.Id);
        Systems.Remove(work, "it is destroyed or its time is over");
        // The far end is found through the PortalEnds of the thing itself, so this works although
        // the near end is already off the map. The far end's own timer will later find nothing and
        // do nothing.
        if (World.Module<Portals>().OtherEnd(work) is { } end)
        {
            Systems.Remove(end, "the other end is gone");
        }
    }

    private void Deliver()
    {
        foreach (var work in Systems.Things.Where(thing => !IsUnderConstruction(thing)
            && thing.Sort is MapItemSort.ManorBuildMetal or MapItemSort.ManorBuildParticle).ToList())
        {
            // A station without an entry starts at the last multiple of FillSeconds, so less than
            // one load has passed and nothing is delivered on this look.
            EmptySince.TryAdd(work.Id, Clock.Now - (Clock.Now % WorkKind.FillSeconds));
            if ((Clock.Now - EmptySince[work.Id]) / WorkKind.FillSeconds is > 0 and var loads)
            {
                var (planet, goods) = (Holdings.Of(planet_config.OfArea(work.Area)!.Id), WorkKind.Of(work.ResId)!.Yield);
                var (waiting, load) = (planet.Wages.GetValueOrDefault(goods), WorkKind.LoadAt(work.Level));
                // If MostWaiting is 5,000, a load 1,000 and 28,000 are waiting, there is room for
                // 1,000, and of two loads only one is added. If more is waiting than the limit,
                // room is negative and the clamp adds 0 instead of taking goods away.
                var room = Incomes.MostWaiting(planet, goods) + (LoadsKept * load) - waiting;
                planet.Wages[goods] = waiting + Math.Clamp(room, 0, Math.Min(loads, LoadsKept) * load);
                // Moves on by whole loads only: after 25,000 seconds it advances 20,000 and the
                // other 5,000 count towards the next load. Loads that found no room are used up
                // too, and don't come later.
                EmptySince[work.Id] += loads * WorkKind.FillSeconds;
                Holdings.Changed(planet);
            }
        }
    }

    /// <summary>A construction may have been shortened meanwhile.</summary>
    private void OnTime(WorkTime timer)
    {
        // Timers aren't cancelled, so one may find its building gone, already finished or due
        // later; it then leaves it alone.
        if (Systems.Of(timer.Area).Find(thing => thing.Id == timer.Id && IsWork(thing)) is not { Until: > 0 } work
            || work.Until > Clock.Now)
        {
            return;
        }

        if (work.Sort == MapItemSort.ManorPortal)
        {
            Remove(work);
            return;
        }

        // Gathering counts from this moment, not from when construction began. Until has to be 0
        // before Put, so that the building is shown as ready.
        work.Until = 0;
        EmptySince[work.Id] = Clock.Now;
        Systems.Put(work);
    }
}

/// <summary>
/// An entry moves on with each delivery and goes when its building is removed.
/// </summary>
[Saved("works")]
internal sealed class WorkBook
{
    /// <summary>By gathering station: when its last load left.</summary>
    public Dictionary<long, int> EmptySince { get; set; } = [];
}

/// <summary>A building is ready, or a portal closes.</summary>
[Saved("work-time")]
internal sealed record WorkTime(int Area, long Id);
