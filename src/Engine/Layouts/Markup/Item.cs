using System.Numerics;

namespace Voidrim.Engine.Markup;

/// <summary>An element that has been read: what to make, and where it wants to be.</summary>
/// <param name="Tag">What it was called.</param>
/// <param name="Name">Only elements with a name take part in paths, and only they hold the nodes of what is in them.</param>
/// <param name="Key">
/// Where it is: "/AnchorCenter/confirmBt". An element without a name has one too, so that it is known again in a changed file.
/// </param>
/// <param name="Index">Place in the template's list; a parent stands before its children.</param>
/// <param name="Home">The nearest element above that has a name.</param>
internal sealed record Item(string Tag, string? Name, string Key, int Index, Item? Home, Place Place)
{
    public List<Item> Children { get; } = [];

    public List<Setter> NodeSetters { get; } = [];

    public List<Recipe> Components { get; } = [];

    public bool IsNode => Name is not null || Components.Count > 0 || Home is null;

    /// <summary>Stands for a level of a path like "listBox/gridBox" and is as large as what is in it.</summary>
    public bool IsWrapper { get; init; }

    /// <summary>It lies in a dialog, or in something else that follows its content: see <see cref="Arranger"/>.</summary>
    public bool IsSnug { get; init; }

    /// <summary>
    /// The one it is made with. Code may turn a label round afterwards, and the next fitting must not move the label for that.
    /// </summary>
    public Vector2? Pivot { get; set; }

    /// <summary>Whether both make the same components.</summary>
    public bool IsLike(Item other) =>
        Components.Select(recipe => recipe.Type).SequenceEqual(other.Components.Select(recipe => recipe.Type));

    /// <summary>Sets what an earlier version did not set, or otherwise.</summary>
    public void SetChanges(Item earlier, Node node)
    {
        Setter.SetChanges(NodeSetters, earlier.NodeSetters, node);
        for (var i = 0; i < Components.Count; i++)
        {
            if (node.Get(Components[i].Type) is { } component)
            {
                Setter.SetChanges(Components[i].Setters, earlier.Components[i].Setters, component);
            }
        }
    }
}

/// <summary>A component to make, and what to set on it.</summary>
internal sealed record Recipe(Type Type, List<Setter> Setters)
{
    /// <summary>Classes of the game find their children when they are created, so they come after them.</summary>
    public bool IsLate { get; } = Type.Assembly != typeof(Component).Assembly;

    public Component Make(Node node)
    {
        // The component may exist already: a button adds its own touch area.
        var component = node.Get(Type) ?? node.Add(Type);
        foreach (var setter in Setters)
        {
            setter.Set(component);
        }

        return component;
    }
}
