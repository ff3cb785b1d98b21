using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What exploring a small planet takes, and what it brings.</summary>
internal static class ExplorationRules
{
    /// <summary>A planet that is fully explored is left alone this long after each visit.</summary>
    public const int RestSeconds = 30 * Calendar.Minute;

    /// <summary>The tasks whose words the unlock tasks borrow.</summary>
    private const int DefeatTask = 1036, GatherTask = 13034;

    /// <summary>Each visit goes deeper: the planet's time is divided by these.</summary>
    private static readonly int[] TimeDivisors = [60, 6, 1];

    /// <summary>The visits that explore a planet fully.</summary>
    public static int VisitsNeeded => TimeDivisors.Length;

    public static IEnumerable<planet_config> PlanetsOf(int area) =>
        planet_config.GetList().Where(planet => planet.Map_Area_Id == area && planet.Map_Sort_Id == MapItemSort.SmallPlanet);

    public static int SecondsFor(planet_config planet, int visits) =>
        planet.Explore_Time / TimeDivisors[Math.Min(visits, VisitsNeeded - 1)];

    /// <summary>The least power of a fleet, about that of the outlaws there.</summary>
    public static int PowerFor(planet_config planet) => SystemMaker.PowerOf(LevelOf(planet)) / 100 * 100;

    /// <summary>The outermost planet of every other system hides a detector.</summary>
    public static bool HasGift(planet_config planet) => planet.Map_Area_Id % 2 == 1 && PlanetsOf(planet.Map_Area_Id).Last() == planet;

    /// <summary>What a visit brings grows more slowly than its time, so that the short first ones are worth the trip.</summary>
    public static List<proto_goods_info> FindsOf(planet_config planet, int visits, Random random)
    {
        var times = 1 + Math.Min(visits, VisitsNeeded - 1);
        var finds = exploration_config.GetObj(LevelOf(planet)).Visit.Select(goods => goods with { Num = goods.Num * times });
        return Drop.Sum([.. finds, Prize.In("MapFragment", random.Next)[0].Goods]);
    }

    public static List<proto_goods_info> RewardOf(planet_config planet) => Drop.Sum(
        [.. exploration_config.GetObj(LevelOf(planet)).Planet, .. HasGift(planet) ? gift_config.Of("HiddenDetector") : []]);

    public static List<proto_goods_info> RewardOf(map_area_config area) => Drop.Sum(exploration_config.GetObj(LevelOf(area)).System);

    public static List<proto_goods_info> UnlockRewardOf(map_area_config area) => Drop.Sum(exploration_config.GetObj(LevelOf(area)).Unlock);

    /// <summary>
    /// To beat the weakest outlaws that live there, and to gather. A system always asks for the same, or one that was as good as unlocked
    /// would close again behind another.
    /// </summary>
    public static List<proto_task_info> UnlockTasksOf(Player player, map_area_config area)
    {
        var before = player.Get<ExplorationState>().DoneBefore;
        proto_task_info Task(int words, short sort, int thing, int step)
        {
            var (need, done) = (step * ShareOf(area), Goals.TimesDone(player, sort, thing) - Goals.TimesIn(before, sort, thing));
            return new()
            {
                task_id = words, task_sort_id = sort, tool_id = thing, need_num = need, now_num = Math.Min(done, need),
                is_finish = done >= need,
            };
        }

        var outlaw = area.Resources.Select(map_res_config.GetObj)
            .Where(kind => kind.Map_Sort_Id == MapItemSort.NPC && kind.Id >= SystemMaker.FirstOutlaw).MinBy(kind => kind.Lv)!;
        return [Task(DefeatTask, TaskSort.Defeat, outlaw.Id, step: 2), Task(GatherTask, TaskSort.Gather, 0, step: 3)];
    }

    /// <summary>About that of the outlaws there.</summary>
    public static int LevelOf(map_area_config area) => area.Area_Sort switch
    {
        AreaSort.NewGuide => 1,
        AreaSort.Safe or AreaSort.Camp => 4,
        AreaSort.Danger => 16,
        _ => 8,
    };

    /// <summary>Wilder systems ask for more, and each for more than the one before it, or all of a sort would open at once.</summary>
    private static int ShareOf(map_area_config area)
    {
        var first = area.Area_Sort switch
        {
            AreaSort.Fight => 5,
            AreaSort.Danger => 10,
            _ => 1,
        };
        return first + map_area_config.GetList().TakeWhile(other => other != area).Count(other => other.Area_Sort == area.Area_Sort);
    }

    private static int LevelOf(planet_config planet) =>
        LevelOf(map_area_config.GetObj(planet.Map_Area_Id)) + PlanetsOf(planet.Map_Area_Id).TakeWhile(other => other != planet).Count();
}
