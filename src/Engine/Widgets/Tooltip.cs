/*
 * Show sizes the box to an area's tip, places it beside that area within the stage and makes the
 * node active; Draw then paints the stored Text.
 */
using System.Numerics;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>The name of what the mouse rests on: above it, or below where the screen ends. It lies over everything.</summary>
public sealed class Tooltip : Widget
{
    private const float Padding = 12;
    private const float Gap = 8;
    private const float LineHeight = 32;
    private const float MostWidth = 560;

    public string Text { get; private set; } = "";

    internal void Show(TouchArea area)
    {
        var box = area.Box;
        // Box counts y downwards and the world upwards, hence the minus signs.
        var (top, bottom) = (area.Node.ToWorld(new(box.MidX, -box.Top)), area.Node.ToWorld(new(box.MidX, -box.Bottom)));
        Text = area.Tip;
        Size = new(MathF.Min(MostWidth, MathF.Ceiling(Write.Measure(Text, TextStyle.CaptionStrong)) + (2 * Padding)), LineHeight);
        var most = ((Stage.Size - Size) / 2) - new Vector2(Gap);
        var way = new Vector2(0, Gap + (Height / 2));
        // Both vectors above depend on the new Size. The centre stands 8 + 32 / 2 = 24 from the
        // area's edge; on a stage 1000 high it may reach (1000 - 32) / 2 - 8 = 476, so a top edge
        // above 452 sends it below.
        Node.Position = Vector2.Round(Vector2.Clamp((top + way).Y <= most.Y ? top + way : bottom - way, -most, most));
        Node.Active = true;
        Node.Redraw();
    }

    protected internal override void Draw(Pen pen)
    {
        ToastFace.Draw(pen.Canvas, Box, Colours.LineStrong);
        pen.Canvas.Text(Text, Box.Shrink(Padding, 0), TextStyle.CaptionStrong, Colours.Text, Align.Centre);
    }

    protected override void OnCreate() => Depth = int.MaxValue;
}
