using Material.Icons;
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>The buttons that share a <see cref="Tray"/>.</summary>
internal sealed class OverlayLooks : Looks
{
    public OverlayLooks()
    {
        this["TrayKey"] = new(48, 48, (canvas, box, state) => Key(canvas, box, state));
        Pair(["ShieldBt_"], on =>
        {
            var shield = Motifs.Icon(on ? MaterialIconKind.Shield : MaterialIconKind.ShieldOffOutline, on ? Colours.Cyan : Colours.Muted);
            return new(30, 36, (canvas, box, state) =>
            {
                Key(canvas, box, state);
                shield(canvas, box.Middle(22, 22));
            });
        });
    }

    /// <summary>It has no face of its own until the pointer is over it.</summary>
    private static void Key(SKCanvas canvas, SKRect box, WidgetState state)
    {
        if (state is WidgetState.Hover or WidgetState.Pressed)
        {
            using var shape = Cut.Path(box, Cut.Small);
            canvas.Fill(shape, Colours.Cyan.Fade(0.16f));
        }
    }
}
