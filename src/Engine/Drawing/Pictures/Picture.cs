using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>
/// What a name of a picture stands for: a ship, a symbol, the face of a button. It knows its natural size and draws itself
/// into any box; pictures of the widget skin stretch only where they may.
/// </summary>
public abstract class Picture(string name, float width, float height)
{
    public string Name => name;

    public float Width => width;

    public float Height => height;

    /// <summary>False while it is still being made in the background; until then it draws nothing.</summary>
    public virtual bool IsReady => true;

    /// <param name="colour">Tint and opacity; white leaves the picture as it is.</param>
    /// <param name="state">For pictures that answer to the pointer, such as the face of a button.</param>
    public abstract void Draw(Pen pen, SKRect box, SKColor colour, WidgetState state = WidgetState.Normal);

    /// <summary>Draws only what of the picture lies in a part of its box, such as the full half of a bar.</summary>
    public virtual void DrawPart(Pen pen, SKRect box, SKRect part, SKColor colour)
    {
        pen.Clip(part);
        Draw(pen, box, colour);
        pen.Unclip();
    }

    /// <summary>Repeats the picture from left to right, as high as the box.</summary>
    /// <param name="shift">How far the row has moved on, in pictures.</param>
    public virtual void DrawTiled(Pen pen, SKRect box, SKColor colour, float shift)
    {
        var step = width * box.Height / height;
        for (var x = box.Left + (step * (shift - MathF.Ceiling(shift))); x < box.Right; x += step)
        {
            var tile = SKRect.Create(x, box.Top, step, box.Height);
            DrawPart(pen, tile, SKRect.Intersect(tile, box), colour);
        }
    }
}
