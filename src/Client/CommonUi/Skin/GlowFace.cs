using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>A soft glow behind a reward; its sprite gives it a colour.</summary>
public static class GlowFace
{
    public static void Draw(SKCanvas canvas, SKRect box)
    {
        var toBox = SKMatrix.CreateScale(box.Width / 2, box.Height / 2).PostConcat(SKMatrix.CreateTranslation(box.MidX, box.MidY));
        using var light = SKShader.CreateRadialGradient(
            SKPoint.Empty, 1, [SKColors.White.Fade(0.42f), SKColors.White.Fade(0.12f), SKColors.White.Fade(0)], [0, 0.5f, 1],
                SKShaderTileMode.Clamp, toBox);
        using var paint = new SKPaint { Shader = light, IsDither = true };
        canvas.DrawRect(box, paint);
    }
}
