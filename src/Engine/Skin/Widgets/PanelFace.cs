using SkiaSharp;

namespace Voidrim.Engine.Skin;

public enum PanelKind
{
    /// <summary>Floats over the game world.</summary>
    Plain,

    /// <summary>The same over other writing, which must not shine through.</summary>
    Solid,

    /// <summary>A well inside a panel; holds lists and text.</summary>
    Inset,

    /// <summary>A raised thing inside a panel; can be touched.</summary>
    Card,

    /// <summary>A card that is chosen.</summary>
    CardChosen,
}

/// <summary>Surfaces. All of them are nine-slices: the corners and the lit upper rows keep their size.</summary>
public static class PanelFace
{
    private const float Sheen = 56;
    private static readonly Part<PanelKind> Part = new(Stretch.Both, new Edges(28, Sheen, 28, 28), 24, Paint);

    public static void Draw(SKCanvas canvas, SKRect box, PanelKind kind = PanelKind.Plain) => Part.Draw(canvas, box, kind);

    private static void Paint(SKCanvas canvas, SKRect box, PanelKind kind)
    {
        using var shape = Cut.Path(box);
        switch (kind)
        {
            case PanelKind.Plain or PanelKind.Solid:
                canvas.Shadow(shape, 6, 20, 0.5f);
                canvas.Fill(shape, kind is PanelKind.Solid ? Colours.Panel.WithAlpha(255) : Colours.Panel);
                canvas.Sheen(shape, Colours.RaisedTop.Fade(0.7f), Sheen);
                Frame.Rim(canvas, box, Colours.Line);
                Frame.Braces(canvas, box, Colours.LineStrong);
                break;

            case PanelKind.Inset:
                canvas.Fill(shape, Colours.Well);
                canvas.Sheen(shape, SKColors.Black.Fade(0.35f), 12);
                using (var edge = Cut.Path(box.Shrink(0.5f)))
                {
                    canvas.Outline(edge, Colours.Line.Fade(0.6f));
                }

                break;

            case PanelKind.Card:
                canvas.Shadow(shape, 3, 8, 0.4f);
                canvas.Fill(shape, Colours.Raised);
                canvas.Sheen(shape, Colours.RaisedTop, Sheen);
                Frame.Rim(canvas, box, Colours.Line);
                break;

            case PanelKind.CardChosen:
                canvas.Glow(shape, Colours.Cyan.Fade(0.55f), 18);
                canvas.Fill(shape, Colours.Raised.Mix(Colours.Cyan, 0.06f));
                canvas.Sheen(shape, Colours.Cyan.Fade(0.22f), Sheen);
                Frame.Rim(canvas, box, Colours.Cyan);
                Frame.Braces(canvas, box, Colours.Cyan);
                break;
        }
    }
}
