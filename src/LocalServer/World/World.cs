using System.Buffers;
using System.Text.Json;
using Voidrim.Protocol;

namespace Voidrim.LocalServer;

/// <summary>
/// One game server's world: its players, its modules and what they know. Everything in it happens one after the other, so nothing
/// here needs a lock.
/// </summary>
public sealed partial class World
{
    /// <summary>Players of different worlds have different ids.</summary>
    private const int PlayersPerWorld = 100_000;

    /// <summary>Within a world's ids, the other commanders begin here.</summary>
    private const int FirstCommander = 90_001;

    private readonly Dictionary<long, Player> players = [], commanders = [];
    private readonly List<Module> modules = Handlers.MakeModules();
    private readonly Dictionary<Type, Module> modulesByClass;
    private readonly Dictionary<ushort, Handler> handlers;
    private readonly States states;
    private readonly Timers timers;

    internal World(int id, Server server, SavedWorld? saved)
    {
        Id = id;
        Server = server;
        modulesByClass = modules.ToDictionary(module => module.GetType());

        // With the seed alone, every start would bring the same offers and the same crates.
        Random = new Random(saved is null ? Seed : unchecked(Seed + Clock.Now));
        Calendar = new Calendar(this);
        states = new States(this, saved?.Upgrade(saved.States));
        timers = new Timers(this, modules);
        handlers = Handlers.Of(modules, Log);
        foreach (var player in saved?.Players ?? [])
        {
            var loaded = new Player(this, player.Id, player.OpenId, saved!.Upgrade(player.States));
            (Get<Departures>().Ids.Contains(player.Id) ? departed : loaded.IsCommander ? commanders : players).Add(player.Id, loaded);
        }

        modules.ForEach(module => module.World = this);
        timers.Resume();
        if (commanders.Count == 0)
        {
            Get<Founding>().Day = Clock.Today;
            new Settlers(this).Arrive();
        }

        if (saved?.Version < SavedWorld.CurrentVersion)
        {
            Each(module => module.Upgrade(saved.Version));
        }

        Each(module => module.Start());
        Clock.At(Clock.TodayEnds, BeginDay);
    }

    /// <summary>Number of the game server.</summary>
    public int Id { get; }

    public WorldClock Clock => Server.Clock;

    public Calendar Calendar { get; }

    /// <summary>Use it for all randomness, so that a seed repeats a world.</summary>
    public Random Random { get; }

    public Action<string> Log => Server.Settings.Log;

    /// <summary>The players who have an account.</summary>
    public IReadOnlyCollection<Player> Players => players.Values;

    /// <summary>The others, whom nobody plays: see <see cref="LocalServer.Commanders"/>.</summary>
    public IReadOnlyCollection<Player> Commanders => commanders.Values;

    public IEnumerable<Player> Everybody => players.Values.Concat(commanders.Values);

    public IEnumerable<Player> Online => players.Values.Where(player => player.IsOnline);

    internal Server Server { get; }

    internal int Seed => Server.Settings.Seed + Id;

    internal Ledger Ledger { get; } = new();

    internal IReadOnlyList<Module> Modules => modules;

    /// <summary>A state of the world: one object of a class marked <see cref="SavedAttribute"/>.</summary>
    public T Get<T>()
        where T : class, new() => states.Get<T>();

    /// <summary>The world's module of a class.</summary>
    public T Module<T>()
        where T : Module => (T)modulesByClass[typeof(T)];

    public Player? Find(long id) => Resident(id) ?? departed.GetValueOrDefault(id) ?? Counterpart(id);

    /// <summary>
    /// Sets a timer that is saved with the world: at that time the module with <c>OnTime</c> for the record's class gets it. The record
    /// holds ids, not objects. A timer cannot be cancelled, so <c>OnTime</c> first checks whether it still applies.
    /// </summary>
    public void Plan(double time, object timer) => timers.Plan(time, timer);

    /// <summary>
    /// Sets a timer unless one with the same record is set. For <see cref="Module.Start"/>, where something would stay under way for
    /// ever if a save had lost its timer.
    /// </summary>
    public void PlanIfMissing(double time, object timer)
    {
        if (!timers.Has(timer))
        {
            timers.Plan(time, timer);
        }
    }

