/*
 * Shows one day as a tab button and works out its state for CaptainAssessmentWin. The ship and
 * progress are computed from dataVo at each reading, so a claim written into that record counts at
 * once, but the pictures and marks change only when initData runs again.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The button of a day of the first week, with the ship that the day earns.</summary>
public sealed class ItemCaptainAssessmentWinTypeList : Component
{
    [Child("getImg")] public readonly Node getImg = null!;
    [Child("rigImg")] private readonly Sprite rigImg = null!;
    [Child("lockImg")] private readonly Node lockImg = null!;
    [Child("redPoint")] private readonly Node redPoint = null!;

    public proto_task_day_type_info dataVo { get; private set; } = new();

    public bool IsOpen { get; private set; }

    public proto_goods_info? Ship => dataVo.goods_list.Find(goods => goods.goods_sort_id == GoodsSort.Rig);

    /// <summary>
    /// Start of a chain from the goods to the ship's config, then its sort, then its type. A day
    /// without a ship looks up id 0.
    /// </summary>
    public rig_config rigConfigVo => rig_config.GetObj(Ship?.goods_id ?? 0);

    public rig_sort_config rigSortConfigVo => rig_sort_config.GetObj(rigConfigVo.RigSortId);

    public rig_type_config rigTypeConfigVo => rig_type_config.GetObj(rigSortConfigVo.RigTypeId);

    /// <summary>How many of its tasks are claimed.</summary>
    public int _finishTaskNum => dataVo.task_list.Count(task => task.is_receive);

    /// <summary>
    /// A day without tasks counts as finished, as 0 equals 0.
    /// </summary>
    public bool _isFinish => _finishTaskNum == dataVo.task_list.Count;

    public bool IsShipDue => _isFinish && !dataVo.is_receive;

    /// <param name="nowDay">The last day that is open.</param>
    public void initData(proto_task_day_type_info day, int nowDay)
    {
        // Set first, because the picture and the red point below are worked out from it.
        dataVo = day;
        IsOpen = day.day_num <= nowDay;
        rigImg.PictureName = rigConfigVo.RigPic;
        // With nowDay 3, day 4 is locked and has no red point, but a day whose ship is received
        // shows no lock.
        lockImg.Active = !IsOpen && !day.is_receive;
        getImg.Active = day.is_receive;
        redPoint.Active = IsOpen && (IsShipDue || day.task_list.Exists(task => task.IsClaimable()));
    }
}
