using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>The background of a menu tile: an icon with its name, without a heavy frame.</summary>
public static class TileFace
{
    private static readonly Part<WidgetState> Part = new(Stretch.Both, new Edges(20), 8, Paint);

    public static void Draw(SKCanvas canvas, SKRect box, WidgetState state) => Part.Draw(canvas, box, state);

    private static void Paint(SKCanvas canvas, SKRect box, WidgetState state)
    {
        using var shape = Cut.Path(box);
        canvas.Fill(shape, new SKColor(0xFF132742), new SKColor(0xFF0B1626));
        if (state is WidgetState.Pressed or WidgetState.Hover)
        {
            canvas.Fill(shape, Colours.Cyan.Fade(0.12f));
        }

        Frame.Rim(canvas, box, Colours.Line.Fade(0.8f));
    }
}
