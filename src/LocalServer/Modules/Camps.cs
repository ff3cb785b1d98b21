using Voidrim.Protocol;

namespace Voidrim.LocalServer;

public sealed class Camps : Module
{
    /// <summary>Nobody has to choose a camp yet. No reply says so: 0 opens the choice, and any other result is shown as an error.</summary>
    public recv_check_new_convey? Handle(Player player, send_check_new_convey request) => null;
}
