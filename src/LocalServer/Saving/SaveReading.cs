using System.Collections;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Voidrim.LocalServer;

/// <summary>
/// How saves are read. A null where the code counts on an object, at whatever depth, is damage like a file that is cut off: otherwise
/// it would show in the middle of some request, when the good backup has long been overwritten.
/// </summary>
internal static class SaveReading
{
    /// <summary>Refuses nulls that do not belong there.</summary>
    public static readonly JsonSerializerOptions Whole = new(States.Json)
    {
        RespectNullableAnnotations = true, TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { RefuseNullItems } },
    };

    /// <summary>Refuses unknown members too.</summary>
    public static readonly JsonSerializerOptions Exact = new(Whole) { UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow };

    /// <summary>Leaves out such nulls and members: for a save that has no better backup.</summary>
    public static readonly JsonSerializerOptions Mending = new(States.Json)
    {
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { SkipNulls } },
    };

    /// <summary>Whether an exception says that the JSON does not fit its class.</summary>
    public static bool IsMisfit(Exception error) => error is JsonException or NotSupportedException or InvalidOperationException;

    /// <summary>Why a state or a timer can't be read whole; null if it can. Unknown members may come from another version.</summary>
    public static string? FaultOf(string key, JsonElement json)
    {
        if (SavedAttribute.ClassOf(key) is not { } type)
        {
            return null;
        }

        try
        {
            return Read(json, type) switch
            {
                null => $"\"{key}\" cannot be read: it holds nothing",
                PlannedTimers timers => timers.ById.Values.Select(timer => FaultOf(timer.Kind, timer.Record))
                    .FirstOrDefault(fault => fault is not null),
                _ => null,
            };
        }
        catch (Exception error) when (IsMisfit(error))
        {
            return $"\"{key}\" cannot be read: {error.Message}";
        }
    }

    /// <summary>The exact form comes first because the world will need what is prepared for it.</summary>
    private static object? Read(JsonElement json, Type type)
    {
        try
        {
            return json.Deserialize(type, Exact);
        }
        catch (JsonException)
        {
            return json.Deserialize(type, Whole);
        }
    }

    private static bool HoldsObjects(JsonTypeInfo type) =>
        type is { Kind: JsonTypeInfoKind.Enumerable or JsonTypeInfoKind.Dictionary, ElementType.IsValueType: false };

    private static void RefuseNullItems(JsonTypeInfo type)
    {
        if (HoldsObjects(type))
        {
            type.OnDeserialized = static items =>
            {
                foreach (var item in items is IDictionary dictionary ? dictionary.Values : (IEnumerable)items)
                {
                    _ = item ?? throw new JsonException("A list holds nothing where it should hold something.");
                }
            };
        }
    }

    private static void SkipNulls(JsonTypeInfo type)
    {
        foreach (var member in type.Properties.Where(member => !member.IsSetNullable))
        {
            if (member.Set is { } set)
            {
                member.Set = (owner, value) =>
                {
                    if (value is not null)
                    {
                        set(owner, value);
                    }
                };
            }
        }

        if (HoldsObjects(type))
        {
            type.OnDeserialized = RemoveNulls;
        }
    }

    private static void RemoveNulls(object items)
    {
        if (items is IDictionary dictionary)
        {
            dictionary.Keys.Cast<object>().Where(key => dictionary[key] is null).ToList().ForEach(dictionary.Remove);
        }
        else if (items is IList { IsFixedSize: false } list)
        {
            while (list.Contains(null))
            {
                list.Remove(null);
            }
        }
    }
}
