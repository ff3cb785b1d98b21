using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>The field of a formation, and the marks of the formations that use a tactic.</summary>
internal sealed class FormationLooks : Looks
{
    public FormationLooks()
    {
        this["FormationField"] = new(760, 480, (canvas, box, _) => Field(canvas, box));
        Pair(["UseImg_"], on => new(10, 10, (canvas, box, _) => canvas.Fill(box, on ? Colours.Cyan : Colours.Line)));
    }

    private static void Field(SKCanvas canvas, SKRect box)
    {
        const int Rings = 3;
        using var paint = new SKPaint { IsAntialias = true, Color = Colours.Cyan.Fade(0.05f) };
        canvas.DrawOval(box, paint);
        canvas.Line(box.Left, box.MidY, box.Right, box.MidY, Colours.Line);
        canvas.Line(box.MidX, box.Top, box.MidX, box.Bottom, Colours.Line);
        paint.IsStroke = true;
        for (var ring = 1; ring <= Rings; ring++)
        {
            (paint.Color, paint.StrokeWidth) = ring == Rings ? (Colours.LineStrong, 2) : (Colours.Line, 1);
            canvas.DrawOval(box.MidX, box.MidY, box.Width / 2 * ring / Rings, box.Height / 2 * ring / Rings, paint);
        }
    }
}
