/*
 * Paints a portrait's surroundings in two separate passes, so that a caller can draw the picture
 * after DrawGround and before DrawRim. Both take a colour, which tints the ground and lines the
 * rim.
 */
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>The background behind a portrait and the frame over it.</summary>
public static class PortraitFace
{
    private static readonly Part<SKColor> Ground = new(Stretch.None, default, 4, PaintGround);
    private static readonly Part<SKColor> Rim = new(Stretch.None, default, 4, PaintRim);

    public static void DrawGround(SKCanvas canvas, SKRect box, SKColor colour) => Ground.Draw(canvas, box, colour);

    public static void DrawRim(SKCanvas canvas, SKRect box, SKColor colour) => Rim.Draw(canvas, box, colour);

    private static void PaintGround(SKCanvas canvas, SKRect box, SKColor colour)
    {
        using var shape = Cut.Path(box);
        canvas.Fill(shape, Colours.Raised.Mix(colour, 0.12f), Colours.Raised.Mix(colour, 0.4f));
    }

    private static void PaintRim(SKCanvas canvas, SKRect box, SKColor colour)
    {
        using var edge = Cut.Path(box.Shrink(1));
        // The wide dark line has to come first: the narrower coloured one covers its middle and
        // leaves 1 dark on either side.
        canvas.Outline(edge, Colours.Deep, 4);
        canvas.Outline(edge, colour, 2);
    }
}
