/*
 * Shows the first-purchase gift and lets the player buy it or, once bought, collect it. OnStart
 * asks for the contents, and ShowGift spreads the reply over the ship, the captain and a grid for
 * the rest. Collecting goes from pickGift to the receive reply in requestData, which marks the
 * user and closes the window.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The gift for the first purchase: a ship, its captain and goods.</summary>
public sealed class FirstPayWin : BaseUI, IServerWindow
{
    [Child("AnchorCenter/gotoPayBt")] private readonly Button gotoPayBt = null!;
    [Child("AnchorCenter/gotoPayBt/costMoney")] private readonly Label costMoney = null!;
    [Child("AnchorCenter/pickBt")] private readonly Button pickBt = null!;
    [Child("AnchorCenter/shipImg")] private readonly Sprite shipImg = null!;
    [Child("AnchorCenter/shipNameLab")] private readonly Label shipNameLab = null!;
    [Child("AnchorCenter/shipNameLab/shipTypeLab")] private readonly Label shipTypeLab = null!;
    [Child("AnchorCenter/skillGridList")] private readonly OfferedShipSkills skillGridList = null!;
    [Child("AnchorCenter/goodsList")] private readonly Grid<ItemGoods> goodsList = null!;
    [Child("AnchorCenter/heroBg")] private readonly Sprite heroBg = null!;
    [Child("AnchorCenter/heroBg/heroIcon")] private readonly Sprite heroIcon = null!;
    [Child("AnchorCenter/heroBg/heroNameLab")] private readonly Label heroNameLab = null!;

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            // A reply without pay_info does not match and goes to getResult, so ShowGift can rely
            // on a record.
            case recv_get_frist_pay_goods_list { pay_info: { } gift }:
                ShowGift(gift);
                break;
            case recv_receive_frist_pay reply:
                // Unlocked before the result is looked at, so that a refused request can be tried
                // again.
                pickBt.Disabled = false;
                if (IncClass.getBackResult(reply.result))
                {
                    // Set before SysWin is refreshed, so that its redraw can see the new state.
                    // SysWin may not be open, hence the null test.
                    Common.userVo.is_frist_pay = true;
                    SysWin.Instance?.refreshData();
                    closeWin();
                }

                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnStart()
    {
        base.OnStart();
        gotoPayBt.Click = _ => IncClass.gotoPay(pay_game_config.First, 0);
        pickBt.Click = pickGift;
        costMoney.Text = IncClass.getPrice(pay_game_config.First);
        // Stays hidden until ShowGift meets a ship, so a gift without one shows no empty skills.
        skillGridList.Node.Active = false;
        Net.send(send_get_frist_pay_goods_list.Id);
    }

    private void ShowGift(proto_pay_info gift)
    {
        // Exactly one of the two buttons shows: pay while the gift is not bought, collect
        // afterwards.
        gotoPayBt.Node.Active = !gift.isbuy;
        pickBt.Node.Active = gift.isbuy;
        List<Goods> others = [];
        // Missing goods_info counts as an empty list: the grid is emptied and the ship and captain
        // stay as they are. There is one place for each of these two, so a second ship or captain
        // in the list would overwrite the first.
        foreach (var goods in (gift.goods_info?.goods_list ?? []).Select(IncClass.getGoodsVo))
        {
            switch (goods._goodsSortId)
            {
                case GoodsSort.Hero:
                    heroIcon.PictureName = goods._icon;
                    heroBg.PictureName = goods._goodsBg;
                    heroNameLab.Text = IncClass.Inter(Say.FirstTopUpCaptain, goods._name);
                    break;
                case GoodsSort.Rig:
                    shipImg.PictureName = goods._bigPic;
                    shipNameLab.Text = goods._name;
                    shipTypeLab.Text = goods._rigTypeName;
                    skillGridList.Node.Active = true;
                    skillGridList.initData(goods);
                    break;
                default:
                    others.Add(goods);
                    break;
            }
        }

        goodsList.Fill(others);
    }

    private void pickGift(Node go)
    {
        Net.send(send_receive_frist_pay.Id);
        // Keeps a second click from sending the request again before the reply.
        pickBt.Disabled = true;
    }
}
