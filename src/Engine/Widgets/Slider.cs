/*
 * Holds a value from 0 to 1, set by code, a press or a drag. The pointer's point goes through
 * MoveTo to the Value setter, which alone stores it and calls Changed.
 */
using System.Numerics;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>Chooses an amount by a grip on a track.</summary>
public sealed class Slider() : Control(float.NaN, SliderFace.Height), IDragTarget
{
    private float value;

    /// <summary>The value has changed, through the player or by code.</summary>
    public Action<float>? Changed { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float Value
    {
        get => value;
        set
        {
            // NaN would pass through Clamp and differ even from itself, so it becomes 0; 1.3
            // becomes 1.
            var next = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
            if (next != this.value)
            {
                // Stored first, so a listener that reads Value gets the new one.
                Set(ref this.value, next);
                Changed?.Invoke(next);
            }
        }
    }

    protected override bool Yields => false;

    void IDragTarget.Dragged(Drag drag) => MoveTo(drag.Position);

    protected internal override void Draw(Pen pen)
    {
        var saves = pen.Tint(Box, Colour);
        SliderFace.Draw(pen.Canvas, Box, value, State);
        pen.Untint(saves);
    }

    protected override void OnTouched()
    {
        base.OnTouched();
        if (Area.IsPressed)
        {
            MoveTo(Stage.Input.Position);
        }
    }

    private void MoveTo(Vector2 point)
    {
        // Holds off only the player; code can still set Value.
        if (!Disabled)
        {
            Value = SliderFace.ValueAt(Box, Node.FromWorld(point).X);
        }
    }
}
