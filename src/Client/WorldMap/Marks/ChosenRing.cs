/*
 * Advances an angle in each frame and asks for a redraw, in which Draw turns the arcs by it.
 */
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>Four arcs that turn slowly around the chosen thing.</summary>
public sealed class ChosenRing : Widget
{
    private const float DegreesPerSecond = 360 / 12f;

    private float turn;

    protected override void Draw(Pen pen)
    {
        var unit = Node.ScreenUnit;
        pen.Canvas.Save();
        // The radius is divided by the same unit, so the ring still fits Width while fixed sizes
        // scale.
        pen.Canvas.Scale(unit);
        TargetMark.Draw(pen.Canvas, SKPoint.Empty, Width / 2 / unit, Colour.Fade(pen.Opacity), turn);
        pen.Canvas.Restore();
    }

    protected override void OnFrame()
    {
        turn = (turn + (DegreesPerSecond * Stage.Clock.Delta)) % 360;
        Node.Redraw();
    }
}
