using System.Numerics;

namespace Voidrim.Engine;

public enum PointerPhase
{
    Began,
    Moved,
    Still,
    Ended,
}

/// <summary>The mouse while a button is down, or a finger.</summary>
public sealed class Pointer(int id, Vector2 position)
{
    public int Id => id;

    public Vector2 Start { get; } = position;

    public Vector2 Position { get; internal set; } = position;

    public PointerPhase Phase { get; internal set; } = PointerPhase.Began;

    /// <summary>What was pressed.</summary>
    public TouchArea? Area { get; internal set; }

    /// <summary>Who follows the drag, once the pointer has left its place.</summary>
    public IDragTarget? Dragging { get; internal set; }

    internal bool HasMoved { get; set; }

    /// <summary>It was meant for what lay there before, so it may drag, but presses nothing.</summary>
    internal bool IsUnseen { get; set; }

    /// <summary>The listener was told of the press, so it must be told of the release in any case.</summary>
    internal bool IsTold { get; set; }
}
