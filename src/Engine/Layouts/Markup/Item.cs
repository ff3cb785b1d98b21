using System.Numerics;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine.Markup;

/// <summary>How an element places what is in it.</summary>
internal enum Flow
{
    /// <summary>Each for itself, one over the other.</summary>
    Free,
    Row,
    Column,
    Tiles,
}

/// <summary>What becomes of free room in a row or column.</summary>
internal enum Packing
{
    Start,
    Centre,
    End,
    Spread,
}

/// <summary>An element that has been read: what to make, and where it wants to be.</summary>
internal sealed class Item
{
    public required string Tag { get; init; }

    public required string At { get; init; }

    /// <summary>Only elements with a name take part in paths, and only they hold the nodes of what is in them.</summary>
    public string? Name { get; init; }

    /// <summary>Place in the template's list; a parent stands before its children.</summary>
    public required int Index { get; init; }

    /// <summary>The nearest element above that has a name.</summary>
    public required Item? Home { get; init; }

    public List<Item> Children { get; } = [];

    public List<Setter> NodeSetters { get; } = [];

    public List<Recipe> Components { get; } = [];

    public bool IsNode => Name is not null || Components.Count > 0 || Home is null;

    public Wish Across { get; init; }

    public Wish Down { get; init; }

    /// <summary>Share of the free room in a row or column; NaN if it isn't given.</summary>
    public float Grow { get; init; }

    /// <summary>Where the origin lies, in parts of the box, y counting up.</summary>
    public Vector2 Pivot { get; init; }

    public Flow Flow { get; init; }

    public Packing Packing { get; init; }

    public Edges Padding { get; init; }

    public Vector2 Gap { get; init; }

    public Vector2 Cell { get; init; }

    public int Columns { get; init; }

    /// <summary>Stands for a level of a path like "listBox/gridBox" and is as large as what is in it.</summary>
    public bool IsWrapper { get; init; }

    /// <summary>Where it is: "/AnchorCenter/confirmBt". An element without a name has one too, so that it is known again in a changed file.</summary>
    public required string Key { get; init; }

    /// <summary>Whether both make the same components.</summary>
    public bool IsLike(Item other) => Components.Select(recipe => recipe.Type).SequenceEqual(other.Components.Select(recipe => recipe.Type));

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
        var component = node.Add(Type);
        foreach (var setter in Setters)
        {
            setter.Set(component);
        }

        return component;
    }
}
