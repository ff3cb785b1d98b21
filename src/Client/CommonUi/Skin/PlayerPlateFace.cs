using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>Under who the player is, at the top left of every main screen.</summary>
public static class PlayerPlateFace
{
    public static readonly SKSize Size = new(328, 88);
    private static readonly Part Part = new(Stretch.None, default, 8, Paint);

    public static void Draw(SKCanvas canvas, SKRect box) => Part.Draw(canvas, box);

    /// <summary>The plate fades out to the right, so it does not fence off the world behind it.</summary>
    private static void Paint(SKCanvas canvas, SKRect box)
    {
        using var shape = Cut.Path(box);
        canvas.FillAcross(shape, Colours.Panel, Colours.Panel, Colours.Panel.Fade(0.75f), Colours.Panel.Fade(0));
        canvas.FillAcross(box.FromTop(1).Without(left: Cut.Large), Colours.Line, Colours.Line.Fade(0));
        canvas.FillAcross(box.FromBottom(1), Colours.Line, Colours.Line.Fade(0));
    }
}
