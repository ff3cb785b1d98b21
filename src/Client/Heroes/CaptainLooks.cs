/*
 * Registers the NameShade painter, which fills its box outwards from the deep colour to that
 * colour faded to 0.
 */
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>The shade under a captain's name.</summary>
internal sealed class CaptainLooks : Looks
{
    public CaptainLooks() => this["NameShade"] = new(320, 96, (canvas, box, _) =>
        canvas.FillOutwards(box, [Colours.Deep, Colours.Deep.Fade(0.8f), Colours.Deep.Fade(0)], [0, 0.5f, 1]));
}
