/*
 * Shows the gift level, the progress of the great gift and the list of gifts that can be opened.
 * OnStart asks for the whole state, which getGiftInfo draws, while a push brings only the figures
 * that refreshInfo draws. Opened or expired gifts leave at once through delAndRefresh, before any
 * answer, and a refused reply makes the window ask for the whole state again. The gifts field is
 * the shared state behind this, so a change to it has to be followed by ShowGifts.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The gifts that the league has earned for the player, their level, and the great gift that their points fill.</summary>
public sealed class LeagueGiftWin : BaseUI, IServerWindow
{
    private const double BarSeconds = 0.3, LandingSeconds = 0.15;

    [Child("AnchorCenter/levelBarBox/levelBarImg")] private readonly ProgressBar levelBarImg = null!;
    [Child("AnchorCenter/levelBarBox/levelNumLab")] private readonly Label levelNumLab = null!;
    [Child("AnchorCenter/levelBarBox/expNumLab")] private readonly Label expNumLab = null!;
    [Child("AnchorCenter/bigGiftBox/integralBarImg")] private readonly ProgressBar integralBarImg = null!;
    [Child("AnchorCenter/bigGiftBox/integralBarImg/integralNumLab")] private readonly Label integralNumLab = null!;
    [Child("AnchorCenter/bigGiftBox/integralBarImg/icon")] private readonly Node integralIcon = null!;
    [Child("AnchorCenter/bigGiftBox/giftImg")] private readonly Sprite giftImg = null!;
    [Child("AnchorCenter/bigGiftBox/giftImg/getImg")] private readonly Node getImg = null!;
    [Child("AnchorCenter/bigGiftBox/getLab")] private readonly Node getLab = null!;
    [Child("AnchorCenter/bigGiftBox/giftNameLab")] private readonly Label giftNameLab = null!;
    [Child("AnchorCenter/bigGiftBox/openBt")] private readonly Button openBt = null!;
    [Child("AnchorCenter/bigGiftBox/goodsList")] private readonly Grid<ItemGoods> goodsList = null!;
    [Child("AnchorCenter/giftBox/getAllBt")] private readonly Button getAllBt = null!;
    [Child("AnchorCenter/giftBox/giftListBox/giftGridBox/giftList")] private readonly Grid<ItemLeagueGiftWinList> giftList = null!;
    [Child("AnchorCenter/noGiftTips")] private readonly Node noGiftTips = null!;

    /// <summary>
    /// Taken over from the reply without a copy. The rows hold entries of this same list, which is
    /// how delAndRefresh finds the one to remove.
    /// </summary>
    private List<proto_goods_info> gifts = [];

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_guild_gift_info reply:
                getGiftInfo(reply);
                break;
            case recv_ref_guild_gift_info push:
                refreshInfo(push);
                break;
            case recv_receive_guild_gift reply:
                // By now the gift has already left the list, so a refusal can only be put right by
                // loading the state anew.
                IncClass.askAgainIfRefused(reply.result, send_get_guild_gift_info.Id);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        giftList.EmptyHint = noGiftTips;
        giftImg.Node.GetOrAdd<TouchArea>().Click = openBt.Click = _ => Net.send(send_receive_guild_score_gift.Id);
        getAllBt.Click = _ => getAllGift();
    }

    protected override void OnStart()
    {
        base.OnStart();
        Net.send(send_get_guild_gift_info.Id);
    }

    protected override void OnDestroy()
    {
        Net.send(send_close_guild_gift_info.Id);
        base.OnDestroy();
    }

    /// <summary>A server may keep the gifts in the bag too.</summary>
    private static void TakeFromBag(proto_goods_info gift)
    {
        // The count is lowered only when an entry is found: one of 3 drops to 2 and stays, one of
        // 1 drops to 0 and is removed. Without a match the bag is left alone.
        if (Data.userBagGoodsVos.Find(entry => entry.user_bag_id == gift.user_bag_id) is { } held && --held.num < 1)
        {
            Data.userBagGoodsVos.Remove(held);
        }
    }

    private void getGiftInfo(recv_get_guild_gift_info reply)
    {
        // The reply's figures are repacked as a push, so that the bars and the great gift's state
        // are drawn in one place for both messages.
        refreshInfo(new()
        {
            gift_lv = reply.gift_lv, gift_exp = reply.gift_exp, gift_max_exp = reply.gift_max_exp, gift_score = reply.gift_score,
            gift_max_score = reply.gift_max_score, is_receive = reply.is_receive,
        });
        // A reply without a great gift leaves the name, picture and contents as they were.
        if (reply.goods_info is { } great)
        {
            var goods = IncClass.getGoodsVo(great);
            giftNameLab.Text = goods._name;
            giftImg.PictureName = goods._icon;
            goodsList.Fill(great.goods_list, (cell, content) => cell.initData(content));
        }

        gifts = reply.goods_list;
        ShowGifts();
    }

    private void refreshInfo(recv_ref_guild_gift_info box)
    {
        levelNumLab.Text = IncClass.Inter(Say.GiftLevel, box.gift_lv);
        expNumLab.Text = Figures.OutOf(box.gift_exp, box.gift_max_exp);
        levelBarImg.RunTo(Ratio.Of(box.gift_exp, box.gift_max_exp), BarSeconds);
        integralBarImg.RunTo(Ratio.Of(box.gift_score, box.gift_max_score), BarSeconds);
        integralNumLab.Text = Figures.OutOf(box.gift_score, box.gift_max_score);
        // Full is enough: 100 of 100 enables the button, 99 of 100 does not.
        openBt.Disabled = box.gift_score < box.gift_max_score;
        // is_receive swaps two sets: before it the bar and the open button show, after it the two
        // marks that the gift has been taken.
        integralBarImg.Node.Active = openBt.Node.Active = !box.is_receive;
        getImg.Active = getLab.Active = box.is_receive;
    }

    private void ShowGifts()
    {
        // The row's callback passes one row, wrapped here in a list so that one gift and all gifts
        // leave by the same path.
        giftList.Fill(gifts, (row, gift) => row.initData(gift, gone => delAndRefresh([gone])), gift => gift.user_bag_id);
        getAllBt.Node.Active = gifts.Count > 0;
        // While there are gifts, the button that takes them all is shown and openBt steps back to
        // the normal look; with none left, openBt becomes the main button.
        openBt.Kind = gifts.Count > 0 ? ButtonKind.Normal : ButtonKind.Main;
    }

    private void getAllGift()
    {
        // An id of 0 in place of a gift's own asks for all of them.
        Net.send(new send_receive_guild_gift { guild_gift_id = 0 });
        delAndRefresh(giftList.Rows);
        // Sent last, so that its reply replaces the list as it was guessed by the local removal.
        Net.send(send_get_guild_gift_info.Id);
    }

    private void delAndRefresh(IReadOnlyList<ItemLeagueGiftWinList> rows)
    {
        foreach (var row in rows)
        {
            TakeFromBag(row.dataVo);
            gifts.Remove(row.dataVo);
            // The position is read while the row is still in place; after the refill the row may
            // be gone or show another gift.
            Fly(row.PointsPosition);
        }

        // Only after the loop, because getAllGift passes the grid's own rows, and refilling the
        // grid would change them during the walk.
        ShowGifts();
    }

    /// <summary>A gift's points fly in an arc to the great gift's bar.</summary>
    private void Fly(Vector2 from)
    {
        var icon = Stage.Layouts.Create("ItemLeagueGiftWinGiftEff", Node)!;
        // World positions are turned into this window's own coordinates, because the icon is
        // created under the window's node while the row and the bar's icon lie deeper in the tree.
        icon.Position = Node.FromWorld(from);
        // The bend lies at random up to 190 to either side and 40 to 109 along y from the start,
        // the upper bound of Next being exclusive, so that icons which start together spread out.
        var bend = icon.Position + new Vector2(Common.random.Next(-190, 190), Common.random.Next(40, 110));
        // The flight takes from 0.6 to just under 1 second, so several icons do not land at the
        // same moment.
        icon.MoveAlong(
            [icon.Position, bend, Node.FromWorld(integralIcon.WorldPosition)], 0.6 + (0.4 * Common.random.NextDouble()), Ease.SineInOut)
            .Then(() => resFlyEnd(icon));
    }

    private void resFlyEnd(Node icon)
    {
        SoundAction.PlayAudio(SoundName.PutDown, Node);
        icon.FadeTo(0, LandingSeconds);
        icon.ScaleTo(1.5f, LandingSeconds);
        // Must stay longer than LandingSeconds, or the icon would vanish before its fade and
        // growth are over: 0.2 against 0.15.
        icon.Destroy(0.2);
    }
}
