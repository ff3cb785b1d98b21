using System.Buffers;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Voidrim.LocalServer;

/// <summary>
/// The states of a player or a world: one object of each class, made when it is first asked for, and saved as JSON under its
/// <see cref="SavedAttribute">key</see>. Saved states that nobody asks for are written back as they were read.
/// </summary>
internal sealed class States(World world, Dictionary<string, JsonElement>? loaded)
{
    public static readonly JsonSerializerOptions Json = new()
    {
        IncludeFields = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    private readonly Dictionary<string,
        StateJson> saved = loaded?.ToDictionary(entry => entry.Key, entry => new StateJson(entry.Key, entry.Value)) ?? [];
    private readonly Dictionary<Type, object> live = [];
    private readonly HashSet<string> unsavable = [];

    /// <summary>Some state has been asked for since the last <see cref="Serialize"/>.</summary>
    public bool IsTouched { get; private set; }

    public T Get<T>()
        where T : class, new()
    {
        IsTouched = true;
        if (!live.TryGetValue(typeof(T), out var state))
        {
            live[typeof(T)] = state = Load<T>() ?? new T();
        }

        if (state is DailyState daily && daily.Day != world.Clock.Today)
        {
            live[typeof(T)] = state = new T();
            ((DailyState)state).Day = world.Clock.Today;
        }

        return (T)state;
    }

    /// <summary>Brings the JSON of all states up to date. A state that cannot be written keeps the JSON that it last had.</summary>
    /// <returns>Whether anything has changed since the last call.</returns>
    public bool Serialize(ArrayBufferWriter<byte> scratch, Utf8JsonWriter writer)
    {
        var isChanged = false;
        IsTouched = false;
        foreach (var (type, state) in live)
        {
            var key = SavedAttribute.KeyOf(type);
            scratch.ResetWrittenCount();
            writer.Reset();
            try
            {
                JsonSerializer.Serialize(writer, state, type, Json);
            }
            catch (Exception error)
            {
                if (unsavable.Add(key))
                {
                    world.Log($"The state \"{key}\" cannot be saved: {error}");
                    world.Server.Files.Tell(SaveNotice.PartNotSaved);
                }

                continue;
            }

            unsavable.Remove(key);
            if (!saved.TryGetValue(key, out var json))
            {
                saved[key] = json = new StateJson(key);
            }

            isChanged |= json.Update(scratch.WrittenSpan);
        }

        return isChanged;
    }

    /// <summary>The JSON of all states. Only <see cref="Serialize"/> changes it, so it can be written while the world goes on.</summary>
    public StateJson[] Snapshot() => [.. saved.Values];

    /// <summary>A copy of all states as they are now, from which another world can load them.</summary>
    public Dictionary<string, JsonElement> Copy()
    {
        var copy = live.ToDictionary(
            state => SavedAttribute.KeyOf(state.Key), state => JsonSerializer.SerializeToElement(state.Value, state.Key, Json));
        foreach (var (key, json) in saved.Where(entry => !copy.ContainsKey(entry.Key)))
        {
            copy[key] = JsonElement.Parse(json.Bytes);
        }

        return copy;
    }

    private static bool TryRead<T>(StateJson json, JsonSerializerOptions options, out T? state, out string? problem)
        where T : class
    {
        try
        {
            state = JsonSerializer.Deserialize<T>(json.Bytes, options);
            problem = state is null ? "It holds nothing." : null;
        }
        catch (Exception error) when (SaveReading.IsMisfit(error))
        {
            (state, problem) = (null, error.Message);
        }

        return problem is null;
    }

    private T? Load<T>()
        where T : class
    {
        var key = SavedAttribute.KeyOf(typeof(T));
        if (live.Keys.FirstOrDefault(type => SavedAttribute.KeyOf(type) == key) is { } other)
        {
            throw new InvalidOperationException(
                $"{typeof(T).Name} and {other.Name} would overwrite each other: both are saved as \"{key}\".");
        }

        if (!saved.TryGetValue(key, out var json))
        {
            return null;
        }

        if (TryRead(json, SaveReading.Exact, out T? state, out var problem))
        {
            return state;
        }

        var aside = Enumerable.Range(1, int.MaxValue).Select(number => $"{key}.unreadable-{number}")
            .First(name => !saved.ContainsKey(name));
        (saved[aside] = new StateJson(aside)).Update(json.Bytes);
        var isPartlyRead = TryRead(json, SaveReading.Mending, out state, out _);
        var outcome = isPartlyRead ? "goes on without what is unknown or missing" : "begins anew";
        world.Log($"The saved state \"{key}\" cannot be read. It stays in the save as \"{aside}\" and {outcome}: {problem}");
        if (!isPartlyRead)
        {
            world.Server.Files.Tell(SaveNotice.PartUnreadable);
        }

        return state;
    }
}
