/*
 * Selects the tasks of a list and words a task's goal. Goal gathers the values for the
 * placeholders in StrInfo and formats the text with them: a target of 0 goes to ValuesForAny, any
 * other to Values, which finds the target's name in the table that belongs to the kind. The order
 * of the values is a contract with the texts, {0} being the first value and {1} the second.
 */
using System.Globalization;

namespace Voidrim.Tables;

public sealed partial class task_config
{
    /// <summary>The task of joining a league, which has a button of its own.</summary>
    public const int JoinLeague = 4000;

    /// <summary>The tasks of one list: see <see cref="TaskType"/>.</summary>
    public static IEnumerable<task_config> OfType(sbyte type) => GetList().Where(task => task.Task_TypeId == type);

    /// <summary>The goal in words: what has to be done to which target, and how often.</summary>
    /// <param name="taskSort">Kind of goal.</param>
    /// <param name="target">What it is about, in the table that belongs to the kind; 0 for any.</param>
    /// <param name="needed">How often.</param>
    public string Goal(int taskSort, int target, int needed)
    {
        // Runs before the try, so an exception from a table lookup reaches the caller; only a text
        // that does not fit its values is caught.
        var values = target == 0 ? ValuesForAny(taskSort, needed) : Values(taskSort, target, needed);
        try
        {
            // Without values the text is returned as it stands, braces included. Surplus values
            // are ignored, but a placeholder without a value throws: ReachSystem supplies one
            // value, so a text with {1} ends in the catch and is shown unformatted.
            return values.Length == 0 ? StrInfo : string.Format(CultureInfo.InvariantCulture, StrInfo, values);
        }
        catch (FormatException mistake)
        {
            TableSource.Current.Log($"taskId:{Id}   taskSortId:{taskSort}: {mistake.Message}");
            return StrInfo;
        }
    }

    /// <summary>
    /// The listed kinds put the words for any target first, so that the count stays {1} as it is
    /// beside a named target. The rest get the count alone, as {0}.
    /// </summary>
    private static object[] ValuesForAny(int taskSort, int needed) => taskSort switch
    {
        TaskSort.RaiseBuilding or TaskSort.Win or TaskSort.Defeat or TaskSort.BuildShip or TaskSort.UseItem or TaskSort.RaiseEquipment
            or TaskSort.RaiseShip or TaskSort.PlaceTower or TaskSort.RaiseScience or TaskSort.DestroyShip or TaskSort.WinRaid
            or TaskSort.DefeatTarget or TaskSort.OwnShip or TaskSort.RaiseEquipmentOfType or TaskSort.UseItemOfSort
            or TaskSort.OwnScience or TaskSort.EarnGoods or TaskSort.ClaimTask or TaskSort.Strengthen or TaskSort.GatherGoods
            or TaskSort.ExplorePlanet or TaskSort.RaiseCore
            => [language_config.Text(Say.AnyTarget), needed],
        _ => [needed],
    };

    /// <summary>
    /// Arms are tried in order, so a building needed once gives its name alone, while 5 gives the
    /// name and 5. Towers and towns pass the target's own number, RaiseEquipmentOfType turns 3 into
    /// "Lv.3", and stories and ReachSystem drop the count. A kind without an arm yields no values,
    /// and Goal then shows the bare text.
    /// </summary>
    private static object[] Values(int taskSort, int target, int needed) => taskSort switch
    {
        TaskSort.RaiseBuilding when needed == 1 => [build_sort_config.GetObj(target).Name],
        TaskSort.RaiseBuilding => [build_sort_config.GetObj(target).Name, needed],
        TaskSort.Win => [map_sort_config.GetObj(target).Name, needed],
        TaskSort.Defeat => [map_res_config.GetObj(target).Name, needed],
        TaskSort.Gather or TaskSort.Harvest or TaskSort.WinBattle or TaskSort.FindEvent or TaskSort.DoTimes or TaskSort.JoinEvent
            or TaskSort.HelpLeague => [needed],
        TaskSort.BuildShip or TaskSort.OwnShip => [rig_sort_config.GetObj(rig_config.GetObj(target).RigSortId).StrName, needed],
        TaskSort.UseItem => [item_config.GetObj(target).ItemName, needed],
        TaskSort.RaiseEquipment => [equip_type_config.GetObj(target).Name, needed],
        TaskSort.RaiseShip or TaskSort.DestroyShip => [rig_type_config.GetObj(target).Name, needed],
        TaskSort.PlaceTower or TaskSort.FreeTown => [target, needed],
        TaskSort.RaiseScience or TaskSort.OwnScience => [science_config.GetObj(target).Name, needed],
        TaskSort.WinRaid or TaskSort.WinRaidOfKind => [fb_config.GetObj(target).Kind.Name, needed],
        TaskSort.WinStory or TaskSort.WinEliteStory => [chapter_level_config.GetObj(target).Name],
        TaskSort.RaiseEquipmentOfType => [equip_type_config.GetObj(target).Name, $"Lv.{needed}"],
        TaskSort.UseItemOfSort => [item_sort_config.GetObj(target).Name, needed],
        TaskSort.EarnGoods or TaskSort.BuySupplies or TaskSort.GatherGoods
            or TaskSort.SpendGoods => [goods_sort_config.GetObj(target).Name, needed],
        TaskSort.ClaimTask => [task_type_config.GetObj(target).Name, needed],
        TaskSort.ExplorePlanet => [planet_config.GetObj(target).Name, needed],
        TaskSort.RaiseCore => [magic_config.GetObj(target).Name, needed],
        TaskSort.ReachSystem => [map_area_config.GetObj(target).Name],
        _ => [],
    };
}
