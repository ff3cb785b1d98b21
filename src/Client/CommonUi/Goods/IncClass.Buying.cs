using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Buying missing goods on the spot, without going to the shop.</summary>
public static partial class IncClass
{
    /// <summary>Asks whether to buy; the answer gets the row of the shop.</summary>
    /// <param name="prefsName">Where the wish not to be asked again is kept; empty to offer none.</param>
    /// <param name="question">A text that takes the name, the price and the number.</param>
    public static void checkBuyItem(
        Goods goodsVo, ConfirmWin.ConfirmClick callBack, int num, string prefsName, int question = Say.AskBuySeveral)
    {
        if (FindOffer(goodsVo) is { } row)
        {
            confirmWin(Inter(question, goodsVo._name, num * goodsVo._buyPrice, num), "@Buy", callBack, prefsName, row);
        }
    }

    /// <summary>Asks, and buys one.</summary>
    public static void checkBuyItem(Goods goodsVo, string prefsName)
    {
        if (FindOffer(goodsVo) is { } row)
        {
            confirmWin(Inter(Say.AskBuyGoods, goodsVo._name, goodsVo._buyPrice), "@Buy", buyItem, prefsName, row);
        }
    }

    public static void buyItem(object? row) => Buy((shop_config)row!, 1);

    /// <summary>
    /// Asks whether to buy, buys, and then does at once what it is bought for. Who has too few crystals is shown the way to more.
    /// </summary>
    public static void buyAndThen(Goods goodsVo, int num, string prefsName, Action then, int question = Say.AskBuySeveral) => checkBuyItem(
        goodsVo,
        row =>
        {
            if (checkMoney(num * goodsVo._buyPrice))
            {
                Buy((shop_config)row!, num);
                then();
            }
        },
        num,
        prefsName,
        question);

    /// <summary>Does something that uses up goods, after buying those that are missing.</summary>
    public static void useOrBuy(Goods goodsVo, int needNum, string prefsName, Action use, int question = Say.AskBuySeveral)
    {
        var held = getBagGoodsInfo(goodsVo._goodsSortId, goodsVo._goodsId)?.num ?? 0;
        if (held >= needNum)
        {
            use();
        }
        else
        {
            buyAndThen(goodsVo, needNum - held, prefsName, use, question);
        }
    }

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

    private static void Buy(shop_config row, int num) => Net.send(new send_buy_shop { id = row.Id, num = (short)num });

    private static shop_config? FindOffer(Goods goods)
    {
        var row = shop_config.InPassing(goods._goodsSortId, goods._goodsId);
        if (row is null)
        {
            tipTextWin(Say.NotSoldAtTheMoment);
        }

        return row;
    }
}
