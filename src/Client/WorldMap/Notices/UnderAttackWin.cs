/*
 * Sums up the attacks from one notice: the resources lost, and a panel for each attacker with
 * picture, name and time. The caller opens the window and passes the notice to initData;
 * battleBackBt leads on to the battle reports.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>Who has attacked the city while the player was away, and what they took.</summary>
public sealed class UnderAttackWin : BaseUI
{
    [Child("attackUserBg{1..3}")] private readonly Node[] attackUserBgs = null!;
    [Child("lostMetal")] private readonly Label lostMetal = null!;
    [Child("lostParticle")] private readonly Label lostParticle = null!;
    [Child("lostGameMoney")] private readonly Label lostGameMoney = null!;
    [Child("battleBackBt")] private readonly Button battleBackBt = null!;

    public void initData(recv_get_user_atk_info notice)
    {
        lostMetal.Text = Figures.Whole(notice.metal_num);
        lostParticle.Text = Figures.Whole(notice.particle_num);
        lostGameMoney.Text = Figures.Whole(notice.game_money_num);
        // All panels are hidden first, so those without a report stay out of sight.
        Array.ForEach(attackUserBgs, panel => panel.Active = false);
        foreach (var (index, attack) in notice.report_list.Index())
        {
            // There are three panels, so from the third report on each one goes into the last
            // panel and overwrites the one before. With five reports the third panel shows the
            // fifth.
            var panel = attackUserBgs[Math.Min(index, attackUserBgs.Length - 1)];
            panel.Active = true;
            panel.Find<Sprite>("headImg")!.PictureName = attack.user_pic;
            panel.Find<Label>("attackUserName")!.Text = IncClass.getUserName(attack.short_user_name);
            Age.ShowAgo(panel.Find<Label>("attackTime")!, attack.time);
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        battleBackBt.Click = _ =>
        {
            Main.Open<BattleReportListWin>().StartsWithReports = true;
            closeWin();
        };
    }
}
