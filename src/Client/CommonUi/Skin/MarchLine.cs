using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client.CommonUi;

/// <summary>The way of a fleet: faint where it has been, marching arrows where it still has to go.</summary>
public static class MarchLine
{
    private const float Step = 22;

    /// <param name="share">How much of the way is done, 0 to 1.</param>
    /// <param name="beat">0 to 1; moves the arrows by one step, so the line flows.</param>
    public static void Draw(SKCanvas canvas, SKPoint from, SKPoint to, float share, SKColor colour, float beat = 0)
    {
        var way = to - from;
        var length = way.Length;
        canvas.Save();
        canvas.Translate(from.X, from.Y);
        canvas.RotateRadians(MathF.Atan2(way.Y, way.X));

        var fleet = length * share;
        canvas.Line(0, 0, fleet, 0, colour.Fade(0.25f), 2);
        canvas.Line(fleet, 0, length, 0, colour.Fade(0.22f), 8);
        using var arrow = Arrow();
        for (var x = fleet + (beat * Step); x < length - 6; x += Step)
        {
            canvas.Save();
            canvas.Translate(x, 0);
            canvas.Outline(arrow, colour, 2.5f);
            canvas.Restore();
        }

        canvas.Restore();
    }

    private static SKPath Arrow()
    {
        using var builder = new SKPathBuilder();
        builder.AddPoly([new(-5, -5), new(0, 0), new(-5, 5)], false);
        return builder.Detach();
    }
}
