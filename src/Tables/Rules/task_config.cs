using System.Globalization;

namespace Voidrim.Tables;

public sealed partial class task_config
{
    /// <summary>The tasks of one list: see <see cref="TaskType"/>.</summary>
    public static IEnumerable<task_config> OfType(sbyte type) => GetList().Where(task => task.Task_TypeId == type);

    /// <summary>The goal in words: what has to be done to which target, and how often.</summary>
    /// <param name="taskSort">Kind of goal.</param>
    /// <param name="target">What it is about, in the table that belongs to the kind; 0 for any.</param>
    /// <param name="needed">How often.</param>
    public string Goal(int taskSort, int target, int needed)
    {
        var values = target == 0 ? ValuesForAny(taskSort, needed) : Values(taskSort, target, needed);
        try
        {
            return values.Length == 0 ? StrInfo : string.Format(CultureInfo.InvariantCulture, StrInfo, values);
        }
        catch (FormatException mistake)
        {
            TableSource.Current.Log($"taskId:{Id}   taskSortId:{taskSort}: {mistake.Message}");
            return StrInfo;
        }
    }

    private static object[] ValuesForAny(int taskSort, int needed) => taskSort switch
    {
        1 or 2 or 3 or 7 or 8 or 10 or 11 or 12 or 14 or 15 or 20 or 22 or 28 or 29 or 30 or 31 or 37 or 38 or 42 or 45 or 50 or 60
            => [language_config.Text(Say.AnyTarget), needed],
        _ => [needed],
    };

    private static object[] Values(int taskSort, int target, int needed) => taskSort switch
    {
        1 when needed == 1 => [build_sort_config.GetObj(target).Name],
        1 => [build_sort_config.GetObj(target).Name, needed],
        2 => [map_sort_config.GetObj(target).Name, needed],
        3 => [map_res_config.GetObj(target).Name, needed],
        4 or 13 or 19 or 26 or 27 or 32 or 51 => [needed],
        7 or 28 => [rig_sort_config.GetObj(rig_config.GetObj(target).RigSortId).StrName, needed],
        8 => [item_config.GetObj(target).ItemName, needed],
        10 => [equip_type_config.GetObj(target).Name, needed],
        11 or 15 => [rig_type_config.GetObj(target).Name, needed],
        12 or 18 => [target, needed],
        14 or 31 => [science_config.GetObj(target).Name, needed],
        20 or 52 => [fb_config.GetObj(target).Kind.Name, needed],
        23 or 25 => [chapter_level_config.GetObj(target).Name],
        29 => [equip_type_config.GetObj(target).Name, $"Lv.{needed}"],
        30 => [item_sort_config.GetObj(target).Name, needed],
        37 or 44 or 45 or 57 => [goods_sort_config.GetObj(target).Name, needed],
        38 => [task_type_config.GetObj(target).Name, needed],
        50 => [planet_config.GetObj(target).Name, needed],
        60 => [magic_config.GetObj(target).Name, needed],
        65 => [map_area_config.GetObj(target).Name],
        _ => [],
    };
}
