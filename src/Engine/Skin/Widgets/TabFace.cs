/*
 * Paints a tab in two steps: Face draws the background through Part, which hands the look to
 * Paint, and Draw then writes the text over it. Face can be used alone where the text is drawn
 * otherwise.
 */
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>One tab of a tab row. Stretches horizontally only.</summary>
public static class TabFace
{
    public const float Height = 52;
    private static readonly Part<(bool On, WidgetState State)> Part = new(Stretch.Across, new Edges(20, 0, 20, 0), 0, Paint);

    public static void Draw(SKCanvas canvas, SKRect box, string text, bool on, WidgetState state = WidgetState.Normal)
    {
        Face(canvas, box, on, state);
        var colour = on ? Colours.Text : state is WidgetState.Disabled ? Colours.Faint : Colours.Muted;
        canvas.Text(text, box.Shrink(16, 0), TextStyle.Heading, colour, Align.Centre);
    }

    /// <summary>The tab without its text.</summary>
    public static void Face(SKCanvas canvas, SKRect box, bool on, WidgetState state) => Part.Draw(canvas, box, (on, state));

    private static void Paint(SKCanvas canvas, SKRect box, (bool On, WidgetState State) look)
    {
        // Being on outranks the state, so a chosen tab looks the same when pressed or disabled. A
        // tab that is off and neither pressed nor hovered paints nothing, and what lies behind it
        // shows.
        if (look.On)
        {
            canvas.Fill(box, Colours.Cyan.Fade(0), Colours.Cyan.Fade(0.2f));
            canvas.Fill(box.FromBottom(3), Colours.Cyan);
        }
        else if (look.State is WidgetState.Pressed or WidgetState.Hover)
        {
            canvas.Fill(box, Colours.Cyan.Fade(0), Colours.Cyan.Fade(0.08f));
        }
    }
}
