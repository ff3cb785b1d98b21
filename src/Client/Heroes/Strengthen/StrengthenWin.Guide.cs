using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// Leads a player who follows a task, or comes from a core, frame by frame: the ship's type, the ship, the tab, the slot, the button,
/// and at last back to the task. A frame only marks: what the player has chosen stays until he chooses something else.
/// </summary>
public sealed partial class StrengthenWin
{
    /// <summary>The list of ships would cut off a frame that stood around a row.</summary>
    private const float RowFrameEdge = 8;

    private int _tipEquipTypeId;
    private int _tipUpRigType;
    private long _tipRigItemId;

    /// <summary>Below 1 for none.</summary>
    private int _tipEquipPosition;

    /// <summary>A slot has the frame, and the button is next.</summary>
    private bool _tipClickStrengthenBt;

    private static bool IsEquipmentTaskOpen =>
        SysWin.Instance?.mainTaskItem?.dataVo is { task_sort_id: TaskSort.RaiseEquipmentOfType, is_finish: false };

    private static IEnumerable<proto_goods_info> BelowCap(ItemRigStrengthenList rig) =>
        rig.OpenEquipment.Where(equip => equip.lv < rig.LevelCap);

    /// <summary>Takes what other windows have left to be pointed at.</summary>
    private void TakePointers()
    {
        if (Common.autoOpenStrengthenRigType > 0)
        {
            PointAtType(Common.autoOpenStrengthenRigType);
            _tipRigItemId = rigItemVos.Find(row => row.dataVo.magic_info?.magic_id == Common.autoOpenCoreId)?._id ?? _tipRigItemId;
            Common.autoOpenStrengthenRigType = 0;
            Common.autoOpenCoreId = 0;
        }

        if (Common.autoOpenEquipTypeId > 0)
        {
            _tipEquipTypeId = Common.autoOpenEquipTypeId;
            Common.autoOpenEquipTypeId = 0;
            autoTipClickTypeBt();
        }
        else
        {
            autoTipClickRigItem();
        }

        if (Common.autoOpenUpRigTypeId > 0)
        {
            _tipUpRigType = Common.autoOpenUpRigTypeId;
            Common.autoOpenUpRigTypeId = 0;
            autoTipClickTypeBt();
        }
    }

    private void ClearPointers()
    {
        _tipEquipTypeId = 0;
        _tipRigItemId = 0;
        _tipEquipPosition = 0;
        _tipClickStrengthenBt = false;
    }

    private void PointAtType(int type)
    {
        if (type != _rigType && rigSortBts.ElementAtOrDefault(type - 1) is { } button)
        {
            IncClass.buttonTip(button.Node);
        }
    }

    private void autoTipClickTypeBt()
    {
        if ((_tipUpRigType > 0 ? NearestToRank() : WithWantedEquipment()) is { } rig)
        {
            _tipRigItemId = rig._id;
            PointAtType(rig._rigTypeId);
            autoTipClickRigItem();
        }
        else if (_tipUpRigType < 1)
        {
            IncClass.tipTextWin(Say.NoSuchEquipment);
        }
    }

    private ItemRigStrengthenList? WithWantedEquipment() =>
        rigItemVos.Find(row => BelowCap(row).Any(IsWanted)) ?? rigItemVos.Find(row => row.OpenEquipment.Any(IsWanted));

    private ItemRigStrengthenList? NearestToRank() => rigItemVos
        .Where(row => row._rigTypeId == _tipUpRigType && row._rank < Common.autoOpenUpRigRank)
        .OrderByDescending(row => row._isAllowUp).ThenByDescending(row => row._rank)
        .ThenByDescending(row => row._isAllowUp ? 0 : row.dataVo.equip_sum_lv)
        .FirstOrDefault();

    private bool IsWanted(proto_goods_info equip) => equip.equip_type_id == _tipEquipTypeId;

    /// <summary>A ship of another type waits until its type is shown.</summary>
    private void autoTipClickRigItem()
    {
        if (rigItemVos.Find(row => row._id == _tipRigItemId) is not { Node.Active: true } rig)
        {
            return;
        }

        rigGridBox.Show(rig.Node);
        IncClass.buttonTip(rig.Node);
        rig.Node.Find<ClickFrame>(nameof(ClickFrame))!.Edge = RowFrameEdge;
        _tipRigItemId = 0;

        // A player who comes from a core has no slot to raise, and must not be sent back to a task from there.
        if (_tipEquipTypeId > 0 || _tipUpRigType > 0)
        {
            _tipEquipPosition = (BelowCap(rig).FirstOrDefault(IsWanted) ?? BelowCap(rig).FirstOrDefault())?.position ?? _tipEquipPosition;
        }
    }

    private void PointAtTab(ItemRigStrengthenList rig)
    {
        if (_tipUpRigType == rig._rigTypeId && rig._rank >= Common.autoOpenUpRigRank)
        {
            // The star is there.
            _tipUpRigType = 0;
            ClearPointers();
        }
        else if (_tipEquipPosition > 0 && !IsOn(EquipTab))
        {
            IncClass.buttonTip(openStrengthenBt.Node);
        }
        else if (_tipUpRigType > 0 && BelowCap(rig).FirstOrDefault() is { } next)
        {
            _tipEquipPosition = next.position;
            if (IsOn(InfoTab))
            {
                showEquipInfoBox();
            }
            else if (IsOn(EquipTab))
            {
                PointAtSlot();
            }
        }
        else if (_tipUpRigType > 0 && !IsOn(RankTab))
        {
            IncClass.buttonTip(openLvUpBt.Node);
        }
    }

    private void PointAtSlot()
    {
        if (_tipEquipPosition < 1 || slots.Find(slot => slot._position == _tipEquipPosition) is not { } wanted)
        {
            return;
        }

        if (SysWin.Instance?.mainTaskItem is { } task && !IsEquipmentTaskOpen && _tipUpRigType < 1)
        {
            _tipEquipPosition = 0;
            closeWin();
            IncClass.buttonTip(task.pickBt.Node);
        }
        else if (wanted == nowEquipItem && !wanted._isNowMax)
        {
            IncClass.buttonTip(strengthenBt.Node);
        }
        else
        {
            IncClass.buttonTip(wanted.Node);
            _tipClickStrengthenBt = true;
        }
    }

    private void PointAtButton()
    {
        if (!_tipClickStrengthenBt || nowEquipItem!._position != _tipEquipPosition)
        {
            return;
        }

        _tipClickStrengthenBt = IsEquipmentTaskOpen;
        if (Array.Find([strengthenBt.Node, unLockBt.Node], button => button.Active) is { } shown)
        {
            IncClass.buttonTip(shown);
        }
    }
}
