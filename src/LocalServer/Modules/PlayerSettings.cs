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

    /// <summary>This world hands out no gift codes, so every code is a wrong one.</summary>
    public recv_use_code Handle(Player player, send_use_code request) => throw new Refusal(Refusals.WrongInput);

    /// <summary>Bought and earned crystals. The local server sells none, so all count as earned.</summary>
    public recv_get_pay_money Handle(Player player, send_get_pay_money request) => new() { gift_money = player.Info.money };
}
