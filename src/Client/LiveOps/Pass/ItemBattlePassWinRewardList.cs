/*
 * Shows one level of the pass in three places: index 0 is the free reward, 1 and 2 are the honour
 * rewards. initData binds the row and the clicks, and refreshData derives the marks from dataVo
 * and the pass, so it can run again whenever either changes. A claim is marked in dataVo as soon
 * as it is sent, without waiting for a reply, and redrawing is left to the claimed callback.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A level of the pass: its free reward above, and up to two of the paid line below.</summary>
public sealed class ItemBattlePassWinRewardList : Component
{
    [Child("lvLab")] private readonly Label lvLab = null!;
    [Child("itemGoods{1..3}")] private readonly ItemGoods[] slots = null!;
    [Child("getImg{1..3}")] private readonly Node[] claimedMarks = null!;
    [Child("getTipsImg{1..3}")] private readonly Button[] markers = null!;
    [Child("blackImg1")] private readonly Node blackImg1 = null!;
    [Child("blackImg2")] private readonly Node blackImg2 = null!;

    private recv_get_war_order_base_info pass = new();

    public proto_war_order_goods_info dataVo { get; private set; } = new();

    public void initData(proto_war_order_goods_info row, recv_get_war_order_base_info ofPass, Action claimed)
    {
        dataVo = row;
        pass = ofPass;
        lvLab.Text = $"Lv.{row.need_lv}";
        // A missing reward becomes null, so there is an entry for each of the three slots whatever
        // the lists hold.
        proto_goods_info?[] goods =
            [row.goods_list.LastOrDefault(), row.honor_goods_list.ElementAtOrDefault(0), row.honor_goods_list.ElementAtOrDefault(1)];
        foreach (var (place, slot) in slots.Index())
        {
            slot.ShowOrHide(goods[place]);
            markers[place].Click = _ => Claim(isHonor: place > 0, claimed);
        }

        // Has to follow the loop, because the marks depend on whether ShowOrHide left each slot
        // active.
        refreshData();
    }

    public void refreshData()
    {
        var isReached = pass.lv >= dataVo.need_lv;
        blackImg1.Active = !isReached;
        blackImg2.Active = !isReached || !pass.is_open_honor;
        lvLab.Colour = isReached ? ColorType.NoColor : ColorType.BigWhiteGrayColor;
        foreach (var (place, slot) in slots.Index())
        {
            // Both honour places share one flag, so a single claim settles 1 and 2 together.
            var isClaimed = place > 0 ? dataVo.is_receive_honor : dataVo.is_receive;
            claimedMarks[place].Active = slot.Node.Active && isClaimed;
            markers[place].Node.Active = slot.Node.Active && isReached && !isClaimed;

            // Without the honour line the marker only leads to its offer.
            markers[place].Node.Find("redPoint")!.Active = place == 0 || pass.is_open_honor;
        }
    }

    private void Claim(bool isHonor, Action claimed)
    {
        // The honour markers also show on a reached level without the honour line, so such a click
        // must turn off here, before anything is sent or marked.
        if (isHonor && !pass.is_open_honor)
        {
            BattlePassWin.showbuyPassBox();
            return;
        }

        Net.send(new send_receive_war_order_goods
        {
            war_order_id = pass.war_order_id, goods_lv = (sbyte)dataVo.need_lv, is_honor = isHonor,
        });
        dataVo.is_receive = dataVo.is_receive || !isHonor;
        dataVo.is_receive_honor = dataVo.is_receive_honor || isHonor;
        claimed();
    }
}
