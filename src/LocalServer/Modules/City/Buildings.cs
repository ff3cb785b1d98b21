using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The home city: what stands in it, what it yields, and the work on it, which goes on while the player is away.</summary>
public sealed partial class Buildings : Module
{
    private const int NoCountdown = -1;

    /// <summary>Seconds of production that a newcomer's buildings start with, so that there is something to collect at once.</summary>
    private const int GatheredAtFirst = 1800;

    /// <summary>One step below the top of the age, so that there is still something to build.</summary>
    private const int PlaygroundLevel = 19;

    /// <summary>Early: other modules look at the levels of buildings.</summary>
    public override ModuleOrder Order => ModuleOrder.City;

    public override void Start()
    {
        foreach (var player in World.Players)
        {
            foreach (var (_, _, work) in Works(player))
            {
                var ids = World.Get<WorkIds>();
                ids.Last = Math.Max(ids.Last, work.Id);
                World.PlanIfMissing(work.Ends, new WorkEnds(player.Id, work.Id));
            }
        }
    }

    /// <summary>New works must not get the ids of those that have come along.</summary>
    public override void OnArrive(Player player, Player before) => Start();

    public override void OnFirstEnter(Player player) => Enter(player);

    public override void FillPlayground(Player player)
    {
        var info = player.Info;
        Fill(player, PlaygroundLevel, defences: PlaygroundLevel - 2);
        info.metal = info.metal_max;
        info.particle = info.particle_max;
    }

    public override void Enter(Player player)
    {
        var info = player.Info;
        var city = player.Get<CityState>();
        foreach (var row in build_config.GetList())
        {
            var building = city.Of(row.Id);
            if (building.Level == 0 && row.Need_Build_Id == 0)
            {
                building.Level = 1;
                building.Since = Clock.Now - (World.Server.Settings.IsPlayground ? 0 : GatheredAtFirst);
            }
        }

        OpenDefences(player);
        info.now_build_line = Math.Max(info.now_build_line, Privileges.Of(player, Privilege.BuildLines));
        info.max_build_line = Math.Max(info.max_build_line, Privileges.At(vip_function_config.TopLevel, Privilege.BuildLines));
        info.civilization_max_build_lv = Math.Max(info.civilization_max_build_lv, user_up_civilization_config.Of(0)?.Build_Max ?? 0);
        SetStores(player);
        World.Module<Features>().Open(player);
    }

    public recv_get_build_list Handle(Player player, send_get_build_list request) => new()
    {
        build_list = [.. player.Get<CityState>().Buildings.Select(building => Record(player, building))],
        wreckage_list = World.Module<Wreckage>().List(player),
    };

    public recv_build_ref Handle(Player player, send_build_ref request) => new()
    {
        build_list = [.. player.Get<CityState>().Buildings.Where(building => building.Id == request.user_build_id)
            .Select(building => Record(player, building))],
    };

    public recv_build_up Handle(Player player, send_build_up request)
    {
        var building = Existing(player, request.build_id);
        var sort = build_config.GetObj(building.Id).BuildSortId;
        if (building.Work is not null || build_up_config.Of(sort, building.Level + 1) is not { } next
            || building.Level >= player.Info.civilization_max_build_lv || !MayStand(player, building)
            || CityRecords.Conditions(next).Any(need => LevelOf(player, need.Kind) < need.Level))
        {
            throw new Refusal(Say.NotReachedYet);
        }

        // Kinds of tower have a workshop of their own, and a socket needs none: it rises at once.
        if (sort == BuildSort.Fortress && Towers.KindsOf(player).Exists(kind => kind.Work is not null))
        {
            throw new Refusal(Say.NotPossibleNow);
        }

        if (!IsDefence(building))
        {
            FindLine(player);
        }

        player.LogType = Reason.Silent;
        player.PayResources(next.NeedGameMoney, next.NeedMetal, next.NeedParticle);
        if (sort == BuildSort.Module)
        {
            building.Level++;
            TellAll(player);
            return new() { user_build_id = building.Id, build_sort_id = sort, time = NoCountdown };
        }

        var work = Begin(player, SecondsFor(player, next));
        building.Work = work;
        Tell(player, building);
        return new() { user_build_id = building.Id, build_sort_id = sort, time = work.Seconds, mission_id = work.Id };
    }

