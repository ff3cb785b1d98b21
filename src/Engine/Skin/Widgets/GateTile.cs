using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>The way to the next wider view, or back in: the largest tile, in the corner of the thumb.</summary>
public static class GateTile
{
    public static readonly SKSize Size = new(112, 112);

    public static void Draw(SKCanvas canvas, SKPoint corner, Motif picture, string name)
    {
        var box = SKRect.Create(corner, Size);
        PanelFace.Draw(canvas, box);
        picture(canvas, SKRect.Create(box.MidX - 42, box.Top + 2, 84, 84));
        canvas.Text(name, SKRect.Create(box.Left, box.Bottom - 30, box.Width, 24), TextStyle.Label, Colours.Text, Align.Centre);
    }
}
