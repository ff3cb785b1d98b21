/*
 * Draws one core into a panel, and colours a row of ship types by whether they can carry it. Show
 * looks up the kind of core in the config table, takes the main attribute from its current level,
 * then matches each attribute label to a slot and a line by position. TextOf writes a line that is
 * open. Nothing is kept between calls, so another core only needs another call.
 */
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A core in full: picture, name, level, its main attribute and the lines that its levels open.</summary>
public sealed class CoreSheet : Component
{
    public const string Shortest = "0.####";

    private static readonly SKColor FittingType = (SKColor)new SKColorF(0.28f, 1, 0.43f);

    [Child("coreShowBox/rankImg")] private readonly Sprite rankImg = null!;
    [Child("coreShowBox/coreImg")] private readonly Sprite coreImg = null!;
    [Child("coreShowBox/nameLab")] private readonly Label nameLab = null!;
    [Child("coreShowBox/lvLab")] private readonly Label lvLab = null!;
    [Child("mainAttrBox/nowAttrLab")] private readonly Label nowAttrLab = null!;
    [Child("mainAttrBox/nowAttrNumLab")] private readonly Label nowAttrNumLab = null!;
    [Child("secondAttrBox/attrLab{1..5}")] private readonly Label[] attrLabs = null!;

    /// <param name="percentForm">How percentages are written.</param>
    public void Show(proto_magic_info core, string percentForm)
    {
        // A core without level data is drawn from an empty record instead of failing on null.
        var (kind, level) = (magic_config.GetObj(core.magic_id), core.now_magic_info ?? new());
        rankImg.PictureName = $"RankImg{core.rank}";
        coreImg.PictureName = kind.Pic;
        nameLab.Text = kind.Name;
        lvLab.Text = $"Lv.{level.lv}";
        var main = IncClass.getCoreAttribInfo(level).FirstOrDefault() ?? new();
        nowAttrLab.Text = main.eff_name;
        nowAttrNumLab.Text = main.eff_str;
        foreach (var (index, label) in attrLabs.Index())
        {
            // Positions count from 1, the index from 0. A slot without a line shows in red the
            // level that opens it, and a position without a slot hides its label.
            var slot = core.magic_baptize_list.Find(slot => slot.posi == index + 1);
            var line = core.baptize_list.Find(line => line.posi == index + 1);
            label.Node.Active = slot is not null;
            label.Text = line is null ? IncClass.Inter(Say.OpensAtLevel, slot?.lv) : TextOf(line, percentForm);
            label.Colour = line is null ? ColorType.RedColor : ColorType.NoColor;
        }
    }

    /// <summary>Lights up the types of ships that can carry a core.</summary>
    /// <param name="types">In the order of their numbers.</param>
    public static void ShowTypes(Label[] types, proto_magic_info core)
    {
        foreach (var (index, label) in types.Index())
        {
            // Type numbers also start at 1, so the first label stands for type 1.
            label.Colour = core.rig_type_id_list.Contains(index + 1) ? FittingType : ColorType.BigWhiteGrayColor;
        }
    }

    private static string TextOf(proto_baptize_info line, string percentForm)
    {
        var skill = skill_config.GetObj(line.skill_id);
        // A percentage is stored as a share, so 0.125 is written as 12.5; percentForm decides how
        // many decimals appear.
        var value = (skill.IsPercent ? line.num * 100 : line.num).ToString(
            skill.IsPercent ? percentForm : Shortest, Figures.Signs);
        // The colour is graded on the stored number against its maximum, not on the scaled one.
        return IncClass.getAttribRankColor(IncClass.stringFormat(skill.Info, value), line.num, line.max_num);
    }
}
