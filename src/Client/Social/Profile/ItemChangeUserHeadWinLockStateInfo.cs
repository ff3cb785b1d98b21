using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A condition of a portrait in words.</summary>
public sealed class ItemChangeUserHeadWinLockStateInfo : Component
{
    private const int Given = 1032, NeedsCaptain = 1033, FromEvent = 1034, NeedsVip = 1035, NeedsBuilding = 6336;

    [Child("stateImg")] private readonly ItemChangeUserHeadWinLockState state = null!;
    [Child("lockInfoLab")] private readonly Label lockInfoLab = null!;

    public void initData(proto_user_pic_type_info condition)
    {
        var progress = $"{Math.Min(condition.now_num, condition.max_num)}/{condition.max_num}";
        state.initData(condition);
        lockInfoLab.Text = condition.type_id switch
        {
            PortraitCondition.Given => IncClass.Inter(Given),
            PortraitCondition.Captain => IncClass.Inter(NeedsCaptain, progress),
            PortraitCondition.Event => IncClass.Inter(FromEvent),
            PortraitCondition.Vip => IncClass.Inter(NeedsVip, progress),
            PortraitCondition.Building => IncClass.Inter(NeedsBuilding, build_sort_config.GetObj(condition.tool_id).Name, progress),
            _ => "",
        };
    }
}
