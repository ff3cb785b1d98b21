using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A slot of a core: its attribute, and beside it the best it could be, or what a tuning has made of it.</summary>
public sealed class ItemCoreDeviceWinAttrList : Component
{
    [Child("chooseBt")] public readonly Button chooseBt = null!;
    [Child("lockImg")] public readonly Node lockImg = null!;
    [Child("nowAttrLab")] private readonly Label nowAttrLab = null!;
    [Child("nextAttrLab")] private readonly Label nextAttrLab = null!;
    [Child("maxAttrLab")] private readonly Label maxAttrLab = null!;

    /// <param name="nowDataVo">None while the slot is closed.</param>
    /// <param name="nextDataVo">What waits to be kept or dropped.</param>
    public void initData(proto_baptize_info? nowDataVo, proto_baptize_info? nextDataVo, int needLv)
    {
        nextAttrLab.Node.Active = nextDataVo is not null;
        maxAttrLab.Node.Active = nextDataVo is null;
        nextAttrLab.Text = nextDataVo is null ? "" : TextOf(nextDataVo);
        if (nowDataVo is null)
        {
            nowAttrLab.Text = $"[999999]{IncClass.Inter(Say.EmptyCoreSlot)}[-]";
            maxAttrLab.Text = IncClass.Inter(Say.OpensAtLevel, needLv);
            return;
        }

        var skill = skill_config.GetObj(nowDataVo.skill_id);
        nowAttrLab.Text = TextOf(nowDataVo);
        maxAttrLab.Text = IncClass.Inter(Say.MaxLevel, ValueOf(skill, nowDataVo.max_num) + (skill.IsPercent ? "%" : ""));
    }

    private static string TextOf(proto_baptize_info line)
    {
        var skill = skill_config.GetObj(line.skill_id);
        return IncClass.getAttribRankColor(IncClass.stringFormat(skill.Info, ValueOf(skill, line.num)), line.num, line.max_num);
    }

    private static string ValueOf(skill_config skill, float value) =>
        skill.IsPercent ? (value * 100).ToString("F2", Figures.Signs) : value.ToString(Figures.Signs);
}
