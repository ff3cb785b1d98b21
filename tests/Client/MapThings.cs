using Voidrim.LocalServer;
using Voidrim.Protocol;

namespace Voidrim.Client.Tests;

internal static class MapThings
{
    /// <summary>What the server would tell a player of a thing now.</summary>
    public static proto_map_info SeenBy(this MapThing thing, Player player) => player.World.Module<MapRecords>().Of(player, thing);
}
