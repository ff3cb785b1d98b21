using System.Numerics;

namespace Voidrim.Engine;

/// <summary>
/// Lets the player drag its node. While it moves it lies above its neighbours; let go, it tells where it was dropped and returns
/// to its place.
/// </summary>
public sealed class DragItem : Component, IDragTarget
{
    private const int Raised = 10_000;

    private Panel? raised;
    private Vector2 place;
    private Vector2 grip;

    public Action<Node>? Started { get; set; }

    /// <summary>Called while the node is still where it was dropped.</summary>
    public Action<Node>? Ended { get; set; }

    /// <summary>Turns the position that the pointer asks for into one that is allowed.</summary>
    public Func<Vector2, Vector2>? Limit { get; set; }

    /// <summary>Whether it goes back to its place in the end.</summary>
    public bool Returns { get; set; } = true;

    public void DragStarted(Drag drag)
    {
        place = Node.Position;
        grip = Node.WorldPosition - drag.Start;
        raised = Node.Get<Panel>() ?? Node.Add<Panel>();
        raised.Depth += Raised;
        Started?.Invoke(Node);
    }

    public void Dragged(Drag drag)
    {
        var wanted = Node.Parent!.FromWorld(drag.Position + grip);
        Node.Position = Limit?.Invoke(wanted) ?? wanted;
    }

    public void DragEnded(Drag drag)
    {
        Ended?.Invoke(Node);
        if (raised is { Alive: true } panel)
        {
            panel.Depth -= Raised;
        }

        raised = null;
        if (Returns && Node.Alive)
        {
            Node.Position = place;
        }
    }
}
