using System.Collections.Concurrent;
using System.Reflection;

namespace Voidrim.Engine.Markup;

/// <summary>Sets one property to a value that has been read already: no reflection when a window opens.</summary>
internal abstract class Setter(string attribute, string text)
{
    /// <summary>The same few attributes stand in every layout.</summary>
    private static readonly ConcurrentDictionary<(Type Owner, string Attribute), (Delegate Set, Type Type)?> Known = [];

    private string Attribute => attribute;

    protected string Text => text;

    /// <summary>Null if the type has no such property.</summary>
    /// <exception cref="FormatException">The text is no value for it.</exception>
    public static Setter? Find(Type owner, string attribute, string text, Layouts layouts)
    {
        if (Known.GetOrAdd((owner, attribute), static key => Open(key.Owner, key.Attribute)) is not var (set, type))
        {
            return null;
        }

        var value = Values.Read(type, text) ?? throw new FormatException(Values.Complaint(type, attribute, text));
        return type == typeof(string) && Layouts.IsTextKey(text)
            ? Make(typeof(Translated<>).MakeGenericType(owner), attribute, text, set, layouts)
            : Make(typeof(Fixed<,>).MakeGenericType(owner, type), attribute, text, set, value);
    }

    public static void SetChanges(List<Setter> setters, List<Setter> earlier, object owner)
    {
        foreach (var setter in setters)
        {
            if (!earlier.Exists(old => old.Attribute == setter.Attribute && old.Text == setter.Text))
            {
                setter.Set(owner);
            }
        }
    }

    public abstract void Set(object owner);

    private static Setter Make(Type type, params object[] arguments) => (Setter)Activator.CreateInstance(type, arguments)!;

    private static (Delegate Set, Type Type)? Open(Type owner, string attribute)
    {
        var properties = owner.GetProperties(BindingFlags.Public | BindingFlags.Instance)
            .Where(property => property.SetMethod is { IsPublic: true });

        // "picture" for PictureName: what a layout gives is always a name.
        var found = properties.Where(property => IsNamed(property, attribute) || IsNamed(property, $"{attribute}Name"))
            .MinBy(property => property.Name.Length);
        return found is null
            ? null
            : (found.SetMethod!.CreateDelegate(typeof(Action<,>).MakeGenericType(owner, found.PropertyType)), found.PropertyType);
    }

    private static bool IsNamed(PropertyInfo property, string name) =>
        string.Equals(property.Name, name, StringComparison.OrdinalIgnoreCase);

    private sealed class Fixed<TOwner, TValue>(string attribute, string text, Action<TOwner, TValue> set, TValue value)
        : Setter(attribute, text)
    {
        public override void Set(object owner) => set((TOwner)owner, value);
    }

    /// <summary>Looked up at each opening, because the player may have changed the language.</summary>
    private sealed class Translated<TOwner>(string attribute, string text, Action<TOwner, string> set, Layouts layouts)
        : Setter(attribute, text)
    {
        public override void Set(object owner) => set((TOwner)owner, layouts.Texts(Text));
    }
}
