using System.Text.Json;
using Voidrim.Protocol;

namespace Voidrim.LocalServer;

/// <summary>
/// A chat command of the playground, for developers, that pushes any message to their own client:
/// <code>/push ref_user_info {"ref_list":[{"key":"money","value":"150"}],"log_type":2}</code>
/// </summary>
internal static class PushCommand
{
    /// <summary>Returns what the player is told.</summary>
    public static string Run(Player player, string command)
    {
        var name = command.Split(' ', 2)[0];
        var content = command[name.Length..].Trim();
        if (typeof(recv_login).Assembly.GetType($"{typeof(recv_login).Namespace}.recv_{name}") is not { } type)
        {
            return $"There is no push \"{name}\".";
        }

        try
        {
            var message = (IRecord)JsonSerializer.Deserialize(content.Length == 0 ? "{}" : content, type, States.Json)!;
            player.Push(Handlers.IdOf(type), message);
            return $"Pushed {name}.";
        }
        catch (JsonException error)
        {
            return error.Message;
        }
    }
}
