/*
 * Draws a button by having ButtonFace paint the surface, then writing the text over it, with an
 * optional icon to its left. A text alone is centred; icon and text are centred as one group.
 */
using SkiaSharp;

namespace Voidrim.Engine.Skin;

public enum ButtonKind
{
    /// <summary>The one main action of a window.</summary>
    Main,
    Normal,
    Quiet,
    Danger,
}

/// <summary>Buttons grow to the sides only; their three heights are 40, 52 and 64.</summary>
public static class Button
{
    public const float Low = 40;
    public const float Middle = 52;
    public const float High = 64;

    public static void Draw(
        SKCanvas canvas, SKRect box, ButtonKind kind, WidgetState state, string text, Sprite? icon = null)
    {
        ButtonFace.Draw(canvas, box, kind, state);

        var style = box.Height <= Low ? TextStyle.Label : kind is ButtonKind.Main ? TextStyle.Action : TextStyle.Heading;
        var colour = ButtonFace.TextColour(kind, state);
        if (icon is null)
        {
            canvas.Text(text, box.Shrink(12, 0), style, colour, Align.Centre);
            return;
        }

        var iconSize = style.Size + 6;
        var width = iconSize + 10 + Write.Measure(text, style);
        // The group stays at least 8 units from each side. When it is too wide, the text's box
        // gives up the room and the icon keeps its size.
        var content = box.Middle(MathF.Min(width, box.Width - 16), iconSize);
        icon(canvas, content.FromLeft(iconSize));
        canvas.Text(text, content.Without(left: iconSize + 10), style, colour);
    }
}
