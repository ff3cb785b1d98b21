/*
 * Draws a random open or safe system other than the player's present one and resettles his city
 * there, when Goods offers the item's use to the modules.
 */
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The item that moves a city to any other open or safe star system.</summary>
public sealed class RandomJumps : Module
{
    public override bool Use(Player player, ItemUse use)
    {
        if (use.Item.Id != GoodsIdEum.RandomMoveCity)
        {
            return false;
        }

        if (use.Num > 1)
        {
            throw new Refusal(Say.WrongInput);
        }

        var areas = map_area_config.GetList()
            .Where(area => area.Id != player.Info.my_area_id && area.Area_Sort is AreaSort.Fight or AreaSort.Safe).ToList();
        var area = areas[World.Random.Next(areas.Count)].Id;
        // A refusal here comes before the move, and before Goods takes the item.
        Cities.CheckMove(player, area);
        World.Module<Cities>().Resettle(player, area);
        return true;
    }
}
