namespace Voidrim.Engine;

/// <summary>Adding components and destroying nodes.</summary>
public sealed partial class Node
{
    /// <summary>The panel that this node carries: it is asked for on every change of the tree.</summary>
    private Panel? panel;

    /// <summary>It will be destroyed at the end of this frame.</summary>
    internal bool IsLeaving { get; private set; }

    public T Add<T>()
        where T : Component, new() => (T)Add(new T());

    /// <summary>Adds a component of a type known only by name or reflection.</summary>
    public Component Add(Type type) => Add((Component)Activator.CreateInstance(type)!);

    public T GetOrAdd<T>()
        where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>Destroys the node and all below it, now.</summary>
    public void DestroyNow()
    {
        if (!Alive || Parent is null)
        {
            return;
        }

        MarkOrder();
        Parent.children.Remove(this);
        End();
    }

    /// <summary>Destroys the node at the end of this frame. Lists leave it out from now on.</summary>
    public void Destroy()
    {
        IsLeaving = true;
        Stage.DestroyLater(this, 0);
    }

    /// <summary>Destroys the node after some seconds.</summary>
    public void Destroy(double after) => Stage.DestroyLater(this, after);

    /// <summary>Destroys all children, now.</summary>
    public void Clear()
    {
        while (children.Count > 0)
        {
            children[^1].DestroyNow();
        }
    }

    internal void Remove(Component component)
    {
        if (components.Remove(component))
        {
            component.End();
            panel = Get<Panel>();
            MarkOrder();
        }
    }

    private Component Add(Component component)
    {
        components.Add(component);
        component.Begin(this);
        if (component is Panel added)
        {
            panel ??= added;
        }

        if (component is PanelItem)
        {
            MarkOrder();
        }

        component.Create();
        return component;
    }

    internal void End()
    {
        Alive = false;
        IsShown = false;
        for (var i = 0; i < components.Count; i++)
        {
            components[i].End();
        }

        for (var i = 0; i < children.Count; i++)
        {
            children[i].End();
        }
    }
}
