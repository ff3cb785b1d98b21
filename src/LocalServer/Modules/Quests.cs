using Voidrim.Protocol;

namespace Voidrim.LocalServer;

public sealed class Quests : Module
{
    public recv_task_navigate_list Handle(Player player, send_task_navigate_list request) => new();
}
