using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>Darkens the world behind a window or dialog, a little more towards the corners.</summary>
public static class Dimmer
{
    private static readonly Part Part = new(Stretch.None, default, 0, Paint);

    /// <param name="shown">0 to 1, while it fades in.</param>
    public static void Draw(SKCanvas canvas, SKRect screen, float shown = 1) => Part.Draw(canvas, screen, shown);

    internal static void Paint(SKCanvas canvas, SKRect screen)
    {
        using var shader = SKShader.CreateRadialGradient(
            new(screen.MidX, screen.MidY), screen.Width * 0.62f, [Colours.Deep.Fade(0.4f), Colours.Deep.Fade(0.72f)],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsDither = true };
        canvas.DrawRect(screen, paint);
    }
}
