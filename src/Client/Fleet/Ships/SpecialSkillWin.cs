/*
 * Shows the name, description and, where there is one, the picture of a skill. Callers use
 * initData with a skill's record, or with ready texts for something that has no picture; the first
 * builds on the second.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What one skill does. A click beside it puts it away.</summary>
public sealed class SpecialSkillWin : BaseUI
{
    [Child("skillNameLab")] private readonly Label skillNameLab = null!;
    [Child("skillImg")] private readonly Sprite skillImg = null!;
    [Child("infoListBox/infoListGridBox/skillInfoLab")] private readonly Label skillInfoLab = null!;
    [Child("clickBox")] private readonly TouchArea clickBox = null!;

    /// <summary>The description of a skill with its strength filled in.</summary>
    public static string Describe(proto_baptize_info skill)
    {
        var row = skill_config.GetObj(skill.skill_id);
        // A share is written as a percentage with one decimal, 0.125 as "12.5"; any other strength
        // loses its fraction, so 3.9 gives "3".
        return IncClass.stringFormat(
            row.Info, row.IsPercent ? (skill.num * 100).ToString("F1", Figures.Signs) : $"{(int)skill.num}");
    }

    public void initData(proto_baptize_info skill)
    {
        // The overload hides the picture, so it has to run before the lines that show it again.
        initData(skill_config.GetObj(skill.skill_id).Name, Describe(skill));
        skillImg.Node.Active = true;
        skillImg.PictureName = $"skill_{skill.skill_id}";
    }

    public void initData(string name, string info)
    {
        skillNameLab.Text = name;
        skillInfoLab.Text = info;
        skillImg.Node.Active = false;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        clickBox.Click = clickCloseWin;
    }
}
