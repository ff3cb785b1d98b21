using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A ship of a fleet that is out, and what is left of its hull.</summary>
public sealed class ItemBattleListWinShipInfoList : Component
{
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("starImg")] private readonly Sprite starImg = null!;
    [Child("hpBarBg")] private readonly ProgressBar hpBarBg = null!;

    public void initData(proto_rig_info ship)
    {
        var design = IncClass.getGoodsVo(GoodsSort.Rig, ship.rig_id);
        nameLab.Text = design._name;
        hpBarBg.Value = Ratio.Of(ship.now_hp, ship.base_info?.max_hp ?? 0);
        IncClass.setStarImg(starImg, design._rank);
    }
}
