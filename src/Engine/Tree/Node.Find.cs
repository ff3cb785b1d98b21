namespace Voidrim.Engine;

/// <summary>Looking things up. Hidden nodes are found too: most are looked up in order to be shown.</summary>
public sealed partial class Node
{
    /// <summary>A node below this one by its path, "a/b/c"; null if there is none.</summary>
    public Node? Find(string path)
    {
        var node = this;
        foreach (var part in path.AsSpan().Split('/'))
        {
            if (node.Child(path.AsSpan(part)) is not { } next)
            {
                return null;
            }

            node = next;
        }

        return node;
    }

    public T? Find<T>(string path)
        where T : class => Find(path)?.Get<T>();

    /// <summary>The first node of this name anywhere below, nearest to the root first.</summary>
    public Node? Search(string name)
    {
        if (Child(name) is { } child)
        {
            return child;
        }

        foreach (var next in children)
        {
            if (next.Search(name) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    public T? Get<T>()
        where T : class
    {
        foreach (var component in components)
        {
            if (component is T wanted)
            {
                return wanted;
            }
        }

        return null;
    }

    /// <summary>A component of a type known only by reflection.</summary>
    public Component? Get(Type type)
    {
        foreach (var component in components)
        {
            if (type.IsInstanceOfType(component))
            {
                return component;
            }
        }

        return null;
    }

    /// <summary>The component of this node or the nearest one above.</summary>
    public T? GetAbove<T>()
        where T : class
    {
        for (var node = this; node is not null; node = node.Parent)
        {
            if (node.Get<T>() is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>The component of this node or the first one below, depth first.</summary>
    public T? GetBelow<T>()
        where T : class
    {
        if (Get<T>() is { } own)
        {
            return own;
        }

        foreach (var child in children)
        {
            if (child.GetBelow<T>() is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>All components of a kind on this node and below it.</summary>
    public IEnumerable<T> AllBelow<T>()
        where T : class =>
        components.OfType<T>().Concat(children.SelectMany(child => child.AllBelow<T>()));

    private Node? Child(ReadOnlySpan<char> name)
    {
        foreach (var child in children)
        {
            if (name.SequenceEqual(child.Name))
            {
                return child;
            }
        }

        return null;
    }
}
