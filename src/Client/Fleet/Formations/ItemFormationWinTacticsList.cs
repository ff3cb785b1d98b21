using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A tactic in the bag, with a mark for each formation in which it stands.</summary>
public sealed class ItemFormationWinTacticsList : Component
{
    [Child("tacticsImg")] private readonly Sprite tacticsImg = null!;
    [Child("lvNumLab")] private readonly Label lvNumLab = null!;
    [Child("useStateBox/useImg{1..5}")] private readonly Sprite[] useImgs = null!;
    [Child("redPoint")] private readonly Node redPoint = null!;

    public Goods goodsVo { get; private set; } = new();

    /// <summary>A copy is left for the formation that is shown.</summary>
    public bool _isHaveNum { get; private set; }

    public void initData(proto_goods_info entry, List<proto_formation_info> formations)
    {
        goodsVo = IncClass.getGoodsVo(entry);
        tacticsImg.PictureName = goodsVo._icon;
        lvNumLab.Text = $"Lv.{goodsVo._lv}";
        foreach (var (mark, formation) in useImgs.Zip(formations))
        {
            mark.PictureName = FormationWin.CopiesIn(formation, entry.goods_id) > 0 ? "UseImg_1" : "UseImg_0";
        }
    }

    public void setState(bool isHaveNum)
    {
        _isHaveNum = isHaveNum;
        Node.Alpha = isHaveNum ? 1 : 0.5f;
    }

    public void Recommend() => redPoint.Active = true;
}
