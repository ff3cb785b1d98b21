using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client.CommonUi;

/// <summary>The whole battlefield in a corner: one point per ship, and the part in view.</summary>
public static class MiniMap
{
    /// <param name="ships">Places from 0 to 1 on the battlefield.</param>
    /// <param name="view">The part in view, from 0 to 1.</param>
    public static void Draw(SKCanvas canvas, SKRect box, IEnumerable<(SKPoint Place, SKColor Colour, bool Large)> ships, SKRect view)
    {
        PanelFace.Draw(canvas, box, PanelKind.Inset);
        var field = box.Shrink(8);
        canvas.Line(field.MidX, field.Top, field.MidX, field.Bottom, Colours.Line.Fade(0.6f));
        canvas.Line(field.Left, field.MidY, field.Right, field.MidY, Colours.Line.Fade(0.6f));

        foreach (var (place, colour, large) in ships)
        {
            using var paint = new SKPaint { Color = colour, IsAntialias = true };
            canvas.DrawCircle(field.Left + (place.X * field.Width), field.Top + (place.Y * field.Height), large ? 4.5f : 3, paint);
        }

        var seen = SKRect.Create(
            field.Left + (view.Left * field.Width), field.Top + (view.Top * field.Height), view.Width * field.Width, view.Height * field.Height);
        using var pen = Ink.Pen(Colours.Text.Fade(0.7f), 1.5f);
        canvas.DrawRect(seen, pen);
    }
}
