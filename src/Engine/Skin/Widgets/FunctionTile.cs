/*
 * Draws one tile of 80 by 84 from its top left corner. The ground comes from Part and depends on
 * the state alone; the icon, the name and the count of news are laid over it on each draw.
 */
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>Opens a part of the game from the main screen: a picture with its name, no heavy frame.</summary>
public static class FunctionTile
{
    public static readonly SKSize Size = new(80, 84);
    private static readonly Part<WidgetState> Part = new(Stretch.None, default, 8, Paint);

    public static void Draw(SKCanvas canvas, SKPoint corner, Motif icon, string name, WidgetState state = WidgetState.Normal, int news = 0)
    {
        var box = SKRect.Create(corner, Size);
        Part.Draw(canvas, box, state);
        // In tile units the icon takes 6 to 54 from the top and the name 56 to 76, so the two do
        // not meet.
        icon(canvas, SKRect.Create(box.MidX - 24, box.Top + 6, 48, 48));
        canvas.Text(
            name, SKRect.Create(box.Left + 2, box.Bottom - 28, box.Width - 4, 20), TextStyle.CaptionStrong, Colours.Text, Align.Centre);
        // The check is needed here, because RedPointFace draws a bare dot for a count of zero.
        if (news > 0)
        {
            RedPointFace.Draw(canvas, new(box.Right - 10, box.Top + 8), news);
        }
    }

    private static void Paint(SKCanvas canvas, SKRect box, WidgetState state)
    {
        using var shape = Cut.Path(box);
        canvas.Fill(shape, new SKColor(0xC8132742), new SKColor(0xDC0B1626));
        if (state is WidgetState.Pressed or WidgetState.Hover)
        {
            canvas.Fill(shape, Colours.Cyan.Fade(0.12f));
        }

        Frame.Rim(canvas, box, Colours.Line.Fade(0.8f));
    }
}
