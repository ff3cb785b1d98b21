/*
 * Fills the window for work on a camp's fortress: the ships and freight it takes, what the
 * fortress gains and how fame shifts. EventWindow requests the task and calls ShowTask with it. If
 * the task comes with a remaining wait, ShowRest blocks the button and counts down until the work
 * may be done again.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Work for a camp's fortress, which asks for a full fleet and its freight.</summary>
public sealed class FortressEventWin : EventWindow
{
    [Child("goodsBox/needLab")] private readonly Label needLab = null!;
    [Child("goodsBox/needNumLab")] private readonly Label needNumLab = null!;
    [Child("goodsBox/needIconImg")] private readonly Sprite needIconImg = null!;
    /// <summary>
    /// This window writes no failure text, and uses that label's place for the wait.
    /// </summary>
    [Child("taskBox/failureInfoLab")] private readonly Countdown restLab = null!;

    public static FortressEventWin? Instance => Windows.Find<FortressEventWin>();

    protected override BattleType Kind => BattleType.FortressEvent;

    protected override void ShowTask(proto_task_info task, task_config taskConfigVo, task_sort_config taskSortConfigVo)
    {
        // Just the first entry is shown as freight. With an empty list the cost is null, and the
        // amounts below become 0 and the icon blank.
        var cost = task.loss_goods_list.FirstOrDefault();
        titleLab.Text = map_res_config.GetObj(Target.res_id).Name;
        titleImg.PictureName = $"CampEventBg{Target.world_camp_id}";
        // The task's text has a place for the amount of freight, which is put in here.
        taskInfoLab.Text = IncClass.stringFormat(taskConfigVo.StrInfo, Figures.Whole(cost?.num ?? 0));
        successInfoLab.Text = IncClass.Inter(Say.CampEventSuccess, taskSortConfigVo.SuccessInfo);
        needLab.Text = IncClass.Inter(Say.ShipsNeeded, task.need_num);
        needNumLab.Text = Figures.Whole(cost?.num ?? 0);
        needIconImg.PictureName = cost is null ? "" : IncClass.getGoodsVo(cost)._icon;
        // The first arm that fits wins, in the order hull, experience, army time. With camp_hp 0
        // and camp_exp 50 the experience text is written with 50; with none above 0, or no reward
        // at all, the line is blank.
        effLab.Text = task.reward_world_camp_info switch
        {
            { camp_hp: > 0 and var hull } => IncClass.Inter(Say.FortressHullGain, hull),
            { camp_exp: > 0 and var exp } => IncClass.Inter(Say.FortressExperienceGain, exp),
            { camp_army_time: > 0 and var seconds } => IncClass.Inter(Say.FortressArmySooner, seconds),
            _ => "",
        };
        campFameLab.Text = IncClass.Inter(Say.EventFameGain, CampName, task.active_num);
        // Fame won with one camp is lost with the other by the same amount. The line is left out
        // when no map is loaded or the map names no such camp, as null and 0 both fail the
        // pattern.
        if (Common.mapDataVo?.t_world_camp_id is > 0 and var enemy)
        {
            var loss = IncClass.Inter(Say.EventFameLoss, world_camp_config.GetObj(enemy).Name, task.active_num);
            campFameLab.Text += $"\n{ColorType.Red}{loss}[-]";
        }

        // At 0 or below there is no wait, and the button keeps the state that EventWindow gave it.
        if (task.last_time > 0)
        {
            ShowRest(task.last_time);
        }
    }

    /// <summary>The player has done this work a short while ago.</summary>
    private void ShowRest(int seconds)
    {
        getTaskBt.Disabled = true;
        // The text and the end handler are set before the countdown is started, so that its first
        // display already has them.
        restLab.Write = left => IncClass.Inter(Say.HelpAgainIn, IncClass.secondToTime2(left));
        // The end of the wait is handled here, without another request to the server.
        restLab.Ended = () =>
        {
            restLab.Until(0);
            getTaskBt.Disabled = false;
        };
        restLab.For(seconds);
    }
}
