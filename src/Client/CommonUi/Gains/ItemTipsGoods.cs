/*
 * Defines two flying tips, one for gains and one for helpers. FlyingTip places them, times them
 * and calls Leave; these classes supply the content through initData and override the limits, lane
 * and timing.
 */
using System.Numerics;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>What the player has got, and how many.</summary>
public sealed class ItemTipsGoods : FlyingTip
{
    [Child("goodsImg")] private readonly Sprite goodsImg = null!;
    [Child("goodsNum")] private readonly Label goodsNum = null!;
    [Child("lab_")] private readonly Label nameLab = null!;

    /// <summary>
    /// Three when stacked at the side, five along the lower edge.
    /// </summary>
    protected override int Places => IsAside ? 3 : 5;

    protected override bool IsAside => TipLanes.IsViewOpen;

    public void initData(Goods goodsVo)
    {
        goodsImg.PictureName = goodsVo._icon;
        nameLab.Text = goodsVo._name;
        // A count of 0 still reads as +1.
        goodsNum.Text = $"+{Figures.Short(Math.Max(1, goodsVo._num))}";
    }
}

/// <summary>Who has helped. It rises as it fades.</summary>
public sealed class ItemTipsHelp : FlyingTip
{
    private const double RiseSeconds = 1.2;
    private const float Rise = 100;

    [Child("infoLab")] private readonly Label infoLab = null!;

    protected override int Places => 1;

    /// <summary>
    /// Fixed, so tips that wait do not shorten it as they do in the base class.
    /// </summary>
    protected override double StillSeconds => 1.2;

    /// <summary>The lane above that of the gains, which windows cover.</summary>
    protected override float Lane => base.Lane + (2 * (TipLanes.Height + TipLanes.Gap));

    public void initData(string info) => infoLab.Text = info;

    /// <summary>
    /// Does not call the base, so it must destroy the node itself. The base stops positioning the
    /// tip before this runs, or each frame would undo the rise.
    /// </summary>
    protected override void Leave()
    {
        Node.MoveTo(Node.Position + new Vector2(0, Rise), RiseSeconds);
        Node.FadeTo(0.4f, RiseSeconds);
        Node.Destroy(RiseSeconds);
    }
}
