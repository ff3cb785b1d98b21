using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Opening the windows that describe goods.</summary>
public static partial class IncClass
{
    /// <param name="isShowGetWar">With the ways to get them at once.</param>
    public static void showItemInfo(ItemGoods item, bool isShowGetWar)
    {
        var window = OpenAtOnce<ItemGoodsWin>();
        window.show(item);
        ShowWays(window, isShowGetWar);
    }

    /// <inheritdoc cref="showItemInfo(ItemGoods, bool)"/>
    public static void showItemInfo(Goods goodsVo, bool isShowGetWar)
    {
        var window = OpenAtOnce<ItemGoodsWin>();
        window.show(goodsVo);
        ShowWays(window, isShowGetWar);
    }

    public static void showShipInfoWin(proto_rig_info rigVo) => Main.Open<ShipInfoWin>().showRigInfo(rigVo);

    public static void showShipInfoWin(proto_hero_info heroVo) => Main.Open<ShipInfoWin>().showHeroInfo(heroVo);

    /// <summary>Offers to buy the crystals that are missing. A second offer does not replace the first.</summary>
    public static void tipBuyRmbWin(int needMoney)
    {
        if (!Windows.IsOpen(WinName.GoBuyRmbWin))
        {
            OpenAtOnce<GoBuyRmbWin>().needBuyMoney = needMoney - Common.userVo.money;
        }
    }

    public static void tipNotEnoughGameMoney(bool isTip) => showWaysToGet(GoodsSort.GameMoney, isTip);

    public static void tipNotEnoughMetal(bool isTip) => showWaysToGet(GoodsSort.Metal, isTip);

    public static void tipNotEnoughParticle(bool isTip) => showWaysToGet(GoodsSort.Particle, isTip);

    /// <param name="isTip">Say that there is too little of it.</param>
    public static void showWaysToGet(sbyte goodsSortId, bool isTip) => OpenAtOnce<GetResTipsWin>().initData(goodsSortId, isTip);

    /// <summary>Opens the shop of a resource. Also serves as a dialog's callback, which passes the sort.</summary>
    public static void openBuyResWin(object? goodsSortId)
    {
        Main.Open<BuyResWin>().buyResSortId = (sbyte)goodsSortId!;
    }

    private static void ShowWays(ItemGoodsWin window, bool areWanted)
    {
        window.Node.MoveLast();
        if (areWanted)
        {
            window.showGetWayBox(window.Node);
        }
    }
}
