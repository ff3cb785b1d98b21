/*
 * Paints one plate of a column through Part, in one of two ways. A chosen plate glows, has a cyan
 * stripe at the left and ignores the widget's state; any other gets a dark gradient that the state
 * lightens or darkens.
 */
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>One tab of a vertical tab column. Stretches horizontally only.</summary>
public static class TypePlate
{
    // Halfway between black and white to the eye: letters of either colour can be read on it.
    private static readonly SKColor Chosen = new(0xFF1F7CA8);
    private static readonly Part<(bool On, WidgetState State)> Part = new(Stretch.Across, new Edges(24, 0, 24, 0), 12, Paint);

    public static void Draw(SKCanvas canvas, SKRect box, bool on, WidgetState state = WidgetState.Normal) =>
        Part.Draw(canvas, box, (on, state));

    private static void Paint(SKCanvas canvas, SKRect box, (bool On, WidgetState State) look)
    {
        using var shape = Cut.Path(box, Cut.Large, Corners.BottomRight);
        using var edge = Cut.Path(box.Shrink(0.5f), Cut.Large, Corners.BottomRight);
        if (look.On)
        {
            canvas.Glow(shape, Colours.Cyan.Fade(0.35f), 12);
            canvas.Fill(shape, Chosen.Mix(SKColors.White, 0.04f), Chosen.Mix(SKColors.Black, 0.04f));
            canvas.Outline(edge, Colours.Cyan);
            canvas.Fill(box.FromLeft(4), Colours.Cyan);
            return;
        }

        // The sign gives the direction and the size gives the share: hover mixes in 0.1 of cyan,
        // pressed 0.1 of black. At 0 black is picked too, but with no share in the mix.
        var light = look.State switch
        {
            WidgetState.Hover => 0.1f,
            WidgetState.Pressed => -0.1f,
            _ => 0,
        };
        var (top, bottom) = (new SKColor(0xFF182C47), new SKColor(0xFF12213A));
        var towards = light > 0 ? Colours.Cyan : SKColors.Black;
        canvas.Fill(shape, top.Mix(towards, MathF.Abs(light)), bottom.Mix(towards, MathF.Abs(light)));
        // Disabled differs from normal only in this fainter edge.
        canvas.Outline(edge, Colours.Line.Fade(look.State is WidgetState.Disabled ? 0.4f : 0.9f));
    }
}
