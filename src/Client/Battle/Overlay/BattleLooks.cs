using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>Surfaces of the battle's overlay.</summary>
internal sealed class BattleLooks : Looks
{
    public BattleLooks()
    {
        this["SkillVeil"] = new(52, 52, (canvas, box, _) => canvas.Fill(box.Shrink(1), Colours.Deep.Fade(0.74f)));
        this["VerdictBand"] = new(900, 104, (canvas, box, _) => DrawBand(canvas, box));
    }

    private static void DrawBand(SKCanvas canvas, SKRect box)
    {
        // Soft on all sides: a shade under the word, not a plate.
        var toBox = SKMatrix.CreateScale(box.Width / 2, box.Height / 2).PostConcat(SKMatrix.CreateTranslation(box.MidX, box.MidY));
        using var shade = SKShader.CreateRadialGradient(
            SKPoint.Empty, 1, [Colours.Deep.Fade(0.88f), Colours.Deep.Fade(0.66f), Colours.Deep.Fade(0)],
            [0, 0.5f, 1], SKShaderTileMode.Clamp, toBox);
        using var paint = new SKPaint { Shader = shade, IsDither = true };
        canvas.DrawRect(box, paint);
    }
}
