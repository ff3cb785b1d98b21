/*
 * Fills one slot of the upgrade window's row from a proto_build_info and keeps that record with
 * its goods, which SpaceTowerUpgradeWin reads back when the slot is chosen. The highlight is set
 * apart from the data, by choose, so refilling a slot leaves its highlight as it was.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A kind of tower in the row at the foot of the upgrade window.</summary>
public sealed class ItemSpaceTowerUpgradeWinBuildList : Component
{
    [Child("buildImg")] private readonly Sprite buildImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("lvLab")] private readonly Label lvLab = null!;
    [Child("chooseImg")] private readonly Node chooseImg = null!;
    [Child("upgradeTipsImg")] private readonly Node upgradeTipsImg = null!;
    [Child("lockImg")] private readonly Node lockImg = null!;

    public proto_build_info dataVo { get; private set; } = new();

    public Goods equipGoodsVo { get; private set; } = new();

    public void initData(proto_build_info kind)
    {
        var isLocked = TowerKinds.IsLocked(kind);
        dataVo = kind;
        equipGoodsVo = TowerKinds.GoodsOf(kind);
        buildImg.PictureName = equipGoodsVo._bigPic;
        buildImg.Node.Alpha = isLocked ? 0.5f : 1;
        nameLab.Text = equipGoodsVo._name;
        // A locked kind has level 0, so the label is left empty instead of reading "Lv.0".
        lvLab.Text = isLocked ? "" : $"Lv.{kind.lv}";
        upgradeTipsImg.Active = kind.mission_id > 0;
        lockImg.Active = isLocked;
    }

    public void choose(bool isChosen) => chooseImg.Active = isChosen;
}
