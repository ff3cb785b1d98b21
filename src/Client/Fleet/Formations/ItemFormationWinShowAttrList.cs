/*
 * Shows how many copies of one level are free and sends the order to fuse them. initData keeps the
 * level in dataVo and derives texts, colours and visibility from the free count that the window
 * gives; upgrade, hung on the button in OnCreate, later reads that same dataVo. The row does not
 * count down after an order: new numbers come with the next initData.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>One level of a tactic in the catalogue; two free copies can be fused here.</summary>
public sealed class ItemFormationWinShowAttrList : Component
{
    [Child("tacticsImg")] private readonly Sprite tacticsImg = null!;
    [Child("lvNumLab")] private readonly Label lvNumLab = null!;
    [Child("attrNameLab")] private readonly Label attrNameLab = null!;
    [Child("haveNumLab")] private readonly Label haveNumLab = null!;
    [Child("upgradeNumLab")] private readonly Label upgradeNumLab = null!;
    [Child("upgradeBt")] private readonly Button upgradeBt = null!;
    [Child("upgradeBt/needNumLab")] private readonly Price needNumLab = null!;
    [Child("arrowImg")] private readonly Node arrowImg = null!;
    [Child("arrowImg/arrowImg1")] private readonly Node arrowImg1 = null!;
    [Child("redPoint")] private readonly Node redPoint = null!;

    public material_config dataVo { get; private set; } = null!;

    public void initData(material_config level, FormationWin window)
    {
        dataVo = level;
        var (line, freeNum) = (TacticSet.LineOf(IncClass.getGoodsVo(GoodsSort.Material, level.Id)),
            window.getFormationItemFreeNum(level.Id));
        tacticsImg.PictureName = level.Icon;
        lvNumLab.Text = $"{level.MatName}  Lv.{level.Lv}";
        attrNameLab.Text = $"{line.eff_name}  {line.eff_str}";
        haveNumLab.Text = $"x{Figures.Short(freeNum)}";
        haveNumLab.Colour = freeNum > 0 ? ColorType.GreenColor : ColorType.BigWhiteGrayColor;
        // Two copies go into one fusion and an odd one is left over: 5 free copies give 2.
        upgradeNumLab.Text = IncClass.Inter(Say.FusionsPossible, Figures.Short(freeNum / 2));
        needNumLab.Amount = window.upNeedGameMoney;
        upgradeBt.Disabled = freeNum < 2;
        // Too few copies only disable the button; a level without a NextLevel hides it, together
        // with its count and arrow.
        upgradeBt.Node.Active = upgradeNumLab.Node.Active = arrowImg.Active = level.NextLevel is not null;
        redPoint.Active = arrowImg1.Active = window.CanFuse(level);
    }

    protected override void OnCreate() => upgradeBt.Click = upgrade;

    private void upgrade(Node go)
    {
        // One fusion for each click, however many are possible.
        Net.send(new send_fusion_formation { mat_id = dataVo.Id, to_num = 1 });
        SoundAction.PlayUISound(SoundName.Fusion);
    }
}
