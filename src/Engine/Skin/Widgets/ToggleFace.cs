/*
 * Paints a switch of fixed size from two facts, on or off and the widget's state. Draw places the
 * box at a corner and passes both through Part to Paint, which layers track, outline and knob.
 */
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>An on/off switch. Fixed size.</summary>
public static class ToggleFace
{
    public static readonly SKSize Size = new(64, 32);
    private static readonly Part<(bool On, WidgetState State)> Part = new(Stretch.None, default, 10, Paint);

    public static void Draw(SKCanvas canvas, SKPoint corner, bool on, WidgetState state = WidgetState.Normal) =>
        Part.Draw(canvas, SKRect.Create(corner, Size), (on, state));

    private static void Paint(SKCanvas canvas, SKRect box, (bool On, WidgetState State) look)
    {
        var alive = look.State is not WidgetState.Disabled;
        using var track = Cut.Path(box, Cut.Small);
        // A disabled switch gets the dull track even when on; only the side of the knob still
        // tells its setting.
        if (look.On && alive)
        {
            canvas.Glow(track, Colours.Cyan.Fade(0.35f), 10);
            canvas.Fill(track, new SKColor(0xFF14608A), new SKColor(0xFF1F86B8));
        }
        else
        {
            canvas.Fill(track, Colours.Well);
        }

        using (var edge = Cut.Path(box.Shrink(0.5f), Cut.Small))
        {
            canvas.Outline(edge, look.On && alive ? Colours.Cyan : Colours.Line);
        }

        // Each half is 32 square and loses 4 on every side, which leaves a knob of 24: from 36 to
        // 60 when on, from 4 to 28 when off.
        var knobBox = (look.On ? box.FromRight(32) : box.FromLeft(32)).Shrink(4);
        using var knob = Cut.Path(knobBox, 5);
        canvas.Shadow(knob, 1, 4, 0.5f);
        if (alive)
        {
            canvas.Fill(knob, SKColors.White, look.On ? new SKColor(0xFFBFEBFF) : new SKColor(0xFF8BA3BE));
        }
        else
        {
            canvas.Fill(knob, new SKColor(0xFF33496A));
        }
    }
}
