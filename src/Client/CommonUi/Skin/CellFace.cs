/*
 * Paints three overlays for a goods cell, each independent of the others. Every Draw method goes
 * through a static Part that names its paint method, and none takes a state: whether a cell is
 * locked or chosen is decided by the caller, who draws the overlay or leaves it out.
 */
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>The overlays of a goods cell: a shade behind the number, a lock, and the glow of the chosen cell.</summary>
public static class CellFace
{
    private const float Foot = 32;
    private static readonly Part FootPart = new(Stretch.Across, new Edges(16, 0, 16, 0), 0, PaintFoot);
    private static readonly Part LockPart = new(Stretch.Both, new Edges(16), 0, PaintLock);
    private static readonly Part ChosenPart = new(Stretch.Both, new Edges(24), 14, PaintChosen);

    public static void DrawFoot(SKCanvas canvas, SKRect box) => FootPart.Draw(canvas, box);

    public static void DrawLock(SKCanvas canvas, SKRect box) => LockPart.Draw(canvas, box);

    public static void DrawChosen(SKCanvas canvas, SKRect box) => ChosenPart.Draw(canvas, box);

    private static void PaintFoot(SKCanvas canvas, SKRect box)
    {
        using var shape = Cut.Path(box.Shrink(2));
        canvas.ClipPath(shape, antialias: true);
        // Starts fully clear, so the shade has no visible upper edge.
        canvas.Fill(box.FromBottom(Foot), Colours.Deep.Fade(0), Colours.Deep.Fade(0.85f));
    }

    private static void PaintLock(SKCanvas canvas, SKRect box)
    {
        using var shape = Cut.Path(box);
        // Only dims the cell, and draws no symbol.
        canvas.Fill(shape, Colours.Deep.Fade(0.66f));
    }

    private static void PaintChosen(SKCanvas canvas, SKRect box)
    {
        using var shape = Cut.Path(box);
        // Glow first, so that the crisp outline lies over it; the 14 matches the one given to
        // ChosenPart.
        canvas.Glow(shape, Colours.Cyan.Fade(0.9f), 14);
        using var edge = Cut.Path(box.Shrink(1));
        canvas.Outline(edge, Colours.Cyan, 2);
    }
}
