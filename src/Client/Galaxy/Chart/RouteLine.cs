using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>A thin line with a glow as wide as the widget is high; dashed where the way is closed.</summary>
public sealed class RouteLine : Widget
{
    private const float Dash = 7, Thickness = 1.6f;

    private bool isDashed;

    public bool IsDashed
    {
        get => isDashed;
        set => Set(ref isDashed, value);
    }

    protected override void Draw(Pen pen)
    {
        var (box, colour) = (Box, Colour.Fade(0.85f * pen.Opacity));
        pen.Canvas.Line(box.Left, 0, box.Right, 0, colour.Fade(0.12f), Height * 0.75f);
        var (length, step) = isDashed ? (Dash, 2 * Dash) : (box.Width, box.Width + 1);
        for (var x = box.Left; x < box.Right; x += step)
        {
            pen.Canvas.Line(x, 0, MathF.Min(x + length, box.Right), 0, colour, Thickness);
        }
    }
}
