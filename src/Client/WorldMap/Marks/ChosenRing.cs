using SkiaSharp;
using Voidrim.Client.CommonUi;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Four arcs that turn slowly around the chosen thing.</summary>
public sealed class ChosenRing : Widget
{
    private const float DegreesPerSecond = 360 / 12f;

    private float turn;

    protected override void Draw(Pen pen)
    {
        // Its lines stay as thick on every zoom.
        var zoom = Common.mapSize;
        pen.Canvas.Save();
        pen.Canvas.Scale(zoom);
        TargetMark.Draw(pen.Canvas, SKPoint.Empty, Width / 2 / zoom, Colour, turn);
        pen.Canvas.Restore();
    }

    protected override void OnFrame()
    {
        turn = (turn + (DegreesPerSecond * Stage.Clock.Delta)) % 360;
        Node.Redraw();
    }
}
