/*
 * Shows a ship's main weapon skill and two passive skills as buttons, for FirstPayWin and the ship
 * pack card. initData looks the weapon up by the ship's sort and hides its button if there is
 * none.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The skill of an offered ship's main weapon, and its passive skills. A click on one explains it.</summary>
public sealed class OfferedShipSkills : Component
{
    [Child("equipImg")] private readonly Button equipImg = null!;
    [Child("skillImg{1..2}")] private readonly Button[] skillImgs = null!;

    public void initData(Goods ship)
    {
        var weapon = rig_position_config.MainWeaponOf(ship._rigSortId);
        equipImg.Node.Active = weapon is not null;
        if (weapon is not null)
        {
            var skill = skill_config.GetObj(weapon.SkillId);
            equipImg.PictureName = weapon.SkillPic;
            equipImg.Tip = skill.Name;
            equipImg.Click = _ => IncClass.showSpecialSkillWin(skill.Name, skill.Info);
        }

        foreach (var (place, button) in skillImgs.Index())
        {
            // A ship without _rigInfoVo is treated as an empty record. Places count from 0, so
            // skillImg1 shows the passive skill at 0 and skillImg2 the one at 1.
            ShipInfoWin.ShowSkill(button, ShipInfoWin.PassiveSkillAt(ship._rigInfoVo ?? new proto_rig_info(), place));
        }
    }
}
