/*
 * Draws a row of five star icons, amber for the first ones up to the filled count; above five
 * lights them all, zero or less none.
 */
using Material.Icons;
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>Five small stars; how far something has been raised.</summary>
public static class Stars
{
    private const int Count = 5;
    private const float Step = 18;

    public static void Draw(SKCanvas canvas, SKPoint corner, int filled)
    {
        for (var i = 0; i < Count; i++)
        {
            var star = Motifs.Icon(MaterialIconKind.Star, i < filled ? Colours.Amber : Colours.Line);
            star(canvas, SKRect.Create(corner.X + (i * Step), corner.Y, 18, 18));
        }
    }
}
