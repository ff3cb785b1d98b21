/*
 * Shows a ship either through its captain (showHeroInfo) or by itself (showRigInfo). Both first
 * run Show, which fills the picture, texts and skill buttons and decides between the ship's box
 * and the "no ship" box, and then let ShipStatsBox write the numbers in their own format.
 * PassiveSkillAt and ShowSkill are static and internal, so that other windows can pick and show
 * skills by the same rules.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>One ship in full, whoever owns it. Opened by <see cref="IncClass.showShipInfoWin(proto_rig_info)"/>.</summary>
public sealed class ShipInfoWin : BaseUI
{
    [Child("rigInfoBox/rigBigImg")] private readonly Sprite rigBigImg = null!;
    [Child("rigInfoBox/star")] private readonly Sprite star = null!;
    [Child("rigInfoBox/battlePoint")] private readonly Label battlePoint = null!;
    [Child("rigInfoBox/rigName")] private readonly Label rigName = null!;
    [Child("rigInfoBox/rigTypeNameLab")] private readonly Label rigTypeNameLab = null!;
    [Child("rigInfoBox/rigInfoLab")] private readonly Label rigInfoLab = null!;
    [Child("rigInfoBox/specialSkillList/skill")] private readonly Button skill = null!;
    [Child("rigInfoBox/specialSkillList/specialSkill{1..2}")] private readonly Button[] specialSkills = null!;
    [Child("rigInfoBox")] private readonly Node rigInfoBox = null!;
    [Child("noShipBox")] private readonly Node noShipBox = null!;
    [Child("noShipBox/assignBt")] private readonly Button assignBt = null!;
    [Child("noShipBox/closeBt")] private readonly Button noShipCloseBt = null!;
    [Child("rigInfoBox/closeBt")] private readonly Button closeBt = null!;
    [Child("rigInfoBox/rigInfoCutBox/rigInfoBox")] private readonly ShipStatsBox stats = null!;

    public void showHeroInfo(proto_hero_info captain)
    {
        // A captain without a ship gets an empty record. Its rig_id of 0 makes Show open
        // noShipBox, where assignBt leads to the captain's own window.
        var ship = captain.user_rig_info ?? new();
        Show(ship);
        stats.ShowCommanded(ship);
        assignBt.Click = _ =>
        {
            closeWin();
            IncClass.openHeroWin(captain.user_hero_id);
        };
    }

    public void showRigInfo(proto_rig_info ship)
    {
        Show(ship);
        stats.ShowShip(ship);
    }

    /// <summary>There are two places for passive skills: the first, and the last of all others.</summary>
    internal static proto_baptize_info? PassiveSkillAt(proto_rig_info ship, int place) =>
        place == 0 ? ship.passive_skill_list.FirstOrDefault() : ship.passive_skill_list.Skip(1).LastOrDefault();

    protected override void OnCreate()
    {
        base.OnCreate();
        closeBt.Click = noShipCloseBt.Click = clickCloseWin;
    }

    /// <summary>
    /// Without a skill the button is hidden and keeps its old picture and handler, which is
    /// harmless to the display because the next skill overwrites them all.
    /// </summary>
    internal static void ShowSkill(Button button, proto_baptize_info? line)
    {
        button.Node.Active = line is not null;
        if (line is not null)
        {
            // IncClass.showSpecialSkillWin receives nothing but the clicked node and reads the
            // skill from its ItemData, so the record has to be put there.
            button.Node.GetOrAdd<ItemData>().specialSkillVo = line;
            button.PictureName = $"skill_{line.skill_id}";
            button.Tip = skill_config.GetObj(line.skill_id).Name;
            button.Click = IncClass.showSpecialSkillWin;
        }
    }

    private void Show(proto_rig_info ship)
    {
        // An id of 0 has no goods to look up, so empty goods clear the texts instead.
        var goods = ship.rig_id > 0 ? IncClass.getGoodsVo(GoodsSort.Rig, ship.rig_id) : new();
        rigBigImg.PictureName = goods._bigPic;
        rigName.Text = goods._name;
        rigTypeNameLab.Text = goods._rigTypeName;
        rigInfoLab.Text = goods._info;
        battlePoint.Text = Figures.Whole(ship.power);
        // Exactly one of the two boxes is active, as noShipBox takes the opposite of this value.
        rigInfoBox.Active = ship.rig_id > 0;
        noShipBox.Active = !rigInfoBox.Active;
        IncClass.setStarImg(star, ship.rig_rank);
        // The main weapon's skill comes from the tables by ship class, not from the ship's record.
        // A class without a main weapon, or one whose SkillId is 0, passes null and so hides the
        // button.
        ShowSkill(skill,
            rig_position_config.MainWeaponOf(ship.rig_sort_id) is { SkillId: > 0 } device ? new() { skill_id = device.SkillId } : null);
        // Place 0 is the first passive skill and place 1 the last of the rest. With skills A, B
        // and C the buttons show A and C; with A alone the second button is hidden.
        foreach (var (place, button) in specialSkills.Index())
        {
            ShowSkill(button, PassiveSkillAt(ship, place));
        }
    }
}
