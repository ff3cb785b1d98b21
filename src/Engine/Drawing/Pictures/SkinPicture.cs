using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>A picture from the widget skin: it stretches as the skin allows, and shows that it is touched.</summary>
/// <param name="paint">Draws it into a box in a state.</param>
public sealed class SkinPicture(string name, float width, float height, Action<SKCanvas, SKRect, WidgetState> paint)
    : Picture(name, width, height)
{
    /// <summary>The colour of a button's word on it, where that is not the usual one: an unchosen tab's is muted.</summary>
    public SKColor? Letters { get; init; }

    public override void Draw(Pen pen, SKRect box, SKColor colour, WidgetState state)
    {
        var dye = pen.Tint(box, colour);
        paint(pen.Canvas, box, state);
        pen.Untint(dye);
    }
}
