/*
 * Counts books off locally while the button is pressed and lets the window send them together.
 * useExp uses one at once and starts the repetition, OnFixedStep goes on after a delay, and both
 * take books through addExp, which tells HeroWin what was gained. Letting go or running out makes
 * the window send what has been counted. Buying is separate: it pays for one book and uses it
 * directly.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A kind of book. A press uses one; a button that is held uses one after another.</summary>
public sealed class ItemHeroUseExpList : Component
{
    private const int StepsBeforeRepeating = 30;

    [Child("itemGoods")] private readonly ItemGoods itemGoods = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("expLab")] private readonly Label expLab = null!;
    [Child("numLab")] private readonly Label numLab = null!;
    [Child("useBt")] private readonly Button useBt = null!;
    [Child("buyBt")] private readonly Button buyBt = null!;
    [Child("buyBt/priceLab")] private readonly Price price = null!;

    private bool _isAutoUse;

    /// <summary>Steps since the press.</summary>
    private int _timeNum;

    public Goods goodsVo => itemGoods.goodsVo;

    private static HeroWin? ReadyWindow => HeroWin.Instance is { TakesBooks: true } window ? window : null;

    /// <summary>
    /// Exactly one of the two buttons shows: "use" from 1 book upwards, "buy" at 0.
    /// </summary>
    public void initData(Goods book)
    {
        itemGoods.initData(book);
        nameLab.Text = book._name;
        expLab.Text = IncClass.Inter(Say.BookExperience, Figures.Whole(book._effNum));
        price.Amount = book._buyPrice;
        useBt.Node.Active = book._nowNum > 0;
        buyBt.Node.Active = book._nowNum < 1;
        ShowCount();
    }

    protected override void OnCreate()
    {
        useBt.Press = useExp;
        buyBt.Click = buyItem;
    }

    protected override void OnFixedStep()
    {
        // The counter is tested before it grows, so 30 steps pass idly and from the 31st on each
        // step uses a book. It stands still while the window takes no books.
        if (_isAutoUse && ReadyWindow is { } window && _timeNum++ >= StepsBeforeRepeating)
        {
            addExp(window);
            // The last book ends the repetition without waiting for the button to be released.
            if (goodsVo._nowNum < 1)
            {
                window.sendAddExp();
                _isAutoUse = false;
            }
        }
    }

    private void useExp(Node go, bool isPressed)
    {
        // Reset before the window is tested, so that letting go ends the repetition even if the
        // window has gone or takes no books.
        _timeNum = 0;
        _isAutoUse = false;
        if (ReadyWindow is not { } window)
        {
            return;
        }

        if (isPressed)
        {
            addExp(window);
            _isAutoUse = true;
        }
        else
        {
            window.sendAddExp();
        }
    }

    private void addExp(HeroWin window)
    {
        if (goodsVo._nowNum > 0)
        {
            // Taken off here without waiting for the server, so the count on screen keeps pace
            // with a held button.
            goodsVo._nowNum--;
            ShowCount();
            window.addHeroExp(goodsVo._goodsId, goodsVo._effNum);
            if (goodsVo._nowNum < 1)
            {
                // "Buy" comes to lie there.
                Stage.Input.RenewUnexpected(buyBt.Node);
            }
        }
    }

    private void buyItem(Node go)
    {
        if (ReadyWindow?.nowHeroItem is { } hero)
        {
            // The order is made before the player is asked to pay, so the book goes to the captain
            // chosen at the click, even if the choice changes meanwhile. It is sent only from the
            // callback of the purchase.
            var order = new send_hero_use_exp_item { user_hero_id = hero._id, goods_id = goodsVo._goodsId, num = 1 };
            IncClass.buyAndThen(goodsVo, 1, PrefsName.IsNoTipBuyHeroExpBookUseMoney_ + Common.userId, () => Net.send(order));
        }
    }

    private void ShowCount() => numLab.Text = IncClass.Inter(Say.BagOwned, Figures.Short(goodsVo._nowNum));
}
