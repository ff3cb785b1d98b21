/*
 * Runs the exploration of small planets, from unlocking a star system to claiming its reward. A
 * system opens once its tasks are done and its unlock goods are taken. A fleet is then sent to a
 * planet; Begin says how long it stays, and Finish hands over the finds and counts the visit. A
 * planet with enough visits has a reward to claim, and so has a system once all its planets are
 * explored. Progress is kept in the player's ExplorationState, from which the records for the
 * client and the red points are worked out.
 */
using Voidrim.Protocol;
using Voidrim.Tables;
using static Voidrim.LocalServer.ExplorationRules;

namespace Voidrim.LocalServer;

/// <summary>Fleets explore the small planets of the star systems that their player has unlocked.</summary>
public sealed class Exploration : Module
{
    /// <summary>The playground's commander lives in a wild system, and explores it with the ships that he has.</summary>
    private const int MostPowerInPlayground = 20_000;

    /// <summary>After <see cref="PlaygroundHome"/>: the playground's commander may explore where he lives.</summary>
    public override ModuleOrder Order => ModuleOrder.News;

    /// <summary>The new galaxy is unexplored. What was left to claim in the old one comes by mail.</summary>
    public override void OnArrive(Player player, Player before)
    {
        var state = player.Get<ExplorationState>();
        // This query and the next are lazy and read the state when Reward goes through them, so
        // the sets may be cleared only afterwards.
        var unlocking = map_area_config.GetList().Where(area => !area.IsExile && !IsUnlocked(player, area) && MayUnlock(player, area));
        var left = Waiting(player).Select(one => one.Reward).Concat(unlocking.Select(UnlockRewardOf)).SelectMany(goods => goods);
        World.Module<Mails>().Reward(player, left.Select(Drop.Of), Words.KeyOf("Exploration"));
        state.Unlocked.Clear();
        state.Visits.Clear();
        state.RestEnds.Clear();
        state.ClaimedPlanets.Clear();
        state.ClaimedAreas.Clear();
        // A copy, so that deeds done from now on do not raise the starting point.
        state.DoneBefore = new(player.Get<DeedCounts>().Times);
    }

    /// <summary>The galaxy's button calls while a planet or a star system is explored and its reward not taken.</summary>
    public override void ShowRedPoints(Player player) =>
        World.Module<RedPoints>().Show(
            player, RedPointId.Galaxy, Features.Has(player, FunId.isOpenWorldMap) ? Waiting(player).Count() : 0);

    /// <summary>
    /// Gives the playground a galaxy in mixed stages: the systems with ids up to nine and the
    /// player's own are unlocked, and their planets get differing visit counts.
    /// </summary>
    public override void FillPlayground(Player player)
    {
        const int Systems = 9;
        var state = player.Get<ExplorationState>();
        foreach (var area in map_area_config.GetList().Where(area => area.Id <= Systems || area.Id == player.Info.my_area_id))
        {
            // IsUnlocked already answers true for these systems, so they need no entry.
            if (!area.IsAlwaysUnlocked)
            {
                state.Unlocked.Add(area.Id);
            }

            foreach (var planet in PlanetsOf(area.Id))
            {
                // The remainder runs from 0 to VisitsNeeded, so both untouched and fully explored
                // planets can occur. If three visits were needed, planet 5 of area 2 would get 6 %
                // 4 = 2.
                state.Visits[planet.Id] = (planet.Id + area.Id - 1) % (VisitsNeeded + 1);
            }
        }
    }

    /// <summary>The place of exile is listed only for those who live there, or have left a reward behind.</summary>
    public recv_get_explore_info Handle(Player player, send_get_explore_info request) => new()
    {
        area_list =
        [
            .. map_area_config.GetList().Where(area => !area.IsExile || area.Id == player.Info.my_area_id
                || Waiting(player).Any(one => one.Area == area.Id)).Select(area => RecordOf(player, area)),
        ],
    };

    public recv_get_area_explore_info Handle(Player player, send_get_area_explore_info request) =>
        new() { explore_area_info = RecordOf(player, AreaOf(request.area_id)) };

