/*
 * Shows one league buff as an icon with a countdown, and opens a tip about it on a click. Filling
 * it sets the countdown's callbacks before starting it; the tip later reads the time left from
 * that same countdown.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The icon of a temporary buff of the whole league.</summary>
public sealed class ItemLeagueBuff : Component
{
    private static readonly Vector2 ToTip = new(0, 100);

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
        // The buff brings a duration, the countdown wants an end: 60 left at system time 1000
        // gives 1060.
        timeLab.Until(Common.userVo.system_time + goodsVo.last_time);
        // From Endless upwards the countdown is hidden, though it was started.
        timeLab.Node.Active = goodsVo.last_time < BuffTipWin.Endless;
        Node.GetOrAdd<TouchArea>().Click = _ => showBuffTip(IncClass.getGoodsVo(goodsVo));
    }

    private void showBuffTip(Goods buff)
    {
        var tip = Main.Open<BuffTipWin>();
        tip.initData(buff._name, buff._info, timeLab.Left);
        tip.MoveTo(Node.WorldPosition + ToTip);
    }
}
