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

        // The way out of the starter system leads past its warden, and exile is served to its end.
        var home = map_area_config.GetObj(player.Info.my_area_id);
        if (home.Area_Sort is AreaSort.NewGuide or AreaSort.Exile || use.Num > 1)
        {
            throw new Refusal(use.Num > 1 ? Say.WrongInput : Say.NoJumpFromHere);
        }

        var areas = map_area_config.GetList().Where(area => area != home && area.Area_Sort is AreaSort.Fight or AreaSort.Safe).ToList();
        World.Module<Cities>().Resettle(player, areas[World.Random.Next(areas.Count)].Id);
        return true;
    }
}
