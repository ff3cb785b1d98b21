using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client.Tests;

internal static class Ascending
{
    public const int HigherWorld = 1004;

    /// <summary>Leaves league and exile, fills the experience and ascends, unless the player has done so before.</summary>
    public static void Alone(Player player)
    {
        var world = player.World;
        if (world.Id != HigherWorld)
        {
            world.Try(() => world.Module<Leagues>().Leave(player));
            if (map_area_config.GetObj(player.Info.my_area_id).IsExile)
            {
                world.Module<Cities>().Resettle(player, map_area_config.GetList()[0].Id);
            }

            player.Info.exp = player.Info.exp_max;
            world.Module<Ascensions>().Handle(player, new send_up_civilization());
        }
    }
}
