/*
 * Replaces the settings on the player's record with the client's whole object; a push id is only
 * sent back.
 */
using Voidrim.Protocol;

namespace Voidrim.LocalServer;

public sealed class PlayerSettings : Module
{
    public recv_user_set Handle(Player player, send_user_set request)
    {
        player.Info.set_info = request.set_info;
        return new();
    }

    public recv_update_push Handle(Player player, send_update_push request) => new() { push_id = request.push_id };
}
