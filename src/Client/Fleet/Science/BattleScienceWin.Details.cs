/*
 * Fills and drives the detail box of the science tree. Choose is the one place that changes the
 * chosen node and opens or closes the box; showScienceUpBox calls it and then writes the texts.
 * ShowTree calls showScienceUpBox again after each update from the server, so the box follows the
 * new levels and points. An upgrade is just requested here.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The chosen science: what it does now and at the next level, and what stands in the way.</summary>
public sealed partial class BattleScienceWin
{
    private const string Box = "Center/scienceUpBox";

    [Child(Box)] private readonly Node scienceUpBox = null!;
    [Child($"{Box}/closeBt")] private readonly Button closeUpBt = null!;
    [Child($"{Box}/clickBox")] private readonly TouchArea upClickBox = null!;
    [Child($"{Box}/scienceImg")] private readonly Sprite scienceImg = null!;
    [Child($"{Box}/scienceNameLab")] private readonly Label scienceNameLab = null!;
    [Child($"{Box}/scienceLvLab")] private readonly Label scienceLvLab = null!;
    [Child($"{Box}/qualityNowLab")] private readonly Label qualityNowLab = null!;
    [Child($"{Box}/qualityNextLab")] private readonly Label qualityNextLab = null!;
    [Child($"{Box}/scienceLvUpBt")] private readonly Button scienceLvUpBt = null!;
    [Child($"{Box}/scienceLvUpBt/costBattleSciencePoint")] private readonly Label costBattleSciencePoint = null!;
    [Child($"{Box}/noScienceTips")] private readonly Node noScienceTips = null!;
    [Child($"{Box}/unlockTips")] private readonly Condition unlockTips = null!;
    [Child($"{Box}/fullLevel")] private readonly Node fullLevel = null!;
    [Child("Center/chooseTips")] private readonly Node chooseTips = null!;

    /// <summary>
    /// Null while the box is closed; ShowTree uses it to decide whether the box needs a redraw.
    /// </summary>
    private ItemBattleScienceList? nowScienceItem;

    /// <summary>
    /// At least one point must be left: 9 of 10 spent is enough, 10 of 10 is not.
    /// </summary>
    private bool HasPoints => nowUseSp < allSp;

    public void showScienceUpBox(ItemBattleScienceList node)
    {
        Choose(node);
        var science = node.dataVo;
        // Just the first effect of each level is shown. An empty eff_list_next gives null, which
        // is read below as the full level.
        var (now, next) = (science.eff_list.FirstOrDefault(), science.eff_list_next.FirstOrDefault());
        scienceImg.PictureName = node._pic;
        scienceNameLab.Text = node.scienceConfigVo.Name;
        scienceLvLab.Text = $"Lv.{science.lv}";
        scienceLvLab.Node.Active = next is not null;
        qualityNowLab.Text = science.lv == 0 ? IncClass.Inter(Say.None) : TextOf(now);
        qualityNextLab.Text = TextOf(next);

        // A science of one level may have no number to show.
        qualityNowLab.Node.Active = science.maxlv != 1 || now?.eff_num > 0 || next?.eff_num > 0;
        qualityNextLab.Node.Active = next is not null && (science.maxlv != 1 || next.eff_num > 0);

        // One of four things shows: a locked science its conditions, an open one without a next
        // level the full mark, and an open one with a next level either the button or the tip that
        // points are lacking.
        var mayGrow = !node._isLock && next is not null;
        scienceLvUpBt.Node.Active = mayGrow && HasPoints;
        noScienceTips.Active = mayGrow && !HasPoints;
        fullLevel.Active = !node._isLock && next is null;
        unlockTips.Node.Active = node._isLock;
        if (node._isLock)
        {
            var ways = science.front_list.Select(front => $"{science_config.GetObj(front.science_id).Name} Lv.{front.lv}");
            // Aggregate without a start value throws on an empty list. It relies on ShowTree
            // locking a science just when front_list has entries. Conditions A, B and C are joined
            // in pairs: first A or B, then that or C.
            unlockTips.Show(
                IncClass.Inter(Say.Needs, ways.Aggregate((one, other) => IncClass.Inter(Say.EitherOf, one, other))), isMet: false);
        }
    }

    private static string TextOf(proto_eff_info? effect)
    {
        if (effect is null)
        {
            return "";
        }

        var row = eff_config.GetObj(effect.eff_id);
        // Effects marked IsPro are shares and are shown times 100: 0.15 becomes "15", while a
        // plain 20 stays "20". F0 leaves no decimals.
        return IncClass.stringFormat(row.Info, (effect.eff_num * (row.IsPro ? 100 : 1)).ToString("F0", Figures.Signs));
    }

    private void BindDetails()
    {
        closeUpBt.Click = upClickBox.Click = _ => Choose(null);
        scienceLvUpBt.Click = sendScienceUp;
        costBattleSciencePoint.Text = "1";
    }

    private void Choose(ItemBattleScienceList? node)
    {
        // Unmark the old node before marking the new one. On a redraw both are the same node, and
        // the reverse order would leave it unmarked.
        nowScienceItem?.choose(false);
        node?.choose(true);
        nowScienceItem = node;
        scienceUpBox.Active = node is not null;
        chooseTips.Active = node is null;
    }

    private void sendScienceUp(Node go)
    {
        if (HasPoints)
        {
            // The button lies in the box, which is open just while a node is chosen, so
            // nowScienceItem is set here.
            Net.send(new send_science_up_science { science_id = nowScienceItem!.dataVo.science_id });
        }
        else
        {
            IncClass.tipTextWin(Say.AllSciencePointsSpent);
        }
    }
}
