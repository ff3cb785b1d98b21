/*
 * Fills the window of a camp event with what the task pays and asks for. EventWindow requests the
 * task and calls ShowTask when it has come. If the task names a player to be defeated, ShowHunted
 * then replaces the success text with one that holds a link to that player's place, and gotoTarget
 * follows the link.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A camp's call for help, which asks for a fleet of some power.</summary>
public sealed class EventWin : EventWindow
{
    /// <summary>
    /// Written into the link's url tag and compared again in gotoTarget, so both have to use this
    /// constant.
    /// </summary>
    private const string TargetLink = "1";

    [Child("eventRankLab")] private readonly Label eventRankLab = null!;
    [Child("taskBox/failureInfoLab")] private readonly Label failureInfoLab = null!;
    [Child("goodsBox/powerNumLab")] private readonly Label powerNumLab = null!;

    public static EventWin? Instance => Windows.Find<EventWin>();

    protected override BattleType Kind => BattleType.Event;

    protected override void ShowTask(proto_task_info task, task_config taskConfigVo, task_sort_config taskSortConfigVo)
    {
        titleLab.Text = IncClass.Inter(Say.CampEvent, CampName);
        titleImg.PictureName = $"WorldCampWinEventTitle{taskSortConfigVo.Id}";
        eventRankLab.Text = IncClass.Inter(Say.CampEventDifficulty, taskConfigVo.Rank);
        taskInfoLab.Text = taskConfigVo.StrInfo;
        successInfoLab.Text = IncClass.Inter(Say.CampEventSuccess, taskSortConfigVo.SuccessInfo);
        failureInfoLab.Text = IncClass.Inter(Say.CampEventFailure, taskSortConfigVo.FailureInfo);
        powerNumLab.Text = Figures.Whole(task.need_num);
        campFameLab.Text = IncClass.Inter(Say.CampFameGain, CampName, task.active_num);
        // Fortress building is told as an effect here because EventWindow leaves it out of the
        // goods list. If there are several such entries, the last one is shown.
        effLab.Text = task.goods_list.FindLast(goods => goods.goods_sort_id == GoodsSort.FortressBuild) is { } building
            ? IncClass.Inter(Say.FortressGain, map_area_config.GetObj(Target.map_area_id).Name, CampName, building.num)
            : "";
        // An empty list, or a first target whose user id is not above 0, keeps the ordinary
        // success text. Further targets are not looked at.
        if (task.target_list is [{ user_id: > 0 } target, ..])
        {
            ShowHunted(target);
        }
    }

    /// <summary>
    /// Has to run after the ordinary success text is written, since it overwrites the same label.
    /// </summary>
    private void ShowHunted(proto_area_x_y_info target)
    {
        // The name is chosen by a player, so it is escaped to keep brackets in it from being read
        // as markup. The link covers the coordinates alone.
        var link =
            $"{MarkedText.Escape(IncClass.getUserName(target.short_user_name))}   [u][url={TargetLink}]{CampTexts.CellOf(target.x, target.y)}[/url][/u]";
        successInfoLab.Text = IncClass.Inter(Say.CampEventSuccess, IncClass.Inter(Say.DefeatTarget, link));
        successInfoLab.Node.GetOrAdd<TouchArea>().Click = _ => gotoTarget(target);
        // Nobody sends a fleet against themselves or their own guild. The |= matters: a plain
        // assignment would enable the button again for a fleet that is already under way.
        getTaskBt.Disabled |= target.user_id == Common.userId || target.short_guild_info.IsOwn;
    }

    private void gotoTarget(proto_area_x_y_info target)
    {
        // The touch area belongs to the whole label, so a click counts only where the pointer is
        // over the link.
        if (successInfoLab.LinkAt(Stage.Input.Position) == TargetLink)
        {
            IncClass.gotoMoveToMap(target.map_area_id, target.x, target.y);
        }
    }
}
