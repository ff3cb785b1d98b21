using SkiaSharp;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A scene that fades into the ground on all sides, behind the words of an empty list.</summary>
public sealed class FaintScene : Widget
{
    private const float Share = 0.7f;
    private Picture? scene;

    public string Picture
    {
        set
        {
            scene = value.Length > 0 ? Stage.Pictures.Get(value) : null;
            Node.Redraw();
        }
    }

    protected override void Draw(Pen pen)
    {
        if (scene is null)
        {
            return;
        }

        var room = Box;
        var dye = pen.Tint(room, Colour.WithAlpha((byte)(Colour.Alpha * Share)));
        scene.Draw(pen, room, SKColors.White);
        using var fade = SKShader.CreateRadialGradient(
            new(0, 0), 0.5f, [SKColors.White, SKColors.White.WithAlpha(0xC8), SKColors.Transparent], [0, 0.4f, 0.96f],
            SKShaderTileMode.Clamp,
            SKMatrix.CreateScale(room.Width, room.Height).PostConcat(SKMatrix.CreateTranslation(room.MidX, room.MidY)));
        using var paint = new SKPaint { Shader = fade, BlendMode = SKBlendMode.DstIn };

        // A little more than the room, or its edge would stay as a bright line.
        pen.Canvas.DrawRect(SKRect.Inflate(room, 1, 1), paint);
        pen.Untint(dye);
    }
}
