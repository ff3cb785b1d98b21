/*
 * Offers one battle skill, with either its buy button or a countdown to the next purchase. The
 * owner calls initData first and then ShowPrice with the energy at hand, again whenever that
 * changes.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A skill on sale, or the time until it is again.</summary>
public sealed class ItemRaidInvadeSkillWinSkillList : Component
{
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("skillImg")] private readonly Sprite skillImg = null!;
    [Child("infoLab")] private readonly Label infoLab = null!;
    [Child("buyBt")] private readonly Button buyBt = null!;
    [Child("buyBt/needNumLab")] private readonly Label needNumLab = null!;
    [Child("timeLab")] private readonly Countdown timeLab = null!;

    private proto_battle_skill_info dataVo = new();

    private fb_invade_skill_type_config skillTypeConfigVo => fb_invade_skill_config.GetObj(dataVo.id).Type;

    public void initData(proto_battle_skill_info skill)
    {
        dataVo = skill;
        nameLab.Text = skillTypeConfigVo.Name;
        infoLab.Text = skillTypeConfigVo.Info;
        skillImg.PictureName = skillTypeConfigVo.Icon;
        needNumLab.Text = $"{skill.need_num}";
        // Assigned and not added, so a row that is filled again still sends one order per click.
        buyBt.Click = _ => buySkill();
        timeLab.Ended = () => ShowWait(0);
        ShowWait(skill.last_time);
        // Until the owner reports the real energy, a skill that costs anything can't be bought.
        ShowPrice(energy: 0);
    }

    public void ShowPrice(int energy)
    {
        buyBt.Disabled = energy < dataVo.need_num;
        needNumLab.Colour = energy < dataVo.need_num ? ColorType.RedColor : ColorType.NoColor;
    }

    /// <summary>
    /// Button and clock exclude each other: 0 seconds shows the button, 1 or more the clock.
    /// </summary>
    private void ShowWait(int seconds)
    {
        buyBt.Node.Active = seconds < 1;
        timeLab.Node.Active = seconds > 0;
        timeLab.For(seconds);
    }

    private void buySkill()
    {
        // The row doesn't start a wait itself; that takes new data through initData. The tip
        // appears without waiting for an answer.
        Net.send(new send_buy_battle_skill { battle_id = Common.battleId, id = dataVo.id });
        IncClass.tipTextWin(skillTypeConfigVo.Info, TipKind.News);
    }
}
