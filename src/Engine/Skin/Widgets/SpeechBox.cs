/*
 * Paints a speech panel in layers: the panel, the speaker over it, then name, text and the hint to
 * go on in the space to the speaker's right.
 */
using Material.Icons;
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>Someone speaks to the player. The speaker stands in front of the box and breaks its upper edge.</summary>
public static class SpeechBox
{
    public const float Height = 168;
    private const float Speaker = 224;

    public static void Draw(SKCanvas canvas, SKRect box, Motif face, string name, string text)
    {
        PanelFace.Draw(canvas, box);
        // Drawn after the panel so that it covers the edge: 224 high and standing 2 above the
        // bottom, it rises 58 above a box of 168.
        face(canvas, SKRect.Create(box.Left + 8, box.Bottom - Speaker - 2, Speaker, Speaker));

        var words = box.Without(left: Speaker + 32, top: 20, right: 32, bottom: 16);
        canvas.Text(name, words.FromTop(28), TextStyle.Heading, Colours.Cyan);
        canvas.Paragraph(text, words.Without(top: 36), TextStyle.Body, Colours.Text);

        var hint = words.FromBottom(20);
        canvas.Text(Words.GoOn, hint.Without(right: 24), TextStyle.Caption, Colours.Muted, Align.Right);
        Motifs.Icon(MaterialIconKind.ChevronDoubleRight, Colours.Cyan)(canvas, hint.FromRight(20));
    }
}
