using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>One question in the middle of the screen. The answer that costs something stands on the right.</summary>
public static class Dialog
{
    public const float Width = 560;
    private const float Padding = 32;
    private const float ButtonsHeight = ButtonFace.Middle + Padding;

    /// <summary>As high as its text needs; <paramref name="extra"/> leaves room above the buttons.</summary>
    public static SKRect Box(SKRect screen, string text, float extra = 0)
    {
        var height = Padding + TextStyle.Title.LineHeight + 12 + Write.Measure(text, TextStyle.Body, Width - (2 * Padding)).Height + 28 + extra + ButtonsHeight;
        return screen.Middle(Width, height);
    }

    public static void Draw(SKCanvas canvas, SKRect box, string title, string text)
    {
        PanelFace.Draw(canvas, box);
        canvas.FillAcross(
            SKRect.Create(box.Left + 80, box.Top, box.Width - 160, 2), Colours.Cyan.Fade(0), Colours.Cyan, Colours.Cyan.Fade(0));
        var inner = box.Shrink(Padding);
        canvas.Text(title, inner.FromTop(TextStyle.Title.LineHeight), TextStyle.Title, Colours.Text, Align.Centre);
        canvas.Paragraph(
            text, inner.Without(top: TextStyle.Title.LineHeight + 12), TextStyle.Body, Colours.Muted.Mix(Colours.Text, 0.35f), Align.Centre);
    }

    public static SKRect LeftButton(SKRect box) => box.Shrink(Padding).FromBottom(ButtonFace.Middle).FromLeft((Width / 2) - Padding - 8);

    public static SKRect RightButton(SKRect box) => box.Shrink(Padding).FromBottom(ButtonFace.Middle).FromRight((Width / 2) - Padding - 8);
}
