/*
 * Fills one reward box of the sharing window with the picture of its goods, the friends needed, a
 * progress bar and a claim button. ShareWin calls initData for each list that arrives, and a click
 * on the button sends the claim from here. The answer goes to ShareWin, which asks for a new list,
 * and is_receive in that list brings up the claimed mark.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The reward for a number of friends.</summary>
public sealed class ShareTier : Component
{
    [Child("itemGoods")] private readonly ItemGoods itemGoods = null!;
    [Child("heroBg")] private readonly Sprite heroBg = null!;
    [Child("heroBg/heroImg")] private readonly Sprite heroImg = null!;
    [Child("getImg")] private readonly Node getImg = null!;
    [Child("getBt")] private readonly Button getBt = null!;
    [Child("needNumLab")] private readonly Label needNumLab = null!;
    [Child("progressBar")] private readonly ProgressBar progressBar = null!;

    /// <param name="isBegun">The friends are more than the tier before needs.</param>
    public void initData(proto_share_info tier, int friends, bool isBegun)
    {
        // Only the first goods are pictured; an empty list leaves the picture as it was.
        if (tier.goods_list is [var first, ..])
        {
            ShowReward(IncClass.getGoodsVo(first));
        }

        getImg.Active = tier.is_receive;
        getBt.Node.Active = !tier.is_receive && friends >= tier.need_num;
        needNumLab.Text = $"{tier.need_num}";
        progressBar.Value = isBegun ? Ratio.Of(friends, tier.need_num) : 0;
        getBt.Click = _ => getReward(tier);
    }

    private void ShowReward(Goods goods)
    {
        var isCaptain = goods._goodsSortId == GoodsSort.Hero;
        heroBg.Node.Active = isCaptain;
        itemGoods.Node.Active = !isCaptain;
        if (isCaptain)
        {
            heroImg.PictureName = goods._icon;
            heroBg.PictureName = goods._goodsBg;
            var touch = heroImg.Node.Get<TouchArea>()!;
            touch.Tip = goods._name;
            touch.Click = _ => IncClass.showItemInfo(goods, isShowGetWar: false);
        }
        else
        {
            itemGoods.initData(goods);
        }
    }

    private void getReward(proto_share_info tier)
    {
        Net.send(new send_receive_share_goods { need_num = tier.need_num });
        // Hidden at once, so a second click cannot repeat the claim before initData runs again.
        getBt.Node.Active = false;
    }
}