    /// <summary>Does what may be refused outside a request, as for a computer player. False, and everything refunded, if it was.</summary>
    public bool Try(Action work)
    {
        try
        {
            return Ledger.RefundOnFailure(() =>
            {
                work();
                return true;
            });
        }
        catch (Refusal)
        {
            return false;
        }
    }

    /// <summary>Sends a message to all players who are online, or to those of them that the filter picks.</summary>
    public void Push<T>(T message, Func<Player, bool>? isFor = null)
        where T : IMessage
    {
        var frame = Frames.Write(T.Id, message);
        foreach (var player in Online.Where(player => isFor?.Invoke(player) ?? true))
        {
            player.Connection!.Send(frame);
        }
    }

    /// <summary>Makes a player the playground's far advanced commander. Each module adds its share once.</summary>
    public void FillPlayground(Player player) => EachOnce(player.Get<Entries>().PlaygroundFilled, module => module.FillPlayground, player);

    internal Module? FindModule(string? key) => modules.Find(module => module.Key == key);

    internal Player? Find(string openId) => players.Values.FirstOrDefault(player => player.OpenId == openId);

    /// <summary>The account's player in this world, made now if there is none.</summary>
    internal Player PlayerOf(string openId)
    {
        if (Find(openId) is { } known)
        {
            return known;
        }

        var number = players.Count + departed.Values.Count(gone => !gone.IsCommander) + 1;
        var player = new Player(this, ((long)Id * PlayersPerWorld) + number, openId);
        players.Add(player.Id, player);
        return player;
    }

    internal Player AddCommander()
    {
        var commander = new Player(this, ((long)Id * PlayersPerWorld) + FirstCommander + commanders.Count, openId: "");
        commanders.Add(commander.Id, commander);
        return commander;
    }

    internal void Enter(Player player)
    {
        // A player whose record could not be read is a newcomer again.
        if (player.Info.reg_time == 0)
        {
            player.Get<Entries>().Welcomed.Clear();
        }

        EachOnce(player.Get<Entries>().Welcomed, module => module.OnFirstEnter, player);
        if (Server.Settings.StartsAdvanced && Server.Accounts.Find(player.OpenId) is not null)
        {
            FillPlayground(player);
        }

        Each(module => module.Enter(player));
        Each(module => module.ShowRedPoints(player));
    }

    internal void BeginDayFor(Player player)
    {
        Each(module => module.OnNewDay(player));
        Each(module => module.ShowRedPoints(player));
    }

    internal byte[]? Answer(Player player, Frame request)
    {
        player.LastHeard = Clock.Now;
        if (handlers.TryGetValue(request.Id, out var handler))
        {
            if (request.Id != send_heart_beat.Id)
            {
                Server.SaveAfterRequest();
            }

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

    /// <summary>
    /// Brings the JSON of all states up to date; false if none has changed. Most commanders are not even looked at between two saves.
    /// </summary>
    internal bool Serialize(ArrayBufferWriter<byte> scratch, Utf8JsonWriter writer) =>
        Saved.Where(player => !player.IsCommander || player.States.IsTouched)
            .Aggregate(states.Serialize(scratch, writer), (isChanged, player) => player.States.Serialize(scratch, writer) || isChanged);

    internal WorldSnapshot Snapshot() =>
        new(Clock.Saved, states.Snapshot(), [.. Saved.Select(player => (player, AccountOf(player), player.States.Snapshot()))]);

    /// <summary>Calls a hook of every module. An exception in one is logged, and the others are still called.</summary>
    internal void Each(Action<Module> call)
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

    private string AccountOf(Player player) => JsonSerializer.Serialize(Server.Accounts.Find(player.OpenId), States.Json);

    private void BeginDay()
    {
        Clock.At(Clock.TodayEnds, BeginDay);
        Online.ToList().ForEach(BeginDayFor);
    }

    /// <summary>Only modules that override the hook are noted as done: one that gets it in a later version is called then.</summary>
    private void EachOnce(HashSet<string> done, Func<Module, Action<Player>> hookOf, Player player) => Each(module =>
    {
        var hook = hookOf(module);
        if (hook.Method.DeclaringType != typeof(Module) && done.Add(module.Key))
        {
            hook(player);
        }
    });
}
