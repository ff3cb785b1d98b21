/*
 * Fills one row of SpaceTowerChooseWin from the record of a kind and the goods of its weapon. The
 * row sends nothing itself: one button hands the kind to the callback that the window passed in,
 * the other opens SpaceTowerUpgradeWin on the same kind. A locked kind shows its condition in
 * place of both buttons, and prices of 0.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A kind of tower, with the price of one more.</summary>
public sealed class ItemSpaceTowerWinChooseList : Component
{
    [Child("buildImg")] private readonly Sprite buildImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("lvLab")] private readonly Label lvLab = null!;
    [Child("infoLab")] private readonly Label infoLab = null!;
    [Child("metalNumLab")] private readonly Price metalNumLab = null!;
    [Child("gameMoneyNumLab")] private readonly Price gameMoneyNumLab = null!;
    [Child("chooseBt")] private readonly Button chooseBt = null!;
    [Child("upgradeBt")] private readonly Button upgradeBt = null!;
    [Child("lockBox")] private readonly Node lockBox = null!;
    [Child("lockBox/lockLab")] private readonly Label lockLab = null!;

    public void initData(proto_build_info dataVo, Action<proto_build_info> place)
    {
        var (goodsVo, isLocked) = (TowerKinds.GoodsOf(dataVo), TowerKinds.IsLocked(dataVo));
        buildImg.PictureName = goodsVo._bigPic;
        buildImg.Node.Alpha = isLocked ? 0.5f : 1;
        nameLab.Text = goodsVo._name;
        lvLab.Text = $"Lv.{goodsVo._lv}";
        infoLab.Text = goodsVo._info;
        (metalNumLab.Amount, gameMoneyNumLab.Amount) = isLocked ? (0, 0) : (dataVo.make_met, dataVo.make_game_money);
        chooseBt.Node.Active = upgradeBt.Node.Active = !isLocked;
        lockBox.Active = isLocked;
        lockLab.Text = DefenceLevels.ConditionOf(build_config.GetObj(dataVo.build_id));
        // Marks the limit, as with 4 placed of 4. The click is bound all the same, and the
        // window's Place tests the limit again.
        chooseBt.Grey = TowerKinds.Placed >= Common.maxTowerNum;
        chooseBt.Click = _ => place(dataVo);
        upgradeBt.Click = _ => SpaceTowerUpgradeWin.Show(dataVo.build_id);
    }
}
