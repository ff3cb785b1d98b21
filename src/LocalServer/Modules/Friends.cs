/*
 * Answers a friend request with an empty reply and stores nothing.
 */
using Voidrim.Protocol;

namespace Voidrim.LocalServer;

public sealed class Friends : Module
{
    public recv_friend_ask Handle(Player player, send_friend_ask request) => new();
}
