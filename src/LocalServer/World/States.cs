using System.Text.Encodings.Web;
using System.Text.Json;

namespace Voidrim.LocalServer;

/// <summary>
/// What the modules know about a player or a world: one object of each class, made when it is first asked for, and saved as JSON under
/// the name of its class.
/// </summary>
internal sealed class States(Dictionary<string, JsonElement>? saved, Action<string> log)
{
    public static readonly JsonSerializerOptions Json = new()
    {
        IncludeFields = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    private readonly Dictionary<string, JsonElement> saved = saved ?? [];
    private readonly Dictionary<Type, object> live = [];

    public T Get<T>()
        where T : class, new()
    {
        if (!live.TryGetValue(typeof(T), out var state))
        {
            live[typeof(T)] = state = Load<T>() ?? new T();
        }

        return (T)state;
    }

    public Dictionary<string, JsonElement> Save()
    {
        foreach (var (type, state) in live)
        {
            saved[type.FullName!] = JsonSerializer.SerializeToElement(state, type, Json);
        }

        return saved;
    }

    private T? Load<T>()
        where T : class
    {
        try
        {
            return saved.TryGetValue(typeof(T).FullName!, out var element) ? element.Deserialize<T>(Json) : null;
        }
        catch (JsonException error)
        {
            log($"The saved {typeof(T).Name} cannot be read and begins anew: {error.Message}");
            return null;
        }
    }
}
