using Voidrim.Client;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class GoodsTour : Tour
{
    public void Item() => Show(() => IncClass.showItemInfo(IncClass.getGoodsVo(GoodsSort.Item, 13), true));

    public void Ship() => Show(() => IncClass.showItemInfo(IncClass.getGoodsVo(GoodsSort.Rig, 1), true));

    public void Ways() => Show(() => IncClass.tipNotEnoughMetal(true));

    public void ShipWays() => Show(() => IncClass.showWaysToGet(GoodsSort.Rig, true));

    public void Crystals() => Show(() => IncClass.tipBuyRmbWin(2 * Millions));

    public void NewShip()
    {
        Enter();
        var ship = IncClass.getGoodsVo(GoodsSort.Rig, 1);
        Show(() => IncClass.showNewItemWin(ship._name, ship._bigPic, 1));
    }

    public void NewCaptain() => Show(() => IncClass.getItemMovie(IncClass.getGoodsVo(GoodsSort.Hero, hero_config.GetList().First(row => row.Rank == 4).Id)));

    public void Unlock() => Open<UnlockFunWin>(window => window.initData(FunId.isOpenForamtion));
}
