using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What tasks ask for, in words.</summary>
public static partial class IncClass
{
    public static string getTaskTitle(proto_task_info dataVo) => getTaskTitle(dataVo, task_config.GetObj(dataVo.task_id));

    public static string getTaskTitle(proto_task_info dataVo, task_config taskConfigVo) =>
        taskConfigVo.Goal(dataVo.task_sort_id, dataVo.tool_id, dataVo.need_num);

    /// <summary>The title, and how far the task has come.</summary>
    public static string getTaskProgress(proto_task_info dataVo) =>
        $"{getTaskTitle(dataVo)} ({Figures.OutOf(dataVo.now_num, dataVo.need_num)})";
}
