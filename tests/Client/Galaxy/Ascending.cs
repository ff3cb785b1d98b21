using Voidrim.LocalServer;
using Voidrim.Protocol;

namespace Voidrim.Client.Tests;

internal static class Ascending
{
    public const int HigherWorld = 1004;

    /// <summary>Leaves the league, fills the experience and ascends, unless the player has done so before.</summary>
    public static void Alone(Player player)
    {
        var world = player.World;
        if (world.Id != HigherWorld)
        {
            world.Try(() => world.Module<Leagues>().Leave(player));
            player.Info.exp = player.Info.exp_max;
            world.Module<Ascensions>().Handle(player, new send_up_civilization());
        }
    }
}
