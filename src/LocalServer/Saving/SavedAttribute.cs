using System.Collections.Concurrent;
using System.Reflection;
using Voidrim.Protocol;

namespace Voidrim.LocalServer;

/// <summary>The key under which a state or a timer stands in saves. The class may be renamed at will; the key must never change.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class SavedAttribute(string key) : Attribute
{
    private static readonly ConcurrentDictionary<Type, string> Keys = new() { [typeof(proto_user_info)] = "info" };

    private static readonly Lazy<Dictionary<string, Type>> Classes = new(() => typeof(SavedAttribute).Assembly.GetTypes()
        .Where(type => type.IsDefined(typeof(SavedAttribute))).Append(typeof(proto_user_info)).ToDictionary(KeyOf));

    public string Key => key;

    /// <summary>Null if a save has it from another version.</summary>
    internal static Type? ClassOf(string key) => Classes.Value.GetValueOrDefault(key);

    internal static string KeyOf(Type type) => Keys.GetOrAdd(type, static type =>
        type.GetCustomAttribute<SavedAttribute>()?.Key
            ?? throw new InvalidOperationException($"{type.Name} is saved, so it needs [Saved(\"key\")]."));
}