    /// <summary>After a system's reward, clients ask for planet 0.</summary>
    public recv_get_explore_planet_info Handle(Player player, send_get_explore_planet_info request) =>
        new() { explore_planet_info = FindPlanet(request.planet_id) is { } planet ? RecordOf(player, planet) : new() };

    /// <summary>
    /// Taking the goods is what unlocks the system. The new entry in Unlocked makes a second
    /// request fail, and systems that are always unlocked are refused in the same way.
    /// </summary>
    public recv_receive_unlock_goods Handle(Player player, send_receive_unlock_goods request)
    {
        var area = AreaOf(request.area_id);
        if (IsUnlocked(player, area))
        {
            throw new Refusal(Say.Claimed);
        }

        if (!MayUnlock(player, area))
        {
            throw new Refusal(Say.NotReachedYet);
        }

        Goals.Give(player, UnlockRewardOf(area));
        player.Get<ExplorationState>().Unlocked.Add(area.Id);
        World.Module<GalaxyChart>().Show(area.Id);
        return new() { area_id = area.Id };
    }

    /// <summary>
    /// The planet's id decides what is claimed: if it names a small planet, that planet's reward,
    /// otherwise (as with 0) the reward of the whole system in area_id.
    /// </summary>
    public recv_receive_explore Handle(Player player, send_receive_explore request)
    {
        var state = player.Get<ExplorationState>();
        if (FindPlanet(request.planet_id) is { } planet)
        {
            Claim(player, [planet], state.ClaimedPlanets, planet.Id, RewardOf(planet));
        }
        else
        {
            var area = AreaOf(request.area_id);
            Claim(player, [.. PlanetsOf(area.Id)], state.ClaimedAreas, area.Id, RewardOf(area));
        }

        return new() { area_id = request.area_id, planet_id = request.planet_id };
    }

    public recv_team_begin_explore Handle(Player player, send_team_begin_explore request)
    {
        var order = request.atk_info ?? throw new Refusal(Say.WrongInput);
        // The order's one2 holds the planet's id.
        var planet = Require(player, order.one2);
        var target = World.Module<StarSystems>().Find(planet.Map_Area_Id, planet.Id, MapItemSort.SmallPlanet)!;
        var trip = World.Module<Trips>().Plan(player, order, Journey.To(target, MissionType.Exploration_Move));
        // The trip is planned first because the plan yields the fleet to be measured. Power equal
        // to the planet's is enough, and a refusal here comes before anything is sent.
        if (Fleets.PowerOf(player, trip.Fleet) < PowerFor(planet))
        {
            throw new Refusal(Say.PlanetNeedsStrongerFleet);
        }

        World.Module<MarchOrders>().Send(player, order, trip, null);
        return new();
    }

    /// <summary>The least power of a fleet.</summary>
    internal int PowerFor(planet_config planet) =>
        Math.Min(ExplorationRules.PowerFor(planet), World.Server.Settings.StartsAdvanced ? MostPowerInPlayground : int.MaxValue);

    /// <summary>A planet that the player may explore now, or a refusal.</summary>
    internal planet_config Require(Player player, long id)
    {
        var planet = FindPlanet(id) ?? throw new Refusal(Say.TargetGone);
        Features.Require(player, FunId.isOpenStarExplore);
        // A mission means that a fleet of the player's is under way or there. A last_time without
        // one means that the planet rests after full exploration. Both get the same refusal, and
        // once the rest is over the planet can be explored again.
        return !IsUnlocked(player, map_area_config.GetObj(planet.Map_Area_Id)) ? throw new Refusal(Say.UnlockSystemFirst)
            : RecordOf(player, planet) is { mission_type: > 0 } or { last_time: > 0 } ? throw new Refusal(Say.PlanetBeingExplored)
            : planet;
    }

    internal static bool IsUnlocked(Player player, map_area_config area) =>
        area.IsAlwaysUnlocked || player.Get<ExplorationState>().Unlocked.Contains(area.Id);

