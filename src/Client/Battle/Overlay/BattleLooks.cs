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
        var (dark, line) = (Colours.Deep.Fade(0.86f), Colours.LineStrong);
        canvas.FillAcross(box, dark.Fade(0), dark, dark, dark.Fade(0));
        canvas.FillAcross(box.FromTop(2), line.Fade(0), line, line.Fade(0));
        canvas.FillAcross(box.FromBottom(2), line.Fade(0), line, line.Fade(0));
    }
}
