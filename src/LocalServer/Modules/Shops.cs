using Voidrim.Protocol;

namespace Voidrim.LocalServer;

public sealed class Shops : Module
{
    public recv_get_shop_rebate Handle(Player player, send_get_shop_rebate request) => new() { rebate = 100 };
}
