using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The icon of a temporary buff of the whole league.</summary>
public sealed class ItemLeagueBuff : Component
{
    [Child("buffImg")] private readonly Sprite buffImg = null!;
    [Child("timeLab")] private readonly Countdown timeLab = null!;

    public short goodsId { get; private set; }

    public void initData(proto_goods_info goodsVo)
    {
        goodsId = goodsVo.goods_id;
        buffImg.PictureName = IncClass.getGoodsVo(GoodsSort.Eff, goodsVo.goods_id)._icon;
        timeLab.Write = IncClass.secondToOneTime;
        timeLab.Ended = () =>
        {
            Node.Destroy();
            Node.Parent!.Get<Grid>()!.RelayLater();
        };
        timeLab.Until(Common.userVo.system_time + goodsVo.last_time);
    }
}
