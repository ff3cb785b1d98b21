/*
 * Draws the offer for one resource and sends the order to buy it. The button is a gate: OnCreate
 * and Buy close it, and initData with fresh figures or Allow after a refusal opens it again,
 * unless the offer is sold out. This keeps a second order from going out at a price that is no
 * longer current.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>One resource that crystals buy. Every few purchases one has a bonus multiplier.</summary>
public sealed class BuyResOffer : Component
{
    private const float ShakeAngle = 5;
    private const double ShakeSeconds = 0.2;

    [Child("resBg")] private readonly Node resBg = null!;
    [Child("getNumLab")] private readonly Label getNumLab = null!;
    [Child("barImg")] private readonly ProgressBar barImg = null!;
    [Child("rewardTimesLab")] private readonly Label rewardTimesLab = null!;
    [Child("maxTipsImg")] private readonly Node maxTipsImg = null!;
    [Child("buyBt")] private readonly Button buyBt = null!;
    [Child("buyBt/priceImg")] private readonly Node priceImg = null!;
    [Child("buyBt/needNumLab")] private readonly Price needNumLab = null!;
    [Child("buyBt/noTips")] private readonly Node noTips = null!;

    private sbyte goodsSortId;

    /// <summary>Without a price there is nothing left to buy.</summary>
    public bool IsSoldOut { get; private set; }

    public Node Button => buyBt.Node;

    public void initData(proto_res_info info)
    {
        goodsSortId = info.goods_sort_id;
        IsSoldOut = info.price <= 0;
        getNumLab.Text = info.add_res_num == 0
            ? Figures.Whole(info.base_res_num)
            : $"{Figures.Whole(info.base_res_num)} {ColorType.Green}{Figures.Signed(info.add_res_num)}[-]";
        needNumLab.Amount = info.price;
        priceImg.Active = needNumLab.Node.Active = rewardTimesLab.Node.Active = !IsSoldOut;
        noTips.Active = buyBt.Disabled = IsSoldOut;

        // The bonus falls on purchase need_crit_num, so one fewer has to come before it. With 5,
        // last is 4: after 2 purchases the bar stands at 0.5, and after 4 the next one has the
        // bonus.
        var last = info.need_crit_num - 1;
        var isNext = info.now_crit_num >= last;
        rewardTimesLab.Text = $"{info.now_crit_num}/{last}";
        // With need_crit_num at 1, last is 0; the bar is then full and the division by zero is
        // avoided.
        barImg.Value = last > 0 ? (float)info.now_crit_num / last : 1;
        maxTipsImg.Active = isNext && !IsSoldOut;
        Shake(maxTipsImg.Active);
    }

    /// <summary>A purchase was refused: it can be tried again.</summary>
    public void Allow() => buyBt.Disabled = IsSoldOut;

    protected override void OnCreate()
    {
        buyBt.Click = _ => Buy();

        // Buying is disabled until the new price has arrived.
        buyBt.Disabled = true;
        priceImg.Active = needNumLab.Node.Active = noTips.Active = maxTipsImg.Active = false;
    }

    private void Buy()
    {
        // If the check fails nothing is sent, and the button stays enabled.
        if (IncClass.checkMoney(needNumLab.Amount))
        {
            buyBt.Disabled = true;
            Net.send(new send_buy_res { goods_sort_id = goodsSortId });

            // The next purchase has another price.
            Stage.Input.PauseSeries();
        }
    }

    private void Shake(bool isOn)
    {
        // initData runs after each purchase, so a running swing is stopped before the angle is
        // set; otherwise it would go on turning the node.
        resBg.StopTweens();
        resBg.Turn = isOn ? -ShakeAngle : 0;
        if (isOn)
        {
            // Swings from -5 to 5 degrees in 0.2 seconds and back, until the next call stops it.
            resBg.TurnTo(ShakeAngle, ShakeSeconds, Ease.SineInOut).PingPong();
        }
    }
}
