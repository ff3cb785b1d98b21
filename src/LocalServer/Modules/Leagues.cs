/*
 * Answers two client requests with newly made, empty records, reading neither the player nor the
 * request.
 */
using Voidrim.Protocol;

namespace Voidrim.LocalServer;

public sealed class Leagues : Module
{
    public recv_get_guild_eff_list Handle(Player player, send_get_guild_eff_list request) => new();

    /// <summary>Nobody has asked for help.</summary>
    public recv_build_help Handle(Player player, send_build_help request) => new();
}
