/*
 * Shows the slots of the chosen ship as rows and, for the row held in nowEquipItem, its level,
 * effects, price and buttons. ShowSlots makes or refreshes the rows, showEquipInfoBox picks the
 * row to open, and showEquipInfo fills the panel with the help of ShowLevelPrice. A click goes
 * through sendUpEquip to the server; the new level comes back by way of refreshRigInfo, while
 * equipLvUp just ends the wait and plays the sound. nowRigItem has to be set before the tab is
 * shown.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The tab of equipment: the ship's slots, and what the next level of the chosen one costs and gives.</summary>
public sealed partial class StrengthenWin
{
    private const string Equip = $"{Work}/equipInfoBox";

    /// <summary>
    /// The index in this array is the sort key of open slots in ShowSlots; a type missing from it
    /// would get -1 and come before the weapon.
    /// </summary>
    private static readonly int[] SlotOrder = [EquipType.Weapon, EquipType.Army, EquipType.Armor, EquipType.Propeller];

    [Child($"{Equip}/equipBox/equipList")] private readonly Grid equipList = null!;
    [Child($"{Equip}/equipBox/skillBox")] private readonly ItemEquipStrengthenList skillBox = null!;
    [Child($"{Equip}/equipBg")] private readonly Sprite equipBg = null!;
    [Child($"{Equip}/equipIcon")] private readonly Sprite equipIcon = null!;
    [Child($"{Equip}/equipName")] private readonly Label equipName = null!;
    [Child($"{Equip}/lvNumLab")] private readonly Label equipLvLab = null!;
    [Child($"{Equip}/equipInfo")] private readonly Label equipInfo = null!;
    [Child($"{Equip}/strengthenLvUpImg")] private readonly ProgressBar strengthenLvUpImg = null!;
    [Child($"{Equip}/equipQualityListBox/equipQualityGridBox/equipQualityList")]
    private readonly Grid<ItemeStrengthenWinEquipQuality> equipQualityList = null!;
    [Child($"{Equip}/strengthenCostBox")] private readonly Node strengthenCostBox = null!;
    [Child($"{Equip}/strengthenCostBox/itemGoods1")] private readonly ItemGoods metalCost = null!;
    [Child($"{Equip}/strengthenCostBox/itemGoods2")] private readonly ItemGoods materialCost = null!;
    [Child($"{Equip}/equipTip")] private readonly Label equipTip = null!;
    [Child($"{Equip}/strengthenBt")] private readonly Button strengthenBt = null!;
    [Child($"{Equip}/quickStrengthenBt")] private readonly Button quickStrengthenBt = null!;
    [Child($"{Equip}/unLockBt")] private readonly Button unLockBt = null!;

    /// <summary>In the order shown, without the skill.</summary>
    private List<ItemEquipStrengthenList> slots = [];
    /// <summary>
    /// Null from ClearEquipment until the next showEquipInfo. It may also be skillBox, which is not
    /// in slots.
    /// </summary>
    private ItemEquipStrengthenList? nowEquipItem;

    /// <summary>Until the answer is there, the window still shows the price of the level that has just been paid.</summary>
    private bool isRaising;

    private bool _isMaterialEnough => nowEquipItem is { } slot && slot._matNowNum >= slot._matNeedNum;

    public void showEquipInfo(ItemEquipStrengthenList slot)
    {
        var isAnother = slot != nowEquipItem;
        if (isAnother)
        {
            nowEquipItem?.choose(false);
            equipQualityList.Reset();
            // A frame on this button was meant for the slot before. It goes at once, because
            // PointAtButton may put a new one there at the end of this call.
            strengthenBt.Node.Find(nameof(ClickFrame))?.DestroyNow();
        }

        nowEquipItem = slot;
        slot.choose(true);
        equipName.Text = slot.goodsVo._name;
        equipInfo.Text = slot.goodsVo._info;
        equipLvLab.Text = $"Lv.{slot._allLv}";
        equipIcon.PictureName = slot._equipPic;
        equipBg.PictureName = slot.goodsVo._goodsBg;
        equipBg.Node.Active = !slot.IsSkill;
        strengthenLvUpImg.Value = slot.Progress;
        // Effects are paired by index and the longer list is cut: three now and two next give at
        // most two lines, fewer if a next value is 0.
        equipQualityList.Fill(slot._nowEffVos.Zip(slot._nextEffVos).Where(pair => pair.Second.eff_num != 0), (line, pair) =>
        {
            line._equipAllLv = slot._allLv;
            line.initData(pair.First, pair.Second, slot._isLock);
        }, pair => pair.First.eff_name);
        ShowLevelPrice(slot);
        // Tied to a change of slot, so that a refresh does not set the frame again. If a rank gave
        // 10 levels, a rank 3 ship would get the frame at level 29 but not at 30.
        if (isAnother && slot.IsSkill && !_isMaterialEnough && slot._allLv < rig_config.DeviceLevelsPerRank * nowRigItem!._rank)
        {
            IncClass.buttonTip(materialCost.Node);
        }

        // Comes after ShowLevelPrice, since it looks for a button that is active.
        PointAtButton();
    }

    private void BindEquipment() => strengthenBt.Click = quickStrengthenBt.Click = unLockBt.Click = sendUpEquip;

    /// <summary>
    /// skillBox belongs to the layout and is merely unchosen. The other rows leave the list and the
    /// node together, or ShowSlots would find rows of the former ship by their position.
    /// </summary>
    private void ClearEquipment()
    {
        skillBox.choose(false);
        nowEquipItem = null;
        slots.Clear();
        equipList.Node.Clear();
    }

    /// <summary>Rows are kept while the ship is the same, so that their bars run and a pointer stays on them.</summary>
    private void ShowSlots(ItemRigStrengthenList rig)
    {
        skillBox.Node.Active = rig._equipList.Exists(equip => equip.skill_id > 0);
        foreach (var (index, equip) in rig._equipList.Index())
        {
            var row = equip.skill_id > 0 ? skillBox : slots.Find(slot => slot._position == equip.position);
            if (row is null)
            {
                slots.Add(row = Stage.Layouts.Create<ItemEquipStrengthenList>(equipList.Node));
                row.Node.Name = $"{nameof(ItemEquipStrengthenList)}{index + 1}";
            }

            row.initData(rig, equip);
        }

        // Open slots come first, as false sorts before true, then locked ones by the rank they
        // need: open armor, open weapon, locked at 4 and locked at 3 become weapon, armor, 3, 4.
        slots = [.. slots.OrderBy(slot => slot._isLock)
            .ThenBy(slot => slot._isLock ? slot._needRigRank : Array.IndexOf(SlotOrder, slot._equipTypeId))];
        // Moving each node to the end in turn leaves the nodes in the order of the list.
        slots.ForEach(slot => slot.Node.MoveLast());
        equipList.Relay();
    }

    private void showEquipInfoBox()
    {
        tabs.Choose(EquipTab);
        ShowSlots(nowRigItem!);
        // A slot that is pointed at wins if it is below its limit; without a pointer the current
        // slot stays while it can be raised, else the first that can be raised is taken. If that
        // finds nothing, the current slot stays, or the first open one is shown.
        var wanted = _tipEquipPosition >= 1 ? slots.Find(slot => !slot._isNowMax && slot._position == _tipEquipPosition)
            : nowEquipItem is { _isAllowStrengthen: true } ? nowEquipItem
            : slots.Find(slot => slot._isAllowStrengthen);
        if ((wanted ?? nowEquipItem ?? slots.Find(slot => !slot._isLock)) is { } chosen)
        {
            showEquipInfo(chosen);
        }

        PointAtSlot();
    }

    /// <summary>The price and its buttons, or why there is no next level.</summary>
    private void ShowLevelPrice(ItemEquipStrengthenList slot)
    {
        // Stock and need are both set to the cost, so this item says nothing of what the player
        // owns; sendUpEquip checks the metal.
        var metal = IncClass.getGoodsVo(GoodsSort.Metal, 0);
        metal._num = metal._needNum = slot._upMetal;
        metalCost.initData(metal);
        metalCost.showTheNum();
        materialCost.Node.Active = slot._matGoodsId > 0 && slot._matNeedNum != 0;
        if (materialCost.Node.Active)
        {
            var material = IncClass.getGoodsVo(GoodsSort.Material, slot._matGoodsId);
            material._needNum = slot._matNeedNum;
            materialCost.initData(material);
        }

        equipTip.Text = WhyNoLevel(slot, nowRigItem!);
        // An empty tip means that the level can be bought. A skill at level 0 gets unLockBt in
        // place of strengthenBt and hides the tip even if there is one.
        var (isForSale, isUnlearnt) = (equipTip.Text.Length == 0, slot.IsSkill && slot._allLv == 0);
        var isBeginner = map_area_config.GetObj(Common.userVo.my_area_id).Area_Sort == AreaSort.NewGuide;
        equipTip.Node.Active = !isForSale && !isUnlearnt;
        strengthenCostBox.Active = isForSale;
        unLockBt.Node.Active = isUnlearnt;
        strengthenBt.Node.Active = isForSale && !isUnlearnt;
        quickStrengthenBt.Node.Active = isForSale && !slot.IsSkill && !isBeginner;
    }

    /// <summary>
    /// The first reason that fits wins, so a locked slot is reported as locked even if it has no
    /// price. The texts count one star less than the rank: a slot that needs rank 4 asks for 3
    /// stars, and so does a rank 3 ship whose slot is at its limit.
    /// </summary>
    private string WhyNoLevel(ItemEquipStrengthenList slot, ItemRigStrengthenList rig) =>
        slot._isLock ? IncClass.Inter(Say.OpensWithStars, slot._needRigRank - 1)
        : (slot._upMetal == 0 && slot._matNeedNum == 0) || (slot._isNowMax && rig.IsTopRank) ? IncClass.Inter(Say.EquipmentAtTop)
        : slot._isNowMax ? IncClass.Inter(Say.NextLevelNeedsStars, rig._rank)
        : !slot.IsSkill && slot._allLv >= maxStrengthenLv ? IncClass.Inter(Say.EquipmentLimitReached)
        : "";

    private void sendUpEquip(Node go)
    {
        // checkResources stands last, so it is not asked while an answer is awaited or nothing is
        // chosen.
        if (isRaising || nowRigItem is not { } rig || nowEquipItem is not { } slot || !IncClass.checkResources(0, slot._upMetal, 0))
        {
            return;
        }

        // Made now: the chosen slot may change while the player is being asked.
        var request = new send_up_user_rig_equip { user_rig_id = rig._id, posi = slot._position, is_auto = go == quickStrengthenBt.Node };
        if (!_isMaterialEnough)
        {
            IncClass.tipTextWin(Say.NotEnoughMaterials);
            IncClass.buttonTip(materialCost.Node);
        }
        else if (request.is_auto)
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskRaiseEquipmentAll), "@Upgrade", _ => Net.send(request),
                PrefsName.IsNoTipAutoStrengthen_ + Common.userId);
        }
        else
        {
            isRaising = true;
            Net.send(request);
        }
    }

    private void equipLvUp(recv_up_user_rig_equip reply)
    {
        // Cleared before the result is looked at; otherwise a refused raise would block the
        // buttons for good.
        isRaising = false;
        if (IncClass.getBackResult(reply.result))
        {
            SoundAction.PlayUISound(SoundName.EquipLvUp);
        }
    }
}
