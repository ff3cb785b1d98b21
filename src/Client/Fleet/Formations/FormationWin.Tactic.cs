/*
 * Shows the tactic at the chosen place, with buttons to take it off, exchange it or fuse it. A
 * click on a tile sets nowPositionItem, which the other methods here read, and leads to the bag
 * list or to the details. showViewBox always starts from the details and lets showUpgradeTactics
 * open the fusion on top. Load and sendUpgradeTactics only send requests; the new state arrives
 * with the server's answer, which redraws the view. Load needs a chosen place, so a tile must have
 * been clicked or dragged before it is called.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The tactic at one place: taking it off, and fusing it with a second copy.</summary>
public sealed partial class FormationWin
{
    /// <summary>
    /// These must stay constants, because they are built into the attribute arguments below.
    /// </summary>
    private const string Info = "viewBox/gridBox/infoBox", Fusion = "viewBox/gridBox/upgradeBox";

    [Child("viewBox")] private readonly Node viewBox = null!;
    [Child($"{Info}/nameLab")] private readonly Label nameLab = null!;
    [Child($"{Info}/tacticsImg")] private readonly Sprite tacticsImg = null!;
    [Child($"{Info}/lvNumLab")] private readonly Label lvNumLab = null!;
    [Child($"{Info}/attrInfo/attrNameLab")] private readonly Label attrNameLab = null!;
    [Child($"{Info}/attrInfo/attrNumLab")] private readonly Label attrNumLab = null!;
    [Child($"{Info}/unloadBt")] private readonly Button unloadBt = null!;
    [Child($"{Info}/changeBt")] private readonly Button changeBt = null!;
    [Child($"{Info}/changeBt/redPoint")] private readonly Node changePoint = null!;
    [Child($"{Info}/upgradeBt")] private readonly Button upgradeBt = null!;
    [Child($"{Info}/upgradeBt/redPoint")] private readonly Node upgradePoint = null!;
    [Child(Fusion)] private readonly Node upgradeBox = null!;
    /// <summary>
    /// Joined with + because the braces of {1..2} have to reach Child as text; an interpolated
    /// string would take them for an expression.
    /// </summary>
    [Child(Fusion + "/tacticsImg{1..2}")] private readonly Sprite[] fusionImgs = null!;
    [Child(Fusion + "/lvNumLab{1..2}")] private readonly Label[] fusionLvLabs = null!;
    [Child($"{Fusion}/unenoughTips")] private readonly Node unenoughTips = null!;
    [Child($"{Fusion}/attrInfo/attrNameLab")] private readonly Label fusionNameLab = null!;
    [Child($"{Fusion}/attrInfo/attrNumLab1")] private readonly Label attrNumLab1 = null!;
    [Child($"{Fusion}/attrInfo/attrNumLab2")] private readonly Label attrNumLab2 = null!;
    [Child($"{Fusion}/backBt")] private readonly Button backBt = null!;
    [Child($"{Fusion}/upgradeBt")] private readonly Button fuseBt = null!;
    [Child($"{Fusion}/upgradeBt/priceNumLab")] private readonly Price priceNumLab = null!;
    [Child($"{Fusion}/upgradeBt/redPoint")] private readonly Node fusePoint = null!;

    private void BindTactic()
    {
        unloadBt.Click = unloadTactics;
        changeBt.Click = _ => showChangeBox();
        upgradeBt.Click = _ => showUpgradeTactics();
        fuseBt.Click = sendUpgradeTactics;
        // Going back is a plain call of showViewBox, which hides the fusion and sets the upgrade
        // button and its point again.
        backBt.Click = _ => showViewBox(isRefresh: false);
    }

    private void chooseFormationPosition(ItemFormationWinPositionList tile)
    {
        // Stored before either box opens, since both take the place from this field.
        nowPositionItem = tile;
        if (tile.goodsVo is null)
        {
            showChangeBox();
        }
        else
        {
            showViewBox(isRefresh: false);
        }
    }

    /// <param name="isRefresh">After a change the fusion is shown, too: the player can go on fusing.</param>
    private void showViewBox(bool isRefresh)
    {
        // An empty place has no details to show, so the boxes are left as they are.
        if (nowPositionItem is not { goodsVo: { } tactic } tile)
        {
            return;
        }

        viewBox.Active = true;
        // The fusion is hidden first and opened again at the end if wanted. Callers that pass the
        // old state of upgradeBox read it before this line runs.
        upgradeBox.Active = false;
        nameLab.Text = tactic._name;
        tacticsImg.PictureName = tactic._icon;
        lvNumLab.Text = $"Lv.{tactic._lv}";
        attrNameLab.Text = TacticSet.LineOf(tactic).eff_name;
        attrNumLab.Text = TacticSet.LineOf(tactic).eff_str;
        // A tactic at its highest level has no next row. The same flag is tested below, so a
        // fusion that reaches the top level lands on the details and not on another fusion.
        upgradeBt.Disabled = material_config.GetObj(tactic._goodsId).NextLevel is null;
        changePoint.Active = tile.isHaveBetter;
        upgradePoint.Active = tile.isAllowUp;
        if (isRefresh && !upgradeBt.Disabled)
        {
            showUpgradeTactics();
        }
    }

    private void unloadTactics(Node go)
    {
        // Id 0 clears the place. The view closes at once, while the tile keeps its tactic until
        // the answer comes.
        Load(0);
        viewBox.Active = false;
    }

    private void showUpgradeTactics()
    {
        // Both are needed: the tactic that stands here and the level it would become.
        if (nowPositionItem is not { goodsVo: { } tactic } tile || material_config.GetObj(tactic._goodsId).NextLevel is not { } next)
        {
            return;
        }

        // The copy at this place already counts as used, so one free copy is enough here, where
        // CanFuse asks for two. With 2 in the bag and 1 in this formation, 2 - 1 = 1 and the
        // second copy is there; with 1 in the bag it is missing.
        var hasSecond = getFormationItemFreeNum(tactic._goodsId) > 0;
        upgradeBox.Active = true;
        upgradeBox.GetOrAdd<Subject>().Set(tactic._goodsId);
        // The fusion is open now, so the button that leads to it has no more to do; showViewBox
        // sets it afresh.
        upgradeBt.Disabled = true;
        upgradePoint.Active = false;
        priceNumLab.Amount = upNeedGameMoney;
        fusePoint.Active = tile.isAllowUp;
        Array.ForEach(fusionImgs, image => image.PictureName = tactic._icon);
        Array.ForEach(fusionLvLabs, label => label.Text = $"Lv.{tactic._lv}");
        (fusionImgs[1].Node.Alpha, fusionLvLabs[1].Colour) = hasSecond ? (1, ColorType.GreenColor) : (0.5f, ColorType.RedColor);

        // A player who lacks only the fee may press, and is shown the way to money.
        unenoughTips.Active = fuseBt.Disabled = !hasSecond;
        fusionNameLab.Text = TacticSet.LineOf(tactic).eff_name;
        attrNumLab1.Text = TacticSet.LineOf(tactic).eff_str;
        // The bonus of the next level stands beside the present one. LineOf is given goods made
        // for the id of the next row, as the player need not own that level.
        attrNumLab2.Text = TacticSet.LineOf(IncClass.getGoodsVo(GoodsSort.Material, next.Id)).eff_str;
    }

    private void sendUpgradeTactics(Node go)
    {
        const double EffectSeconds = 2;
        // The fee is checked at the press, and without it nothing is sent or played.
        if (nowPositionItem is { goodsVo: { } tactic } tile && IncClass.checkResources(upNeedGameMoney, 0, 0))
        {
            // The request names the formation and the place as well as the tactic, because the
            // same tactic may stand at several places.
            Net.send(new send_fusion_formation
            {
                mat_id = tactic._goodsId, to_num = 1, formation_id = tile._formationId, posi = tile.dataVo.position,
            });
            // From here on the effects run at once and do not wait for the server to confirm the
            // fusion.
            Stage.Input.PauseSeries();
            SoundAction.PlayUISound(SoundName.Fusion);
            IncClass.playEffect(tacticsImg.Node, "ItemRigLvUpEff", EffectSeconds);
        }
    }

    /// <param name="tactic">What is to stand at the chosen place; 0 for nothing.</param>
    private void Load(int tactic) =>
        Net.send(new send_load_formation { id = nowFormationId, posi = nowPositionItem!.dataVo.position, mat_id = tactic });
}
