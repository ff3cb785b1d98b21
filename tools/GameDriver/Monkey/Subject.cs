using System.Reflection;
using Voidrim.Client;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Driver;

/// <summary>
/// The kind of thing that a control is about. One button does something else for each kind of task, of goods, or of thing on the map.
/// </summary>
internal static class Subject
{
    private static readonly Dictionary<Type, PropertyInfo?> Records = [];

    public static string Of(MapItem thing) =>
        $"thing {thing._sortId}{(thing.IsOwn ? " own" : thing.IsOwnLeague ? " allied" : "")}"
        + $"{(thing._state == ArmyState.Mine ? " worked" : "")}{(thing._battleId > 0 ? " in battle" : "")}";

    /// <summary>By the record of the row that it is in; the ring of buttons on the map is about the chosen thing.</summary>
    public static string Of(Node control)
    {
        for (var node = control; node is not null; node = node.Parent)
        {
            foreach (var component in node.Components)
            {
                if (Of(component) is { } subject)
                {
                    return subject;
                }
            }
        }

        return "";
    }

    private static string? Of(Component row) => row is MapItemActBox
        ? Common.nowMapItem is { } thing ? Of(thing) : "" : RecordOf(row) switch
    {
        proto_task_info { task_type_id: TaskType.Main } task => $"main task {task.task_id}",
        proto_task_info task => $"task {task.task_sort_id}",
        proto_mission_info mission => $"mission {mission.state}",
        proto_planet_build_info building => $"building {building.map_res_id}",
        proto_goods_info { goods_sort_id: GoodsSort.Item } item when row is ItemBagWinBagList =>
            $"item {item_config.GetObj(item.goods_id).Item_Sort_Id}",
        _ => null,
    };

    private static object? RecordOf(Component row)
    {
        if (!Records.TryGetValue(row.GetType(), out var record))
        {
            record = Records[row.GetType()] = row.GetType().GetProperties()
                .FirstOrDefault(property => property.Name == nameof(MapItem.dataVo));
        }

        return record?.GetValue(row);
    }
}