    /// <summary>Cancels an upgrade and refunds its price: only the time is lost.</summary>
    public recv_build_cancel_up Handle(Player player, send_build_cancel_up request)
    {
        var (building, tower, _) = Find(player, request.mission_id);
        if (tower is not null)
        {
            throw new Refusal(Say.NotPossibleNow);
        }

        var step = build_up_config.Of(build_config.GetObj(building.Id).BuildSortId, building.Level + 1)!;
        building.Work = null;
        player.Give(GoodsSort.GameMoney, 0, step.NeedGameMoney);
        player.Give(GoodsSort.Metal, 0, step.NeedMetal);
        player.Give(GoodsSort.Particle, 0, step.NeedParticle);
        Tell(player, building);
        return new();
    }

    public recv_fast_build_up Handle(Player player, send_fast_build_up request)
    {
        var work = Find(player, request.mission_id).Work;
        if (item_config.Find(request.item_id) is not { Item_Sort_Id: ItemSort.AddBuildSpeed } item || request.item_num < 1)
        {
            throw new Refusal(Say.WrongInput);
        }

        player.LogType = Reason.Silent;
        player.Pay(GoodsSort.Item, item.Id, request.item_num);
        Shorten(player, work.Id, (long)item.Num * request.item_num);
        player.Did(TaskSort.UseItemOfSort, ItemSort.AddBuildSpeed, request.item_num);
        return new() { mission_id = work.Id };
    }

    /// <summary>Sets all buildings to a level, for tests and the playground.</summary>
    /// <param name="defences">The level of sockets and kinds of tower, if they are to have room to rise.</param>
    internal void Fill(Player player, int level, int? defences = null)
    {
        foreach (var building in player.Get<CityState>().Buildings)
        {
            var sort = build_config.GetObj(building.Id).BuildSortId;
            building.Level = build_up_config.Of(sort, level) is null ? 1 : IsDefence(building) ? defences ?? level : level;
            building.Work = null;
            if (IsDefence(building) && !MayStand(player, building))
            {
                building.Level = 0;
                building.Module = 0;
                building.Towers = [];
            }
        }

        SetStores(player);
        World.Module<Features>().Open(player);
    }

    internal static BuildingState Existing(Player player, short id) =>
        player.Get<CityState>().Buildings.Find(building => building.Id == id) ?? throw new Refusal(Say.TargetGone);

    internal static int LevelOf(Player player, int kind) =>
        player.Get<CityState>().Buildings.Find(building => build_config.GetObj(building.Id).BuildSortId == kind)?.Level ?? 0;

    internal static List<BuildingState> Built(Player player, int kind) =>
        player.Get<CityState>().Buildings.FindAll(building => building.Level > 0 && build_config.GetObj(building.Id).BuildSortId == kind);

    internal static bool MayStand(Player player, BuildingState building) =>
        build_config.GetObj(building.Id) is var row
            && (row.Need_Build_Id == 0 || Existing(player, (short)row.Need_Build_Id).Level >= row.NeedUserLv);

    internal static bool IsDefence(BuildingState building) =>
        build_config.GetObj(building.Id).BuildSortId is BuildSort.Module or BuildSort.Fortress;

    /// <summary>Sockets and kinds of tower are not built: they come with the level of the city defence.</summary>
    private static void OpenDefences(Player player)
    {
        foreach (var building in player.Get<CityState>().Buildings.Where(one => one is { Level: 0, Work: null } && IsDefence(one)
            && MayStand(player, one)))
        {
            building.Level = 1;
        }
    }

    /// <summary>Sets the storage limits: a base amount plus what each warehouse's level adds.</summary>
    private static void SetStores(Player player)
    {
        const int Without = 100_000;
        int Room(int store) => Without + (build_up_config.Of(store, LevelOf(player, store))?.EffNum1 ?? 0);
        player.Info.metal_max = Room(BuildSort.MetalWarehouse);
        player.Info.particle_max = Room(BuildSort.ParticleWarehouse);
    }

    /// <summary>The build time of an upgrade, shortened by the command centre, sciences and policies.</summary>
    private static int SecondsFor(Player player, build_up_config step) =>
        Math.Max(1, (step.NeedTime * 100 / (100 + (int)MathF.Round(100 * Effects.Of(player).BuildSpeed)))
            - (Privileges.Of(player, Privilege.FreeBuildMinutes) * Calendar.Minute));

    internal void Tell(Player player, params BuildingState[] buildings) =>
        player.Push(new recv_build_ref { build_list = [.. buildings.Select(building => Record(player, building))] });

    /// <summary>After a change of what they yield, of what towers can do, or of how long building takes.</summary>
    internal void TellAll(Player player) => Tell(player, [.. player.Get<CityState>().Buildings]);

    private proto_build_info Record(Player player, BuildingState building) => CityRecords.Of(
        building, MayStand(player, building), step => SecondsFor(player, step), CityDefence.ForDefenders(player),
        Harvests.FactorOf(player, building), Clock.Now);
}
