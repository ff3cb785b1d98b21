using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What tasks ask for, in words.</summary>
public static partial class IncClass
{
    /// <summary>Kinds of tasks whose text names a thing before the number; without one it says "any".</summary>
    private static readonly HashSet<short> TasksWithThings = [1, 2, 3, 7, 8, 10, 11, 12, 14, 15, 20, 22, 28, 29, 30, 31, 37, 38, 42, 45, 50, 60];

    public static string getTaskTitle(proto_task_info dataVo) => getTaskTitle(dataVo, task_config.GetObj(dataVo.task_id));

    public static string getTaskTitle(proto_task_info dataVo, task_config taskConfigVo)
    {
        object?[] values = dataVo switch
        {
            { tool_id: 0 } => TasksWithThings.Contains(dataVo.task_sort_id) ? [Inter(1525), dataVo.need_num] : [dataVo.need_num],
            { task_sort_id: 1, need_num: 1 } => [ThingOf(dataVo)],
            { task_sort_id: 29 } => [ThingOf(dataVo), $"Lv.{dataVo.need_num}"],
            _ => ThingOf(dataVo) is { } thing ? [thing, dataVo.need_num] : [dataVo.need_num],
        };
        var text = taskConfigVo.StrInfo;
        var filled = stringFormat(text, values);
        if (filled == text && text.Contains("{0}", StringComparison.Ordinal))
        {
            Log.Warn($"taskId:{dataVo.task_id}   taskSortId:{dataVo.task_sort_id}");
        }

        return filled;
    }

    /// <summary>What the task is about; null if only the number counts.</summary>
    private static string? ThingOf(proto_task_info task)
    {
        var id = task.tool_id;
        return task.task_sort_id switch
        {
            1 => build_sort_config.GetObj((short)id).Name,
            2 => map_sort_config.GetObj((sbyte)id).Name,
            3 => map_res_config.GetObj(id).Name,
            7 or 28 => rig_sort_config.GetObj(rig_config.GetObj(id).RigSortId).StrName,
            8 => item_config.GetObj(id).ItemName,
            10 or 29 => equip_type_config.GetObj(id).Name,
            11 or 15 => rig_type_config.GetObj(id).Name,
            12 or 18 => $"{id}",
            14 or 31 => science_config.GetObj(id).Name,
            20 or 52 => fb_type_config.GetObj(fb_config.GetObj(id).Fb_Type_Id).Name,
            23 or 25 => chapter_level_config.GetObj(id).Name,
            30 => item_sort_config.GetObj(id).Name,
            37 or 44 or 45 or 57 => goods_sort_config.GetObj((sbyte)id).Name,
            38 => task_type_config.GetObj(id).Name,
            50 => planet_config.GetObj(id).Name,
            60 => magic_config.GetObj(id).Name,
            65 => map_area_config.GetObj(id).Name,
            _ => null,
        };
    }
}
