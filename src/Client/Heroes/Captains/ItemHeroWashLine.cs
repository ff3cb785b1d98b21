/*
 * Sets the present value of a line beside the rolled one, either of which may be null. initData
 * decides which labels, lock and arrow are visible, and Show writes a value with its colour, its
 * maximum and a tip on pressing. Write gives numbers the same form everywhere, in AsFact too.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>One line of a captain in the retraining box: its lock, what it is, and what it would become.</summary>
public sealed class ItemHeroWashLine : Component
{
    [Child("lockBt")] public readonly Button lockBt = null!;
    [Child("oldNumLab")] private readonly Label oldNumLab = null!;
    [Child("newNumLab")] private readonly Label newNumLab = null!;
    [Child("emptyLab")] private readonly Label emptyLab = null!;
    [Child("arrowImg")] private readonly Node arrowImg = null!;

    /// <summary>"Attack: +4.5%", coloured by how good the roll is.</summary>
    public static string AsFact(proto_baptize_info line) =>
        $"{skill_config.GetObj(line.skill_id).Name}: {IncClass.getAttribRankColor($"+{Write(line, line.num)}", line.num, line.max_num)}";

    /// <param name="isOpen">The captain's rank has this line.</param>
    public void initData(proto_baptize_info? now, proto_baptize_info? rolled, bool isOpen)
    {
        // Either side may be missing on its own: without a present line there is no lock and the
        // empty text appears, without a roll there is no arrow. The lock's picture follows the
        // record, so it changes only when initData is called again.
        Show(oldNumLab, now);
        Show(newNumLab, rolled);
        lockBt.Node.Active = now is not null;
        lockBt.PictureName = now is { islock: true } ? "Lock1" : "Lock0";
        emptyLab.Node.Active = now is null;
        emptyLab.Text = IncClass.Inter(isOpen ? Say.EmptyRetrainingLine : Say.ForRarerCaptains);
        arrowImg.Active = rolled is not null;
    }

    /// <summary>
    /// Percentages are kept as fractions: 0.045 becomes "4.5%", always with one decimal. Other
    /// values drop a needless one: 12 stays "12" and 12.5 "12.5".
    /// </summary>
    private static string Write(proto_baptize_info line, float value) => skill_config.GetObj(line.skill_id).IsPercent
        ? string.Create(Figures.Signs, $"{value * 100:0.0}%")
        : value.ToString("0.#", Figures.Signs);

    private static void Show(Label label, proto_baptize_info? line)
    {
        label.Node.Active = line is not null;
        if (line is not null)
        {
            var text = IncClass.getAttribRankColor(
                $"{skill_config.GetObj(line.skill_id).Name}  {Write(line, line.num)}", line.num, line.max_num);
            // A max_num of 0 means that no maximum is written.
            label.Text = line.max_num > 0 ? $"{text}  {ColorType.Muted}{IncClass.Inter(Say.MaxValue, Write(line, line.max_num))}[-]" : text;
            // Replaced at each filling, so the tip tells of the record now shown.
            label.Node.Get<TouchArea>()!.Press = (_, isPressed) => desTipWin(line, isPressed);
        }
    }

    /// <summary>
    /// The tip's text is given the bare number, "4.5" for "4.5%".
    /// </summary>
    private static void desTipWin(proto_baptize_info line, bool isPressed) =>
        IncClass.desTipWin(CaptainTalent.SkillTips + line.skill_id, isPressed, Write(line, line.num).TrimEnd('%'));
}
