using Voidrim.Protocol;

namespace Voidrim.LocalServer;

public sealed class Goods : Module
{
    public recv_get_bag_list Handle(Player player, send_get_bag_list request) => player.Bag.List();
}
