using System.Text.Json;
using Voidrim.Protocol;

namespace Voidrim.LocalServer;

/// <summary>
/// One game server's world: its players, its modules and what they know. Everything in it happens one after the other, so nothing
/// here needs a lock.
/// </summary>
public sealed class World
{
    /// <summary>Players of different worlds have different ids.</summary>
    private const int PlayersPerWorld = 100_000;

    private readonly Dictionary<long, Player> players = [];
    private readonly List<Module> modules = Handlers.MakeModules();
    private readonly Dictionary<ushort, Handler> handlers;
    private readonly States states;

    internal World(int id, Server server, SavedWorld? saved)
    {
        (Id, Server) = (id, server);
        Random = new Random(server.Settings.Seed + id);
        states = new States(saved?.States, Log);
        handlers = Handlers.Of(modules, Log);
        foreach (var player in saved?.Players ?? [])
        {
            players.Add(player.Id, new Player(this, player.Id, player.OpenId, player.States));
        }

        modules.ForEach(module => module.World = this);
        Each(module => module.Start());
    }

    /// <summary>Number of the game server.</summary>
    public int Id { get; }

    public WorldClock Clock => Server.Clock;

    /// <summary>For everything that is left to chance, so that a seed repeats it.</summary>
    public Random Random { get; }

    public Action<string> Log => Server.Settings.Log;

    public IReadOnlyCollection<Player> Players => players.Values;

    public IEnumerable<Player> Online => players.Values.Where(player => player.IsOnline);

    internal Server Server { get; }

    /// <summary>What a module knows about the world. The object is saved, under the name of its class.</summary>
    public T Get<T>()
        where T : class, new() => states.Get<T>();

    /// <summary>Another module, for what it offers to all.</summary>
    public T Module<T>()
        where T : Module => modules.OfType<T>().Single();

    public Player? Find(long id) => players.GetValueOrDefault(id);

    /// <summary>Sends a message to everybody who is there, or to those who are meant.</summary>
    public void Push<T>(T message, Func<Player, bool>? isFor = null)
        where T : IMessage
    {
        var frame = Frames.Write(T.Id, message);
        foreach (var player in Online.Where(player => isFor?.Invoke(player) ?? true))
        {
            player.Connection!.Send(frame);
        }
    }

    internal Player? Find(string openId) => players.Values.FirstOrDefault(player => player.OpenId == openId);

    /// <summary>The account's player in this world, who is born now if need be.</summary>
    internal Player PlayerOf(string openId)
    {
        if (Find(openId) is { } known)
        {
            return known;
        }

        var player = new Player(this, ((long)Id * PlayersPerWorld) + players.Count + 1, openId);
        players.Add(player.Id, player);
        return player;
    }

    internal void Enter(Player player) => Each(module => module.Enter(player));

    internal byte[]? Answer(Player player, Frame request)
    {
        if (handlers.TryGetValue(request.Id, out var handler))
        {
            return handler(player, request.Body);
        }

        Log($"Nobody answers request {request.Id}");
        return null;
    }

    internal void PushChanges()
    {
        foreach (var player in Online)
        {
            player.PushChanges();
        }
    }

    internal SavedWorld Save() =>
        new(states.Save(), [.. players.Values.Select(player => new SavedPlayer(player.Id, player.OpenId, player.Save()))]);

    internal bool Keep(Player player, sbyte sort, int id, int num) => modules.Exists(module => module.Keep(player, sort, id, num));

    /// <summary>A mistake in one module must not keep players out of the others.</summary>
    private void Each(Action<Module> call)
    {
        foreach (var module in modules)
        {
            try
            {
                call(module);
            }
            catch (Exception error)
            {
                Log($"{module.GetType().Name}: {error}");
            }
        }
    }
}

internal sealed record SavedWorld(Dictionary<string, JsonElement> States, List<SavedPlayer> Players);

internal sealed record SavedPlayer(long Id, string OpenId, Dictionary<string, JsonElement> States);
