/*
 * Opens the bag from the overlay and shows its tabs, the details of chosen goods, an empty bag and
 * the tips that pass over a window. Items is the way in for nearly all scenes, and Tab adds one
 * click to it.
 */
using Voidrim.Client;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class BagTour : Tour
{
    private const string Bag = "Main/BagWin/AnchorCenter";
    private const int ChoiceCrate = 65, SkillChip = 121;

    public void Items() => FromOverlay("bagBt");

    public void Materials() => Tab("materialTypeBt");

    public void Blueprints() => Tab("drawingTypeBt");

    public void Tactics() => Tab("tacticsTypeBt");

    /// <summary>Where to get what is chosen.</summary>
    public void Ways()
    {
        Materials();
        // Chosen by goods id, not by place in the grid, so the order of the bag does not matter.
        // The row must be on the tab that is open, hence Materials first.
        Driver.Get(Bag).GetBelow<Grid<ItemBagWinBagList>>()!.Choose(row => row.dataVo.goods_id == SkillChip);
        Click($"{Bag}/goodsInfoBox/lookBt");
    }

    public void Choice()
    {
        Items();
        Driver.Get(Bag).GetBelow<Grid<ItemBagWinBagList>>()!.Choose(row => row.dataVo.goods_id == ChoiceCrate);
        Click($"{Bag}/goodsInfoBox/onceUseBt");
    }

    /// <summary>All that passes over a window, at once, and a mouse on a cell.</summary>
    public void Tips()
    {
        Enter(WinName.City);
        Items();
        // Points at the tenth cell, so the bag needs at least ten rows here.
        Driver.PointerMoved(Driver.Get(Bag).GetBelow<Grid<ItemBagWinBagList>>()!.Rows[9].Node.WorldPosition);
        Common.userVo.new_step_sortid = 0;
        ItemChangePower.Show(12_400, 13_150);
        IncClass.tipTextWin(Say.JoinLeagueFirst);
        // Four goods are announced without a pause, together with the tips above, and the one
        // short run at the end catches them all under way.
        foreach (var row in item_config.GetList().Take(4))
        {
            IncClass.getItemMovie(IncClass.getGoodsVo(GoodsSort.Item, (short)row.Id));
        }

        Driver.Run(0.6);
    }

    public void Empty()
    {
        EnterAsNewcomer();
        FromOverlay("bagBt");
    }

    private void Tab(string button)
    {
        Items();
        Click($"{Bag}/{button}");
    }
}
