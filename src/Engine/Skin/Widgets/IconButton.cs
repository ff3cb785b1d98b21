using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>A square button with a picture, and a word under it where the picture alone would be a riddle.</summary>
public static class IconButton
{
    public static void Draw(SKCanvas canvas, SKRect box, ButtonKind kind, WidgetState state, Sprite icon)
    {
        ButtonFace.Draw(canvas, box, kind, state);
        var size = MathF.Round(box.Height * 0.54f);
        icon(canvas, box.Middle(size, size));
    }
}