    /// <summary>How far a star system is explored, as the galaxy's chart shows it.</summary>
    internal static sbyte StateOf(Player player, map_area_config area) =>
        !IsUnlocked(player, area) ? DiscoveryState.Locked
        : player.Get<ExplorationState>().ClaimedAreas.Contains(area.Id) ? DiscoveryState.Done
        : DiscoveryState.Open;

    /// <summary>A fleet has arrived.</summary>
    /// <returns>The seconds that it stays.</returns>
    internal static int Begin(Player player, Fleet fleet, int planet)
    {
        // The mission changes from the flight to the stay; RecordOf looks for both, so the planet
        // still counts as being explored.
        fleet.Journey.Mission = MissionType.Exploration;
        return SecondsFor(planet_config.GetObj(planet), VisitsOf(player, planet));
    }

    /// <summary>A fleet has stayed to the end.</summary>
    internal void Finish(Player player, int planet)
    {
        // Visits are read before this one is added, so the finds depend on the earlier visits,
        // just as the length of the stay did in Begin.
        var (state, visits) = (player.Get<ExplorationState>(), VisitsOf(player, planet));
        Goals.Give(player, FindsOf(planet_config.GetObj(planet), visits, World.Random));
        // The cap keeps the count at VisitsNeeded however often the planet is explored again.
        state.Visits[planet] = Math.Min(VisitsNeeded, visits + 1);
        // True for the visit that completes the planet and for each one after it, so every such
        // visit starts a new rest.
        if (visits + 1 >= VisitsNeeded)
        {
            state.RestEnds[planet] = Clock.Now + RestSeconds;
        }

        player.Tell(Say.ExplorersDone);
        player.Refetch(send_get_explore_info.Id);
        // Has to follow the new count, as the number shown is worked out from Visits.
        ShowRedPoints(player);
        player.Did(TaskSort.Explore, planet);
    }

    /// <summary>
    /// An unlocked system gets an empty task list, so its tasks are worked out only while it is
    /// locked.
    /// </summary>
    internal proto_explore_area_info RecordOf(Player player, map_area_config area) => new()
    {
        area_id = area.Id, is_unlock = IsUnlocked(player, area),
        unlock_task_list = IsUnlocked(player, area) ? [] : UnlockTasksOf(player, area),
        unlock_goods_list = UnlockRewardOf(area), is_receive = player.Get<ExplorationState>().ClaimedAreas.Contains(area.Id),
        goods_list = RewardOf(area), explore_info_list = [.. PlanetsOf(area.Id).Select(planet => RecordOf(player, planet))],
    };

    private static map_area_config AreaOf(int id) => map_area_config.Find(id) ?? throw new Refusal(Say.WrongInput);

    /// <summary>
    /// The range is tested before the cast, because a long that is too large could wrap round to
    /// another planet's id: 4294967297 would become 1. Planets of other sorts count as not found.
    /// </summary>
    private static planet_config? FindPlanet(long id) =>
        id is > 0 and <= int.MaxValue && planet_config.Find((int)id) is { } planet && planet.Map_Sort_Id == MapItemSort.SmallPlanet
            ? planet
            : null;

    /// <summary>
    /// A system without tasks passes, since TrueForAll is true for an empty list.
    /// </summary>
    private static bool MayUnlock(Player player, map_area_config area) =>
        UnlockTasksOf(player, area).TrueForAll(task => task.is_finish);

    private static int VisitsOf(Player player, int planet) => player.Get<ExplorationState>().Visits.GetValueOrDefault(planet);

    /// <summary>What has not been taken yet of the rewards for explored planets and star systems.</summary>
    private static IEnumerable<(int Area, List<proto_goods_info> Reward)> Waiting(Player player)
    {
        // Planets and systems are listed separately: if a system's four planets are all explored
        // and nothing is claimed, it yields five entries.
        var state = player.Get<ExplorationState>();
        var explored = state.Visits.Where(visit => visit.Value >= VisitsNeeded).Select(visit => planet_config.GetObj(visit.Key)).ToList();
        // A system counts as explored when it has as many explored planets as PlanetsOf lists for
        // it.
        var systems = explored.CountBy(planet => planet.Map_Area_Id)
            .Where(system => system.Value == PlanetsOf(system.Key).Count() && !state.ClaimedAreas.Contains(system.Key));
        return explored.Where(planet => !state.ClaimedPlanets.Contains(planet.Id))
            .Select(planet => (planet.Map_Area_Id, RewardOf(planet)))
            .Concat(systems.Select(system => (system.Key, RewardOf(map_area_config.GetObj(system.Key)))));
    }

