using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>The ground of a ship's card, and the veil over a ship that cannot be chosen.</summary>
internal sealed class RigCardLooks : Looks
{
    public RigCardLooks()
    {
        this["SmallRigInfoBg"] = new(144, 136, (canvas, box, _) => PanelFace.Draw(canvas, box, PanelKind.Card));

        // With the track of the hull's bar.
        this["RigInfoBg"] = new(144, 136, (canvas, box, _) =>
        {
            PanelFace.Draw(canvas, box, PanelKind.Card);
            canvas.Fill(new SKRect(box.Left + 8, box.Bottom - 11, box.Right - 12, box.Bottom - 7), Colours.Deep);
        });
        this["RigVeil"] = new(144, 136, (canvas, box, _) =>
        {
            using var shape = Cut.Path(box);
            canvas.Fill(shape, Colours.Deep.Fade(0.6f));
        });
    }
}
