using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>A soft glow behind a reward; its sprite gives it a colour.</summary>
public static class GlowFace
{
    public static void Draw(SKCanvas canvas, SKRect box) =>
        canvas.FillOutwards(box, [SKColors.White.Fade(0.42f), SKColors.White.Fade(0.12f), SKColors.White.Fade(0)], [0, 0.5f, 1]);
}
