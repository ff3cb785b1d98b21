namespace Voidrim.Engine;

/// <summary>
/// Gives drags that begin on its node, or below, to another list or map than the one around it. Taken off, it leaves them to
/// whoever is above.
/// </summary>
public sealed class DragForward : Component, IDragTarget
{
    private IDragTarget? dragging;

    public IDragTarget? Target { get; set; }

    public void DragStarted(Drag drag)
    {
        dragging = Target ?? Node.Parent?.GetAbove<IDragTarget>();
        dragging?.DragStarted(drag);
    }

    public void Dragged(Drag drag) => dragging?.Dragged(drag);

    public void DragEnded(Drag drag)
    {
        dragging?.DragEnded(drag);
        dragging = null;
    }

    /// <summary>Also in the middle of a drag: the same finger may go on to do something else.</summary>
    protected override void OnDestroy() => DragEnded(default);
}
