/*
 * Lays the goods of the open gift out on a turning ring and plays a take, from the key payment to
 * the prize. sendGetItem raises _isMovieing and sends the request; getItemBack stores the won id
 * and starts movieTimer, which lights slots in turn until it rests on WonSlot. ShowPrize then
 * marks the goods as taken, and AfterMovie drops the flag and redraws through refreshData.
 * EndMovie takes the same two closing steps early, so it has to run before nowOpenVo or _giftId is
 * replaced.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The slowly turning ring of an opened gift, and the light that runs round it at a take.</summary>
public sealed partial class EtherGiftWin
{
    private const float Radius = 200, RadiansPerSecond = 0.08f;
    /// <summary>
    /// 24 run steps are three rounds of the eight slots. The light may rest from step 24 + 10 = 34
    /// on, which leaves steps 34 to 42: nine steps, enough to pass each of the eight places. Keep
    /// StopSteps - LeastStopSteps at eight or more, or the light can run out before it meets the
    /// won slot.
    /// </summary>
    private const int RunSteps = 24, StopSteps = 19, LeastStopSteps = 10;
    private const double FirstWait = 0.05, SlowerInRun = 0.005, SlowerInStop = 0.01, RestSeconds = 0.5;

    [Child("AnchorCenter/openBox/goodsBox/itemGoods{1..8}")] private readonly PrizeSlot[] slots = null!;
    [Child("AnchorCenter/openBox/goodsBox/itemGoods{1..8}/chanceNumLab")] private readonly Label[] chanceNumLabs = null!;
    [Child("AnchorCenter/openBox/goodsBox/itemGoods{1..8}/getImg")] private readonly Node[] getImgs = null!;
    [Child("AnchorCenter/openBox/goodsBox/prizeBox")] private readonly DrawnPrize prizeBox = null!;
    [Child("AnchorCenter/openBox/giftImg")] private readonly Node giftImg = null!;
    [Child("AnchorCenter/openBox/skipBt")] private readonly Button skipBt = null!;

    /// <summary>From the request of a take until its prize is shown.</summary>
    private bool _isMovieing;

    private Routine? movie;
    private int _giftId;

    /// <summary>
    /// Slots past the end of the goods list are switched off but keep their old data, hence the
    /// test for Active.
    /// </summary>
    private PrizeSlot? WonSlot => Array.Find(slots, slot => slot.Node.Active && slot.itemGoods._id == _giftId);

    protected override void OnFrame()
    {
        // One turn takes 2π / 0.08, about 78.5 seconds. The remainder is taken in double, before
        // the cast, so a large clock value does not make the float angle jerky.
        var turn = (float)(Stage.Clock.Now * RadiansPerSecond % Math.Tau);
        for (var place = 0; place < slots.Length; place++)
        {
            var (sin, cos) = MathF.SinCos((MathF.Tau * place / slots.Length) - turn);
            slots[place].Node.Position = new Vector2(cos, sin) * Radius;
        }
    }

    private void FillRing(List<proto_pond_goods_info> list)
    {
        // Chances are shares of what is still left. With weights 10, 30 and 60 and the 60 taken,
        // the sum is 40 and the others show 25.00% and 75.00%. When nothing is left the sum is 0,
        // and the test below avoids the division.
        var sum = list.Where(goods => !goods.is_use).Sum(goods => (double)goods.weights);
        foreach (var (place, slot) in slots.Index())
        {
            slot.Node.Active = place < list.Count;
            if (list.ElementAtOrDefault(place) is not { } record)
            {
                continue;
            }

            var goods = IncClass.getGoodsVo(record.goods_sort_id, record.goods_id);
            goods._num = record.num;
            slot.initData(goods, record.id);
            slot.IsLit = false;
            slot.itemGoods._isGet = record.is_use;
            getImgs[place].Active = record.is_use;
            chanceNumLabs[place].Node.Active = !record.is_use;
            chanceNumLabs[place].Text = string.Create(Figures.Signs, $"{(sum > 0 ? record.weights * 100.0 / sum : 0):f2}%");
        }
    }

    private void sendGetItem()
    {
        if (!_isMovieing && nowOpenVo is { id: var id })
        {
            // The flag goes up in the callback, not at the click, so a payment that is not carried
            // through does not block later takes. The question is moot once another gift, or none,
            // is open.
            IncClass.useOrBuy(Key, _needKeyNum, PrefsName.IsNoTipBuyGiftKey_ + Common.userId, () =>
            {
                _isMovieing = true;
                Net.send(new send_open_pond_item { id = id });
            })?.IsMoot = () => nowOpenVo?.id != id;
        }
    }

    private void getItemBack(recv_open_pond_item reply)
    {
        // A light still running belongs to the previous take; it must finish while _giftId still
        // names that prize.
        EndMovie();
        _isMovieing = IncClass.getBackResult(reply.result);
        if (!_isMovieing)
        {
            refreshData();
            return;
        }

        ClearMarks();
        _giftId = reply.id;
        skipBt.Node.Active = true;
        giveUpBt.Node.Active = false;
        movie = Run(movieTimer());
    }

    private IEnumerator<Wait> movieTimer()
    {
        var wait = FirstWait;
        for (var step = 0; step < RunSteps + StopSteps; step++)
        {
            var slot = slots[step % slots.Length];
            var isLeft = slot.Node.Active && !slot.itemGoods._isGet;
            // Adds to the pause as the light goes on. With eight goods left it grows from 0.05 to
            // 0.17 seconds over the run, then by 0.01 a step. In the stop phase taken slots add
            // their share too, though the light passes them without a pause.
            wait += step >= RunSteps ? SlowerInStop : isLeft ? SlowerInRun : 0;
            if (!isLeft)
            {
                continue;
            }

            slot.IsLit = true;
            SoundAction.PlayUISound(SoundName.AutoShopGoods);
            if (step >= RunSteps + LeastStopSteps && slot == WonSlot)
            {
                ShowPrize();
                break;
            }

            yield return Wait.Seconds(wait);
            slot.IsLit = false;
        }

        yield return Wait.Seconds(RestSeconds);
        AfterMovie();
    }

    /// <summary>Cuts a running light short; its prize is shown all the same.</summary>
    private void EndMovie()
    {
        if (movie is { IsRunning: true })
        {
            movie.Stop();
            ShowPrize();
            AfterMovie();
        }
    }

    private void ShowPrize()
    {
        // The test of _isGet makes a second call harmless, as when the player skips during the
        // rest after the prize is already shown.
        if (WonSlot is { itemGoods: { _isGet: false } won } slot)
        {
            won._isGet = true;
            // Marks the stored record too, since refreshData counts these flags for the next key
            // price and FillRing reads them for the chances.
            nowOpenVo?.goods_list.Find(goods => goods.id == _giftId)?.is_use = true;
            Main.Instance.getGoodsMovieList.Add(won.goodsVo);
            giftImg.Active = false;
            prizeBox.Show(slot);
        }
    }

    private void AfterMovie()
    {
        // Must come before refreshData, which otherwise returns before it redraws the ring, the
        // price and the buttons.
        _isMovieing = false;
        skipBt.Node.Active = false;
        refreshData();
        if (WonSlot is { } slot)
        {
            IncClass.buttonTip(slot.itemGoods.Node);
        }
    }

    private void ClearMarks()
    {
        Array.ForEach(slots, slot => slot.itemGoods.Node.Find(nameof(ClickFrame))?.DestroyNow());
        prizeBox.Node.Active = false;
        giftImg.Active = true;
    }
}
