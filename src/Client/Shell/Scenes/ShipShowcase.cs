using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A ship that can be built, with its weapon and its special skills, chosen by chance.</summary>
public sealed class ShipShowcase : Component
{
    [Child("rigNameLab")] private readonly Label rigNameLab = null!;
    [Child("rigTypeNameLab")] private readonly Label rigTypeNameLab = null!;
    [Child("rigTypeNameLab/rigTypeIcon")] private readonly Sprite rigTypeIcon = null!;
    [Child("rigBigImg")] private readonly Sprite rigBigImg = null!;
    [Child("skillBox")] private readonly Node skillBox = null!;
    [Child("specialSkillBox/specialSkill{1..2}")] private readonly Node[] specialSkills = null!;

    public void Show()
    {
        var sorts = rig_sort_config.GetList().Where(sort => sort.IsAllowMake).ToArray();
        Node.Active = sorts.Length > 0;
        if (sorts.Length == 0)
        {
            return;
        }

        var sort = sorts[Common.random.Next(sorts.Length)];
        var type = rig_type_config.GetObj(sort.RigTypeId);
        var ship = rig_config.GetList().FirstOrDefault(row => row.RigSortId == sort.Id && row.Rank == 1);
        (rigNameLab.Text, rigTypeNameLab.Text, rigTypeIcon.PictureName) = (sort.StrName, type.Name, type.RigTypeIcon);
        rigBigImg.PictureName = ship?.BigPic ?? "";
        ShowWeapon(sort.Id);
        ShowSkills(ship?.SkillInfo ?? "");
    }

    private static void Fill(Node slot, skill_config skill, string picturePath, string info)
    {
        slot.Find<Sprite>(picturePath)!.PictureName = $"skill_{skill.Id}";
        slot.Find<Label>("nameLab")!.Text = skill.Name;
        slot.Find<Label>("infoLab")!.Text = info;
    }

    private void ShowWeapon(int sortId)
    {
        var weapon = rig_position_config.GetList().FirstOrDefault(row => row.Rig_Sort_Id == sortId && row.Position == 0);
        skillBox.Active = weapon is not null;
        if (weapon is not null)
        {
            var skill = skill_config.GetObj(equip_config.GetObj(weapon.EquipId).SkillId);
            Fill(skillBox, skill, "skillImg", skill.Info);
        }
    }

    /// <param name="list">"id,…|id,…"</param>
    private void ShowSkills(string list)
    {
        var skills = list.Split('|', StringSplitOptions.RemoveEmptyEntries);
        for (var i = 0; i < specialSkills.Length; i++)
        {
            specialSkills[i].Active = i < skills.Length;
            if (i < skills.Length && short.TryParse(skills[i].Split(',')[0], out var id))
            {
                var skill = skill_config.GetObj(id);
                Fill(specialSkills[i], skill, "skillImg", IncClass.stringFormat(skill.Info, "x"));
            }
        }
    }
}
