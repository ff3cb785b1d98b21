using System.Reflection;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Answers a request: takes its body, returns the frame of the reply, or none.</summary>
internal delegate byte[]? Handler(Player player, ReadOnlySpan<byte> body);

/// <summary>What a request has come to.</summary>
/// <param name="Refusal">The text of the refusal, or 0.</param>
internal sealed record Answer(Player Player, IRecord Request, int Refusal, IReadOnlyList<LedgerEntry> Goods);

/// <summary>Marks the handler of a request that comes under another id than that of its class.</summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class SentAsAttribute(ushort id) : Attribute
{
    public ushort Id => id;
}

/// <summary>Finds the handlers of a world's modules once; after that a request costs one dictionary lookup.</summary>
internal static class Handlers
{
    private static readonly Type[] Modules = [.. typeof(Module).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(Module)) && !type.IsAbstract)];

    public static List<Module> MakeModules() =>
    [
        .. Modules.Select(type => (Module)Activator.CreateInstance(type)!).OrderBy(module => module.Order)
            .ThenBy(module => module.Key, StringComparer.Ordinal),
    ];

    public static Dictionary<ushort, Handler> Of(IEnumerable<Module> modules, Action<string> log)
    {
        var found = new Dictionary<ushort, Handler>();
        foreach (var module in modules)
        {
            foreach (var method in module.GetType().GetMethods().Where(method => method.Name == "Handle"))
            {
                var request = method.GetParameters()[1].ParameterType;
                if (!found.TryAdd(method.GetCustomAttribute<SentAsAttribute>()?.Id ?? IdOf(request), Bind(module, method, log)))
                {
                    throw new InvalidOperationException(
                        $"{module.GetType().Name} answers {request.Name}, but another module does so already.");
                }
            }
        }

        return found;
    }

    /// <summary>The id of a message's class.</summary>
    public static ushort IdOf(Type message) => (ushort)message.GetField(nameof(send_login.Id))!.GetValue(null)!;

    private static Handler Bind(Module module, MethodInfo method, Action<string> log)
    {
        var request = method.GetParameters()[1].ParameterType;
        var (name, types) = method.ReturnType == typeof(void)
            ? (nameof(Take), new[] { request })
            : (nameof(Answer), [request, method.ReturnType]);
        var bind = typeof(Handlers).GetMethod(name, BindingFlags.Static | BindingFlags.NonPublic)!.MakeGenericMethod(types);
        return bind.CreateDelegate<Func<Module, MethodInfo, Action<string>, Handler>>()(module, method, log);
    }

    private static Handler Answer<TRequest, TReply>(Module module, MethodInfo method, Action<string> log)
        where TRequest : class, IMessage, new()
        where TReply : class, IMessage, new() =>
        Make(method.CreateDelegate<Func<Player, TRequest, TReply?>>(module), log);

    /// <summary>A request without a reply can still be refused: by a tip.</summary>
    private static Handler Take<TRequest>(Module module, MethodInfo method, Action<string> log)
        where TRequest : class, IMessage, new()
    {
        var handle = method.CreateDelegate<Action<Player, TRequest>>(module);
        return Make<TRequest, recv_show_message>(
            (player, request) =>
            {
                handle(player, request);
                return null;
            },
            log);
    }

    private static Handler Make<TRequest, TReply>(Func<Player, TRequest, TReply?> handle, Action<string> log)
        where TRequest : class, IMessage, new()
        where TReply : class, IMessage, new() => (player, body) =>
    {
        var request = Read<TRequest>(body);
        var refusal = 0;
        var bought = player.JustBought;
        player.JustBought = null;
        byte[]? reply;
        try
        {
            reply = player.World.Ledger.RefundOnFailure(() => handle(player, request)) is { } message
                ? Frames.Write(TReply.Id, message)
                : null;
        }
        catch (Exception error)
        {
            refusal = Explain<TRequest>(error, log);
            reply = Refuse<TReply>(refusal);
            if (bought is not null)
            {
                player.World.Module<Shops>().TakeBack(player, bought);
            }
        }

        player.World.Server.Settings.Answered?.Invoke(new(player, request, refusal, player.World.Ledger.LastSettled));
        player.World.PushChanges();
        return reply;
    };

    private static byte[] Refuse<TReply>(int text)
        where TReply : class, IMessage, new()
    {
        var reply = new TReply();
        if (reply is not IResult refused)
        {
            return Frames.Write(recv_show_message.Id, new recv_show_message { result = text });
        }

        refused.result = text;
        return Frames.Write(TReply.Id, reply);
    }

    /// <summary>A request without content may come without a body.</summary>
    private static TRequest Read<TRequest>(ReadOnlySpan<byte> body)
        where TRequest : class, IMessage, new()
    {
        var position = 0;
        return (TRequest?)proto_config.get_send_obj(TRequest.Id, body, ref position) ?? new TRequest();
    }

    /// <summary>The text of the refusal. Any other exception is logged and refuses too, so that the player gets an answer.</summary>
    private static int Explain<TRequest>(Exception error, Action<string> log)
    {
        if (error is Refusal refusal)
        {
            return refusal.Text;
        }

        log($"{typeof(TRequest).Name}: {error}");
        return Say.NotPossibleNow;
    }
}
