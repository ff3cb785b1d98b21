using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>Four short arcs around the chosen thing on a map.</summary>
public static class TargetMark
{
    private const float Arc = 26;

    /// <param name="turn">In degrees; let it turn slowly.</param>
    public static void Draw(SKCanvas canvas, SKPoint centre, float radius, SKColor colour, float turn = 0)
    {
        using var shadow = Ink.Pen(Colours.Deep.Fade(0.6f), 5);
        using var pen = Ink.Pen(colour, 2.5f);
        var box = new SKRect(centre.X - radius, centre.Y - radius, centre.X + radius, centre.Y + radius);
        for (var quarter = 0; quarter < 4; quarter++)
        {
            var from = turn + 45 + (quarter * 90) - (Arc / 2);
            canvas.DrawArc(box, from, Arc, false, shadow);
            canvas.DrawArc(box, from, Arc, false, pen);
        }
    }
}
