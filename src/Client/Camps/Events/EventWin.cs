using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A camp's call for help, which asks for a fleet of some power.</summary>
public sealed class EventWin : EventWindow
{
    private const int TitleText = 6101, RankText = 6102, FailureText = 6104, FameText = 6105, BuildingText = 6106, DefeatText = 6127;
    private const string TargetLink = "1";

    [Child("eventRankLab")] private readonly Label eventRankLab = null!;
    [Child("taskBox/failureInfoLab")] private readonly Label failureInfoLab = null!;
    [Child("goodsBox/powerNumLab")] private readonly Label powerNumLab = null!;

    public static EventWin? Instance => Windows.Find<EventWin>();

    protected override BattleType Kind => BattleType.Event;

    protected override void ShowTask(proto_task_info task, task_config taskConfigVo, task_sort_config taskSortConfigVo)
    {
        titleLab.Text = IncClass.Inter(TitleText, CampName);
        titleImg.PictureName = $"WorldCampWinEventTitle{taskSortConfigVo.Id}";
        eventRankLab.Text = IncClass.Inter(RankText, taskConfigVo.Rank);
        taskInfoLab.Text = taskConfigVo.StrInfo;
        successInfoLab.Text = IncClass.Inter(SuccessText, taskSortConfigVo.SuccessInfo);
        failureInfoLab.Text = IncClass.Inter(FailureText, taskSortConfigVo.FailureInfo);
        powerNumLab.Text = Figures.Whole(task.need_num);
        campFameLab.Text = IncClass.Inter(FameText, CampName, task.active_num);
        effLab.Text = task.goods_list.FindLast(goods => goods.goods_sort_id == GoodsSort.FortressBuild) is { } building
            ? IncClass.Inter(BuildingText, map_area_config.GetObj(Target.map_area_id).Name, CampName, building.num)
            : "";
        if (task.target_list is [{ user_id: > 0 } target, ..])
        {
            ShowHunted(target);
        }
    }

    private void ShowHunted(proto_area_x_y_info target)
    {
        var link = $"{IncClass.getUserName(target.short_user_name)}   [u][url={TargetLink}]{CampTexts.CellOf(target.x, target.y)}[/url][/u]";
        successInfoLab.Text = IncClass.Inter(SuccessText, IncClass.Inter(DefeatText, link));
        successInfoLab.Node.GetOrAdd<TouchArea>().Click = _ => gotoTarget(target);
        var league = target.short_guild_info.guild_id;
        getTaskBt.Disabled |= target.user_id == Common.userId || (league != 0 && league == Common.userVo.short_guild_info.guild_id);
    }

    private void gotoTarget(proto_area_x_y_info target)
    {
        if (successInfoLab.LinkAt(Stage.Input.Position) == TargetLink)
        {
            IncClass.gotoMoveToMap(target.map_area_id, target.x, target.y);
        }
    }
}
