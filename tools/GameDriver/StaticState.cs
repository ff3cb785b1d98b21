using System.Collections;
using System.Reflection;
using Voidrim.Client;
using Voidrim.Engine;

namespace Voidrim.Driver;

/// <summary>
/// The client's static fields as they are when the program starts, so that no game inherits anything from the one before. The log is
/// among them: it says some faults only once, and each game has to hear of its own.
/// </summary>
internal sealed class StaticState
{
    private const BindingFlags Declared = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>These wire themselves up once for the process; leaving the session clears them.</summary>
    private static readonly Type[] Kept = [typeof(Net), typeof(SocketComply)];

    private static readonly MethodInfo Clone = typeof(object).GetMethod(nameof(MemberwiseClone), Declared | BindingFlags.Instance)!;

    private readonly Dictionary<FieldInfo, object?> first = typeof(Common).Assembly.GetTypes().Except(Kept)
        .Where(type => type.Namespace == typeof(Common).Namespace && !type.ContainsGenericParameters && !type.Name.StartsWith('<'))
        .Append(typeof(Log))
        .SelectMany(type => type.GetFields(Declared | BindingFlags.Static))
        .Where(field => !field.IsLiteral)
        .Where(field => !field.IsInitOnly || field.GetValue(null) is IEnumerable items && !items.GetEnumerator().MoveNext())
        .ToDictionary(field => field, field => Copy(field.GetValue(null)));

    public IEnumerable<FieldInfo> Fields => first.Keys;

    public void Restore()
    {
        foreach (var (field, value) in first)
        {
            if (field.IsInitOnly)
            {
                // A collection that began empty.
                field.FieldType.GetMethod(nameof(IList.Clear), Type.EmptyTypes)?.Invoke(field.GetValue(null), null);
            }
            else
            {
                field.SetValue(null, Copy(value));
            }
        }
    }

    /// <summary>A deep copy of arrays, collections and the game's own objects.</summary>
    private static object? Copy(object? value)
    {
        if (value is null or string or ValueType or Delegate)
        {
            return value;
        }

        if (value is Array array)
        {
            var items = (Array)array.Clone();
            for (var i = 0; items.Rank == 1 && i < items.Length; i++)
            {
                items.SetValue(Copy(items.GetValue(i)), i);
            }

            return items;
        }

        if (value is not IEnumerable && value.GetType().Namespace?.StartsWith(nameof(Voidrim), StringComparison.Ordinal) is not true)
        {
            return value;
        }

        var copy = Clone.Invoke(value, null);
        foreach (var field in value.GetType().GetFields(Declared | BindingFlags.Instance))
        {
            field.SetValue(copy, Copy(field.GetValue(value)));
        }

        return copy;
    }
}
