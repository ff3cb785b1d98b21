/*
 * Keeps what a tab stands for and draws its name, red point and chosen look. Tabs of server
 * activities are filled by initData, while fixed ones only get their kind.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A tab of the activities' window.</summary>
public sealed class ItemActivityBt : Component
{
    /// <summary>
    /// Settable from outside, because fixed tabs have no activity to take it from.
    /// </summary>
    public int _activityTypeId;

    [Child("activityName")] private readonly Label activityName = null!;
    [Child("redPoint")] private readonly Node redPoint = null!;

    /// <summary>Null for the tabs that are always there.</summary>
    public proto_activity_type_info? dataVo { get; private set; }

    public int _id => dataVo?.id ?? 0;

    public void initData(proto_activity_type_info activity)
    {
        dataVo = activity;
        _activityTypeId = activity.active_type_id;
        activityName.Text = activity.name;
        redPoint.Active = activity.is_have;
    }

    public void choose(bool isChosen) => Node.Get<Button>()!.PictureName = isChosen ? "ButtonType_1" : "ButtonType_0";
}
