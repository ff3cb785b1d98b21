using System.Numerics;

namespace Voidrim.Engine;

/// <summary>Where the node is. x goes right, y up, the origin is the parent's origin; turns are degrees, counterclockwise.</summary>
public sealed partial class Node
{
    private Vector2 position;
    private Vector2 scale = Vector2.One;
    private float turn;
    private float alpha = 1;
    private Matrix3x2 squeeze = Matrix3x2.Identity;
    private Matrix3x2 world;

    /// <summary>If a node's matrix is stale, so are those of all nodes below it.</summary>
    private bool isStale = true;

    public Vector2 Position
    {
        get => position;
        set
        {
            if (position != value)
            {
                position = value;
                MarkMoved();
            }
        }
    }

    public float X
    {
        get => position.X;
        set => Position = position with { X = value };
    }

    public float Y
    {
        get => position.Y;
        set => Position = position with { Y = value };
    }

    public Vector2 Scale
    {
        get => scale;
        set
        {
            if (scale != value)
            {
                scale = value;
                MarkMoved();
            }
        }
    }

    public float Turn
    {
        get => turn;
        set
        {
            if (turn != value)
            {
                turn = value;
                MarkMoved();
            }
        }
    }

    /// <summary>Turns its right side to a direction, as its parent sees it.</summary>
    public void Face(Vector2 way) => Turn = float.RadiansToDegrees(MathF.Atan2(way.Y, way.X));

    /// <summary>Opacity of the node and all below it.</summary>
    public float Alpha
    {
        get => alpha;
        set
        {
            if (alpha != value)
            {
                alpha = value;
                RedrawPlace();
            }
        }
    }

    /// <summary>From the node's own units to the canvas of 1334 × 750, whose origin is the middle of the screen.</summary>
    public Matrix3x2 World
    {
        get
        {
            if (isStale)
            {
                var local = squeeze * Matrix3x2.CreateScale(scale);
                if (turn != 0)
                {
                    local *= Matrix3x2.CreateRotation(turn * MathF.PI / 180);
                }

                local.Translation = position;
                world = Parent is null ? local : local * Parent.World;
                isStale = false;
            }

            return world;
        }
    }

    public Vector2 WorldPosition
    {
        get => World.Translation;
        set => Position = Parent?.FromWorld(value) ?? value;
    }

    public Vector2 ToWorld(Vector2 local) => Vector2.Transform(local, World);

    public Vector2 FromWorld(Vector2 point) =>
        Matrix3x2.Invert(World, out var inverse) ? Vector2.Transform(point, inverse) : Vector2.Zero;

    /// <summary>Makes it smaller around a point of its own, while it is pressed. Its scale stays what the game has set.</summary>
    internal void Squeeze(float size, Vector2 around)
    {
        squeeze = Matrix3x2.CreateScale(size, around);
        MarkMoved();
    }

    /// <summary>A panel is moved and faded as a whole: what it holds needs no drawing for that.</summary>
    private void RedrawPlace()
    {
        if (panel is null)
        {
            Redraw();
        }
        else if (Parent is not null)
        {
            Parent.Redraw();
        }
        else
        {
            Stage.Redraw();
        }
    }

    private void MarkMoved()
    {
        RedrawPlace();
        MarkStale();
    }

    private void MarkStale()
    {
        if (isStale)
        {
            return;
        }

        isStale = true;
        for (var i = 0; i < children.Count; i++)
        {
            children[i].MarkStale();
        }
    }
}
