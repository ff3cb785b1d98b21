using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>What a list says when it has nothing: what would be here, and how to get it.</summary>
public static class EmptyState
{
    public static void Draw(SKCanvas canvas, SKRect box, Motif icon, string title, string hint)
    {
        var content = box.Middle(MathF.Min(box.Width, 400), 152);
        icon(canvas, content.FromTop(64));
        canvas.Text(
            title, SKRect.Create(content.Left, content.Top + 76, content.Width, 28), TextStyle.Heading, Colours.Muted, Align.Centre);
        canvas.Paragraph(hint, content.Without(top: 108), TextStyle.Body, Colours.Faint.Mix(Colours.Muted, 0.5f), Align.Centre);
    }
}