    /// <summary>
    /// Serves planets and systems alike: the caller passes the planets that must be explored and
    /// the set in which the id is marked. All planets must lie in one system, as the chart is
    /// refreshed by the first.
    /// </summary>
    private void Claim(Player player, List<planet_config> planets, HashSet<int> claimed, int id, List<proto_goods_info> reward)
    {
        // An empty list is refused here, as Exists would find nothing wrong with it and planets[0]
        // below would fail.
        if (planets.Count == 0 || planets.Exists(planet => VisitsOf(player, planet.Id) < VisitsNeeded))
        {
            throw new Refusal(Say.NotReachedYet);
        }

        // Add returns false for an id that is already there, so one step both tests and marks the
        // claim before the goods are given.
        if (!claimed.Add(id))
        {
            throw new Refusal(Say.Claimed);
        }

        Goals.Give(player, reward);
        World.Module<GalaxyChart>().Show(planets[0].Map_Area_Id);
        ShowRedPoints(player);
    }

    private proto_explore_planet_info RecordOf(Player player, planet_config planet)
    {
        var (state, visits) = (player.Get<ExplorationState>(), VisitsOf(player, planet.Id));
        // Only a fleet flying out to explore or already exploring counts; any other mission to the
        // same planet leaves it free.
        var fleet = player.Get<Hangar>().Fleets.Find(fleet =>
            fleet.Journey is { Mission: MissionType.Exploration_Move or MissionType.Exploration } && fleet.Journey.TargetId == planet.Id);
        var mission = fleet is null ? null : World.Module<Missions>().Of(player).FirstOrDefault(mission => mission.id == fleet.Id);
        var isClaimed = state.ClaimedPlanets.Contains(planet.Id);
        // In last_time, a mission shows at least 1 second, so that Require sees the planet as
        // taken even when need_time is 0. Without a mission it is the rest that is left: with an
        // end at 1000, 60 at 940 and 0 from 1000 on.
        return new()
        {
            planet_id = planet.Id, now_num = visits, max_num = VisitsNeeded, is_receive = isClaimed,
            is_have = HasGift(planet) && !isClaimed,
            power = PowerFor(planet), power_max = PowerFor(planet), time = SecondsFor(planet, visits),
            mission_type = mission?.mission_type ?? 0,
            last_time = mission is null
                ? Math.Max(0, state.RestEnds.GetValueOrDefault(planet.Id) - Clock.Now)
                : Math.Max(1, mission.need_time),
        };
    }
}

/// <summary>
/// Saved with the player. A planet missing from Visits has had none, and one missing from RestEnds
/// does not rest.
/// </summary>
[Saved("exploration")]
internal sealed class ExplorationState
{
    /// <summary>The star systems that were unlocked by their tasks.</summary>
    public HashSet<int> Unlocked { get; set; } = [];

    /// <summary>By planet, up to the number that explores it fully.</summary>
    public Dictionary<int, int> Visits { get; set; } = [];

    /// <summary>By planet.</summary>
    public Dictionary<int, int> RestEnds { get; set; } = [];

    /// <summary>
    /// Kept apart from Visits, because a planet's count stays at its cap after the reward is taken;
    /// without this set the reward could be claimed again.
    /// </summary>
    public HashSet<int> ClaimedPlanets { get; set; } = [];

    /// <summary>
    /// Ids of star systems whose own reward was taken; StateOf shows these as done.
    /// </summary>
    public HashSet<int> ClaimedAreas { get; set; } = [];

    /// <summary>All that the player had done when he came into this galaxy: it counts for no task here.</summary>
    public Dictionary<string, int> DoneBefore { get; set; } = [];
}
