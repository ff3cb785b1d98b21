using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>A face in its frame: ranked for captains, cyan for players. Painted once per size.</summary>
public static class FaceFrame
{
    private static readonly Part<SKColor> Ground = new(Stretch.None, default, 4, PaintGround);
    private static readonly Part<SKColor> Rim = new(Stretch.None, default, 4, PaintRim);

    public static void Draw(SKCanvas canvas, SKRect box, Motif face, SKColor colour)
    {
        Ground.Draw(canvas, box, colour);
        canvas.Save();
        using (var shape = Cut.Path(box.Shrink(1)))
        {
            canvas.ClipPath(shape, antialias: true);
        }

        // Busts leave air around the head; in a small frame the face itself must be seen.
        face(canvas, box.Grow(box.Width * 0.12f).Moved(0, box.Height * 0.05f));
        canvas.Restore();
        Rim.Draw(canvas, box, colour);
    }

    private static void PaintGround(SKCanvas canvas, SKRect box, SKColor colour)
    {
        using var shape = Cut.Path(box);
        canvas.Fill(shape, Colours.Raised.Mix(colour, 0.12f), Colours.Raised.Mix(colour, 0.4f));
    }

    private static void PaintRim(SKCanvas canvas, SKRect box, SKColor colour)
    {
        using var edge = Cut.Path(box.Shrink(1));
        canvas.Outline(edge, Colours.Deep, 4);
        canvas.Outline(edge, colour, 2);
    }
}
