using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>Shows where a list stands.</summary>
public static class ScrollBarFace
{
    public const float Width = 6;

    private const float LeastLength = 32;

    /// <param name="come">How far the list has come, from 0 to 1.</param>
    /// <param name="visible">Share of the content inside the view.</param>
    public static SKRect Thumb(SKRect track, float come, float visible)
    {
        var (room, place) = (MathF.Max(track.Width, track.Height), Math.Clamp(come, 0, 1));
        var length = MathF.Max(LeastLength, room * visible);
        return track.Width > track.Height
            ? SKRect.Create(track.Left + ((room - length) * place), track.Top, length, track.Height)
            : SKRect.Create(track.Left, track.Top + ((room - length) * place), track.Width, length);
    }

    public static void Draw(SKCanvas canvas, SKRect track, SKRect thumb, bool isTouched)
    {
        using var trackShape = Cut.Path(track, 2);
        canvas.Fill(trackShape, Colours.Well);
        using var thumbShape = Cut.Path(thumb, 2);
        canvas.Fill(thumbShape, isTouched ? Colours.Cyan : Colours.LineStrong);
    }
}
