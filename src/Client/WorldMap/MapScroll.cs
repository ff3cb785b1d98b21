using System.Numerics;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Moves the map under the player's finger and lets it glide on. Drags count in units of the screen, the map in its own.</summary>
public sealed class MapScroll : Component, IDragTarget
{
    /// <summary>Share of the speed that is lost in a second, as a power of e.</summary>
    private const float Friction = 4;

    private const float LeastSpeed = 12;

    private Vector2 speed;
    private Vector2 moved;
    private bool isDragged;

    /// <summary>The map stops where it is.</summary>
    public void Stop()
    {
        speed = Vector2.Zero;
        Node.StopTweens();
    }

    public void DragStarted(Drag drag)
    {
        Stop();
        isDragged = true;
        moved = Vector2.Zero;
    }

    public void Dragged(Drag drag)
    {
        var way = drag.Delta * Common.mapSize;
        moved += way;
        Node.Position += way;
    }

    public void DragEnded(Drag drag) => isDragged = false;

    protected override void OnFrame()
    {
        var seconds = Stage.Clock.Delta;
        if (seconds <= 0)
        {
            return;
        }

        if (isDragged)
        {
            speed = Vector2.Lerp(speed, moved / seconds, 0.35f);
            moved = Vector2.Zero;
        }
        else if (speed != Vector2.Zero)
        {
            Node.Position += speed * seconds;
            speed *= MathF.Exp(-Friction * seconds);
            if (speed.Length() < LeastSpeed * Common.mapSize)
            {
                speed = Vector2.Zero;
            }
        }
    }
}
