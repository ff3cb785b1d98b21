using System.Reflection;
using System.Text.Json;

namespace Voidrim.LocalServer;

/// <summary>A world's saved timers, and the modules' <c>OnTime</c> methods that take them.</summary>
internal sealed class Timers
{
    private readonly World world;
    private readonly Dictionary<string, (Module Module, MethodInfo Method, Type Record)> takers = [];

    public Timers(World world, IEnumerable<Module> modules)
    {
        this.world = world;
        foreach (var module in modules)
        {
            var methods = module.GetType().GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
            foreach (var method in methods.Where(method => method.Name == "OnTime"))
            {
                var record = method.GetParameters().Single().ParameterType;
                takers.Add(SavedAttribute.KeyOf(record), (module, method, record));
            }
        }
    }

    private PlannedTimers Planned => world.Get<PlannedTimers>();

    /// <summary>Puts the timers of a loaded world on the clock, the overdue ones in the order in which they fell due.</summary>
    public void Resume()
    {
        foreach (var (id, timer) in Planned.ById.OrderBy(entry => entry.Key))
        {
            world.Clock.At(timer.Time, () => Fire(id));
        }
    }

    /// <summary>The record is kept as JSON from the start, so a timer does the same with and without a restart.</summary>
    public void Plan(double time, object record)
    {
        var kind = SavedAttribute.KeyOf(record.GetType());
        if (!takers.ContainsKey(kind))
        {
            throw new InvalidOperationException($"No module has OnTime({record.GetType().Name}).");
        }

        Add(new(time, kind, JsonOf(record)));
    }

    public bool Has(object record)
    {
        var (kind, json) = (SavedAttribute.KeyOf(record.GetType()), JsonOf(record));
        return Planned.ById.Values.Any(timer => timer.Kind == kind && JsonElement.DeepEquals(timer.Record, json));
    }

    /// <summary>Hands the timers whose records name one of some players to the timers of another world.</summary>
    public void MoveTo(Timers other, HashSet<long> players)
    {
        bool NamesOne(JsonProperty member) =>
            member.Value.ValueKind == JsonValueKind.Number && member.Value.TryGetInt64(out var id) && players.Contains(id);
        foreach (var (id, timer) in Planned.ById.Where(entry => entry.Value.Record.EnumerateObject().Any(NamesOne)).ToList())
        {
            Planned.ById.Remove(id);
            other.Add(timer);
        }
    }

    private void Add(PlannedTimer timer)
    {
        var id = ++Planned.LastId;
        Planned.ById[id] = timer;
        world.Clock.At(timer.Time, () => Fire(id));
    }

    private static JsonElement JsonOf(object record) => JsonSerializer.SerializeToElement(record, record.GetType(), States.Json);

    /// <summary>A timer that nobody takes or that cannot be read stays in the save.</summary>
    private void Fire(long id)
    {
        // It may have moved to another world.
        if (!Planned.ById.TryGetValue(id, out var timer))
        {
            return;
        }

        if (!takers.TryGetValue(timer.Kind, out var taker))
        {
            world.Log($"No module takes the saved timer \"{timer.Kind}\"");
            return;
        }

        var record = timer.Record.Deserialize(taker.Record, States.Json);
        Planned.ById.Remove(id);
        taker.Method.Invoke(taker.Module, BindingFlags.DoNotWrapExceptions, null, [record], null);
    }
}

[Saved("timers")]
internal sealed class PlannedTimers
{
    public long LastId { get; set; }

    public Dictionary<long, PlannedTimer> ById { get; set; } = [];
}

internal sealed record PlannedTimer(double Time, string Kind, JsonElement Record);
