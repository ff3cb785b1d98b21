using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>Shows where a list stands; 6 px wide, never touched with a finger.</summary>
public static class ScrollBarFace
{
    public const float Width = 6;

    /// <param name="from">Share of the content above the view.</param>
    /// <param name="visible">Share of the content inside the view.</param>
    public static void Draw(SKCanvas canvas, SKRect box, float from, float visible)
    {
        using var track = Cut.Path(box, 2);
        canvas.Fill(track, Colours.Well);
        var length = MathF.Max(32, box.Height * visible);
        var top = box.Top + ((box.Height - length) * Math.Clamp(from / MathF.Max(1 - visible, 0.001f), 0, 1));
        using var thumb = Cut.Path(SKRect.Create(box.Left, top, box.Width, length), 2);
        canvas.Fill(thumb, Colours.LineStrong);
    }
}
