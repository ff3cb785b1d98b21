/*
 * Writes a condition as a sentence chosen by type_id, with the progress in those kinds that count
 * something. The mark and the colour of the text both follow IsMet, so they cannot disagree.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A condition of a portrait in words.</summary>
public sealed class ItemChangeUserHeadWinLockStateInfo : Component
{
    [Child("stateImg")] private readonly ItemChangeUserHeadWinLockState state = null!;
    [Child("lockInfoLab")] private readonly Label lockInfoLab = null!;

    public void initData(proto_user_pic_type_info condition)
    {
        // The count is capped at the goal, so 7 out of 5 reads "5/5".
        var progress = $"{Math.Min(condition.now_num, condition.max_num)}/{condition.max_num}";
        state.initData(condition);
        // A building also needs its name, looked up by tool_id. An unknown type gives an empty
        // text, though its mark and colour are still set.
        lockInfoLab.Text = condition.type_id switch
        {
            PortraitCondition.Given => IncClass.Inter(Say.PortraitOfCommission),
            PortraitCondition.Captain => IncClass.Inter(Say.PortraitNeedsCaptain, progress),
            PortraitCondition.Event => IncClass.Inter(Say.PortraitFromEvent),
            PortraitCondition.Vip => IncClass.Inter(Say.PortraitNeedsVip, progress),
            PortraitCondition.Building =>
                IncClass.Inter(Say.NeedsBuildingLevel, build_sort_config.GetObj(condition.tool_id).Name, progress),
            _ => "",
        };
        lockInfoLab.Colour = Condition.LookOf(ItemChangeUserHeadWinLockState.IsMet(condition)).Colour;
    }
}
