namespace Voidrim.Engine;

/// <summary>
/// A named thing in the tree: a place, a set of components, and children in order. Names carry meaning and stay as given.
/// </summary>
public sealed partial class Node
{
    private readonly List<Node> children = [];
    private readonly List<Component> components = [];
    private bool active = true;

    public Node(string name, Node parent)
    {
        Name = name;
        Stage = parent.Stage;
        Attach(parent);
        IsShown = parent.IsShown;
    }

    internal Node(string name, Stage stage)
    {
        Name = name;
        Stage = stage;
        IsShown = true;
    }

    public string Name { get; set; }

    public Stage Stage { get; }

    public Node? Parent { get; private set; }

    public IReadOnlyList<Node> Children => children;

    public IReadOnlyList<Component> Components => components;

    /// <summary>False once the node is destroyed. Keep a reference, ask this: <c>if (Instance is { Alive: true })</c>.</summary>
    public bool Alive { get; private set; } = true;

    /// <summary>The node's own switch. It is on screen only if all its parents are active too: see <see cref="IsShown"/>.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active != value)
            {
                active = value;
                UpdateShown();
                MarkOrder();
            }
        }
    }

    /// <summary>Active, and so are all parents.</summary>
    public bool IsShown { get; private set; }

    /// <summary>Place among the siblings; later ones are drawn over earlier ones.</summary>
    public int Order
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is { } parent)
            {
                parent.children.Remove(this);
                parent.children.Insert(Math.Clamp(value, 0, parent.children.Count), this);
                MarkOrder();
            }
        }
    }

    /// <summary>Counts the calls of <see cref="Redraw"/>.</summary>
    internal int Revision { get; private set; }

    public void MoveFirst() => Order = 0;

    public void MoveLast() => Order = int.MaxValue;

    /// <param name="keepPlace">Stay where it is on the screen instead of keeping its position within the parent.</param>
    public void SetParent(Node parent, bool keepPlace = false)
    {
        var place = WorldPosition;
        MarkOrder();
        Parent?.children.Remove(this);
        Attach(parent);
        UpdateShown();
        MarkMoved();
        if (keepPlace)
        {
            WorldPosition = place;
        }
    }

    public override string ToString() => Parent is null || Parent.Parent is null ? Name : $"{Parent}/{Name}";

    private void Attach(Node parent)
    {
        Parent = parent;
        parent.children.Add(this);
        MarkOrder();
    }

    private void UpdateShown()
    {
        var shown = active && (Parent?.IsShown ?? true);
        if (IsShown == shown)
        {
            return;
        }

        IsShown = shown;
        for (var i = 0; i < components.Count; i++)
        {
            components[i].ShownChanged();
        }

        for (var i = 0; i < children.Count; i++)
        {
            children[i].UpdateShown();
        }
    }

    /// <summary>What is seen of this node has changed. The setters of all widgets see to that.</summary>
    public void Redraw()
    {
        Stage.NeedsDrawing |= IsShown;
        Revision++;
        for (var node = this; node is not null; node = node.Parent)
        {
            node.panel?.MarkChanged();
        }
    }

    /// <summary>What the panel above draws, or in which order, has changed.</summary>
    internal void MarkOrder()
    {
        Redraw();
        Stage.NeedsDrawing = true;
        for (var node = this; node is not null; node = node.Parent)
        {
            if (node.panel is { } panel)
            {
                panel.MarkOrder();

                // The panel itself is an item of the one above.
                if (node != this)
                {
                    return;
                }
            }
        }
    }
}
