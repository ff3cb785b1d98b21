using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>Under a line that comes and goes by itself. It is solid, since it lies over other writing.</summary>
public static class ToastFace
{
    public const float Height = 48;

    private static readonly Part<SKColor> Part = new(Stretch.Across, new Edges(16, 0, 16, 0), 16, Paint);

    /// <param name="colour">Cyan for news, good for success, danger for a refusal.</param>
    public static void Draw(SKCanvas canvas, SKRect box, SKColor colour) => Part.Draw(canvas, box, colour);

    private static void Paint(SKCanvas canvas, SKRect box, SKColor colour)
    {
        var cut = box.Height < ButtonFace.Low ? Cut.Small : Cut.Large;
        using var shape = Cut.Path(box, cut);
        using var edge = Cut.Path(box.Shrink(0.5f), cut);
        canvas.Shadow(shape, 3, 12, 0.6f);
        canvas.Fill(shape, Colours.Deep.Mix(colour, 0.26f), Colours.Deep.Mix(colour, 0.16f));
        canvas.Outline(edge, colour);
    }
}
