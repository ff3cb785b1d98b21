/*
 * Fills fields marked with ChildAttribute with the nodes or components that their paths lead to,
 * starting at the component's own node. Of reads the fields of a class by reflection and gives
 * them to a Binding; Bind then looks up each path of each field and lets the BoundField write what
 * was found. Checker goes through the same Fields without any nodes, so what Find accepts and what
 * Checker accepts must stay in step.
 */
using System.Reflection;
using System.Text.RegularExpressions;

namespace Voidrim.Engine.Markup;

/// <summary>The fields of a class that stand for children of its node.</summary>
internal sealed partial class Binding
{
    private readonly List<BoundField> fields;

    private Binding(List<BoundField> fields) => this.fields = fields;

    public IReadOnlyList<BoundField> Fields => fields;

    /// <summary>Null for classes without such fields.</summary>
    public static Binding? Of(Type type) => Read(type) is { Count: > 0 } fields ? new(fields) : null;

    public void Bind(Component component)
    {
        foreach (var field in fields)
        {
            var found = new object?[field.Paths.Length];
            for (var i = 0; i < found.Length; i++)
            {
                found[i] = Find(component.Node, field.Paths[i], field.Type);
                // A missing child is only logged. The field is still set, to null or to an array
                // with null in that place.
                if (found[i] is null && !field.IsOptional)
                {
                    Log.Error($"{component}: there is no {field.Type.Name} \"{field.Paths[i]}\"");
                }
            }

            field.Set(component, found);
        }
    }

    /// <summary>Widgets must be in the layout; other components are added to the node on demand.</summary>
    public static bool IsAddedOnDemand(Type type) =>
        type.IsSubclassOf(typeof(Component)) && !type.IsSubclassOf(typeof(Widget)) && !type.IsAbstract;

    private static object? Find(Node from, string path, Type type)
    {
        var node = path.Length == 0 ? from : from.Find(path);
        // An empty path means the component's own node. A missing node stays null, but a missing
        // component is added if its type allows it, even for an optional field.
        return node is null || type == typeof(Node) ? node : node.Get(type) ?? (IsAddedOnDemand(type) ? node.Add(type) : null);
    }

    private static List<BoundField> Read(Type type)
    {
        var nullability = new NullabilityInfoContext();
        var found = new List<BoundField>();
        // The climb and DeclaredOnly belong together: reflection on a derived class leaves out
        // private fields of its base classes, and without DeclaredOnly inherited ones would turn
        // up once per level.
        for (var at = type; at is not null && at != typeof(Component); at = at.BaseType)
        {
            foreach (var field in at.GetFields(
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (field.GetCustomAttribute<ChildAttribute>() is { } child)
                {
                    // For an array the nullability of what it holds counts, so Label?[] is
                    // optional and Label[]? is not.
                    var info = nullability.Create(field);
                    found.Add(new BoundField(
                        field, Numbered(child.Path), (info.ElementType ?? info).ReadState is NullabilityState.Nullable));
                }
            }
        }

        return found;
    }

    /// <summary>"typeBt{1..4}" stands for four paths.</summary>
    private static string[] Numbered(string path)
    {
        var range = RangeInPath().Match(path);
        if (!range.Success)
        {
            return [path];
        }

        var (first, last) = (int.Parse(range.Groups[1].ValueSpan), int.Parse(range.Groups[2].ValueSpan));
        // Both ends count: {1..4} becomes Range(1, 4) and gives typeBt1 to typeBt4.
        return [.. Enumerable.Range(first, last - first + 1).Select(number => path.Replace(range.Value, $"{number}"))];
    }

    [GeneratedRegex(@"\{(\d+)\.\.(\d+)\}")]
    private static partial Regex RangeInPath();
}

/// <param name="IsOptional">The field, or what an array holds, may be null.</param>
internal sealed record BoundField(FieldInfo Field, string[] Paths, bool IsOptional)
{
    /// <summary>What is looked for on each child.</summary>
    public Type Type { get; } = Field.FieldType.GetElementType() ?? Field.FieldType;

    public void Set(Component component, object?[] found)
    {
        if (!Field.FieldType.IsArray)
        {
            Field.SetValue(component, found[0]);
            return;
        }

        // An object[] can't be stored in a field of type Label[], so the array is made with the
        // field's own element type.
        var array = Array.CreateInstance(Type, found.Length);
        found.CopyTo(array, 0);
        Field.SetValue(component, array);
    }
}
