using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Buying missing goods on the spot, without going to the shop.</summary>
public static partial class IncClass
{
    /// <summary>Asks whether to buy, buys, and then does at once what it is bought for.</summary>
    /// <param name="prefsName">Where the wish not to be asked again is kept; empty to offer none.</param>
    /// <param name="question">A text that takes the name, the price and the number.</param>
    public static ConfirmWin? buyAndThen(Goods goodsVo, int num, string prefsName, Action then, int question = Say.AskBuySeveral)
    {
        if (shop_config.InPassing(goodsVo._goodsSortId, goodsVo._goodsId) is not { } offer)
        {
            tipTextWin(Say.NotSoldAtTheMoment);
            return null;
        }

        var price = num * goodsVo._buyPrice;
        return confirmPay(
            price,
            Inter(question, goodsVo._name, price, num),
            "@Buy",
            () =>
            {
                Net.send(new send_buy_shop { id = offer.Id, num = (short)num });
                then();
            },
            prefsName);
    }

    /// <summary>Does something that uses up goods, after buying those that are missing.</summary>
    public static ConfirmWin? useOrBuy(Goods goodsVo, int needNum, string prefsName, Action use, int question = Say.AskBuySeveral)
    {
        var held = getBagGoodsInfo(goodsVo._goodsSortId, goodsVo._goodsId)?.num ?? 0;
        if (held < needNum)
        {
            return buyAndThen(goodsVo, needNum - held, prefsName, use, question);
        }

        use();
        return null;
    }

    /// <summary>Asks whether to pay crystals for something. A player who says yes with too few is shown the way to more.</summary>
    /// <param name="pay">What costs them, usually a request.</param>
    /// <param name="prefsName">Where the wish not to be asked again is kept; empty to offer none.</param>
    /// <returns>Null if there was no need to ask.</returns>
    public static ConfirmWin? confirmPay(int crystals, string question, Deed deed, Action pay, string prefsName = "") => confirmWin(
        question,
        deed,
        _ =>
        {
            if (checkMoney(crystals))
            {
                pay();
            }
        },
        prefsName);

    /// <summary>The same where the price stands on the button: a player with too few isn't asked first.</summary>
    public static ConfirmWin? checkAndConfirmPay(int crystals, string question, Deed deed, Action pay, string prefsName = "") =>
        checkMoney(crystals) ? confirmPay(crystals, question, deed, pay, prefsName) : null;

    /// <summary>Whether the player has as many crystals. If not, he is shown the way to more.</summary>
    public static bool checkMoney(int needMoney)
    {
        if (Common.userVo.money >= needMoney)
        {
            return true;
        }

        tipBuyRmbWin(needMoney);
        return false;
    }

    /// <summary>Whether the player can pay a price in resources. If not, he is shown ways to get the first that is short.</summary>
    public static bool checkResources(int gameMoney, int metal, int particle)
    {
        (sbyte Sort, int Need)[] price = [(GoodsSort.GameMoney, gameMoney), (GoodsSort.Metal, metal), (GoodsSort.Particle, particle)];
        foreach (var (sort, need) in price)
        {
            if (getMoney(sort) < need)
            {
                showWaysToGet(sort, isTip: true);
                return false;
            }
        }

        return true;
    }
}
