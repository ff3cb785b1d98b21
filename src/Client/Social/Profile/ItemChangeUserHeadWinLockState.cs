/*
 * Shows one of two pictures for a condition, and shares its test IsMet with
 * ItemChangeUserHeadWinLockStateInfo so that mark and text agree.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>Whether a condition of a portrait is met.</summary>
public sealed class ItemChangeUserHeadWinLockState : Component
{
    [Child("")] private readonly Sprite stateImg = null!;

    /// <summary>
    /// Reaching the goal is enough: 5 of 5 is met, 4 of 5 is not.
    /// </summary>
    public static bool IsMet(proto_user_pic_type_info condition) => condition.now_num >= condition.max_num;

    public void initData(proto_user_pic_type_info condition) =>
        stateImg.PictureName = IsMet(condition) ? "LockState1" : "LockState0";
}
