/*
 * Opens the bag by the Open shortcut, then clicks a tab or uses a chosen item; the login on the
 * way fills it.
 */
using Voidrim.Client;

namespace Voidrim.Shots;

internal sealed class BagTour : Tour
{
    private const string Bag = "Main/BagWin/AnchorCenter";
    private const int ChoiceCrate = 65;

    public void Items() => Open<BagWin>();

    public void Materials() => Tab("materialTypeBt");

    public void Blueprints() => Tab("drawingTypeBt");

    public void Tactics() => Tab("tacticsTypeBt");

    public void Choice()
    {
        Items();
        Driver.Get(Bag).GetBelow<Grid<ItemBagWinBagList>>()!.Choose(row => row.dataVo.goods_id == ChoiceCrate);
        Click($"{Bag}/goodsInfoBox/onceUseBt");
    }

    public void Empty()
    {
        // Must come before Open, whose own login would otherwise hand out the gifts; once logged
        // in, it only loads the city.
        EnterAsNewcomer();
        Open<BagWin>();
    }

    private void Tab(string button)
    {
        Items();
        Click($"{Bag}/{button}");
    }
}
