/*
 * Fills one place from the server's record and works out whether it gets a red point. initData
 * does this in one pass: TacticSet.TacticAt turns the record into a tactic or null, the bag's
 * entries are looked up in material_config, and the window is asked how many copies are free.
 * Nothing updates itself afterwards, so a change of bag, fee or formation shows only after another
 * initData.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>One of the five places of a formation, with its tactic.</summary>
public sealed class ItemFormationWinPositionList : Component
{
    [Child("formationImg")] private readonly Sprite formationImg = null!;
    [Child("formationImg/lvNumLab")] private readonly Label lvNumLab = null!;
    [Child("addBt")] private readonly Node addBt = null!;
    [Child("redPoint")] private readonly Node redPoint = null!;

    public int _formationId { get; set; }

    public proto_formation_posi_info dataVo { get; private set; } = new();

    public Goods? goodsVo { get; private set; }

    /// <summary>The bag holds a higher tactic of the same kind, or for an empty place any.</summary>
    public bool isHaveBetter { get; private set; }

    /// <summary>Its tactic can be fused.</summary>
    public bool isAllowUp { get; private set; }

    public void initData(proto_formation_posi_info place, FormationWin window)
    {
        dataVo = place;
        goodsVo = TacticSet.TacticAt(place);
        addBt.Active = goodsVo is null;
        formationImg.Node.Active = goodsVo is not null;
        var owned = FormationWin.TacticsInBag.Select(entry => material_config.GetObj(entry.goods_id));
        if (goodsVo is { } tactic)
        {
            formationImg.PictureName = tactic._icon;
            lvNumLab.Text = $"Lv.{tactic._lv}";
            // With Lv.3 in place, a free Lv.4 of the same _miniSortId counts, while another Lv.3
            // does not.
            isHaveBetter = owned.Any(row => row.MiniSortId == tactic._miniSortId && row.Lv > tactic._lv
                && window.getFormationItemFreeNum(row.Id) > 0);
            // One free copy is enough here, while the catalogue's button wants two.
            isAllowUp = window.HasFee && window.getFormationItemFreeNum(tactic._goodsId) > 0
                && material_config.GetObj(tactic._goodsId).NextLevel is not null;
        }
        else
        {
            isHaveBetter = owned.Any(row => window.getFormationItemAllowUseNum(row.Id) > 0);
            isAllowUp = false;
        }

        redPoint.Active = isHaveBetter || isAllowUp;
    }
}
