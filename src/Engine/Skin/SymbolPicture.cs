using Material.Icons;
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>One of the symbols of the icon library, in one colour. On a button it takes the colour of the letters.</summary>
public sealed class SymbolPicture(string name, MaterialIconKind kind) : Picture(name, Motifs.IconGrid, Motifs.IconGrid)
{
    public override void Draw(Pen pen, SKRect box, SKColor colour, WidgetState state) =>
        Motifs.DrawIcon(pen.Canvas, box, kind, (colour == SKColors.White ? Colours.Text : colour).Fade(pen.Opacity));
}
