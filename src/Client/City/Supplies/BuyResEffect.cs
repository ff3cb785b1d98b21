/*
 * Shows the multiplier and the amount of a purchase, then removes itself. initData fills in the
 * pictures and the number, while OnStart runs the animation on its own timing.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The effect for a purchase with a bonus multiplier.</summary>
public sealed class BuyResEffect : Component
{
    private const double ShownSeconds = 5.5;

    [Child("multipleImg")] private readonly Sprite multipleImg = null!;
    [Child("getNumLab")] private readonly Label getNumLab = null!;
    [Child("getNumLab/icon")] private readonly Sprite icon = null!;

    public void initData(recv_buy_res purchase)
    {
        multipleImg.PictureName = $"Reward_{purchase.num}";
        getNumLab.Text = Figures.Signed(purchase.buy_num);
        // Any sort other than particles and metal gets the last icon.
        icon.PictureName = purchase.goods_sort_id switch
        {
            GoodsSort.Particle => "ResourcesIcon4",
            GoodsSort.Metal => "ResourcesIcon3",
            _ => "ResourcesIcon2",
        };
    }

    protected override void OnStart()
    {
        Node.Alpha = 0;
        Node.Scale = new(0.6f);
        Node.FadeTo(1, 0.2);
        Node.ScaleTo(1, 0.4, Ease.BackOut);
        // The fade starts at 5.1 seconds and takes 0.4, so it ends just as the node is destroyed
        // at 5.5.
        Later(ShownSeconds - 0.4, () => Node.FadeTo(0, 0.4));
        Node.Destroy(ShownSeconds);
    }
}
