/*
 * Answers each heartbeat with the current time of the server's clock.
 */
using Voidrim.Protocol;

namespace Voidrim.LocalServer;

public sealed class HeartBeat : Module
{
    public recv_heart_beat Handle(Player player, send_heart_beat request) => new() { system_time = Clock.Now };
}
