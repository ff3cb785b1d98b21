/*
 * Registers two named surfaces with their sizes and drawing code: a dim veil inset by 1, and a
 * dark band that fades to nothing.
 */
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>Surfaces of the battle's overlay.</summary>
internal sealed class BattleLooks : Looks
{
    public BattleLooks()
    {
        this["SkillVeil"] = new(52, 52, (canvas, box, _) => canvas.Fill(box.Shrink(1), Colours.Deep.Fade(0.45f)));
        this["VerdictBand"] = new(900, 104, (canvas, box, _) => canvas.FillOutwards(
            box, [Colours.Deep.Fade(0.88f), Colours.Deep.Fade(0.66f), Colours.Deep.Fade(0)], [0, 0.5f, 1]));
    }
}
