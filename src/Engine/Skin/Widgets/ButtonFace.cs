/*
 * Paints button surfaces and sets text and icon on them. The surface comes from a Part keyed by
 * kind and state, which calls Paint only when it holds no image for that look and size. The longer
 * Draw puts the surface down first, then takes the places from Content and the colour from
 * TextColour.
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
public static class ButtonFace
{
    public const float Low = 40;
    public const float Middle = 52;

    /// <summary>
    /// The edges of 24 must contain whatever may not stretch, such as the cut corners and the
    /// slanted shine. Buttons wider than 52 (24 + 4 + 24) share one image per height and look. The
    /// bleed of 12 leaves room for the shadow, which would otherwise be cut off at the image's
    /// border.
    /// </summary>
    private static readonly Part<(ButtonKind, WidgetState)> Part = new(Stretch.Across, new Edges(24, 0, 24, 0), 12, Paint);

    /// <summary>The surface alone.</summary>
    public static void Draw(SKCanvas canvas, SKRect box, ButtonKind kind, WidgetState state) =>
        Part.Draw(canvas, box, (kind, state));

    /// <summary>Draws a button with a text, an icon, or both.</summary>
    public static void Draw(SKCanvas canvas, SKRect box, ButtonKind kind, WidgetState state, string text, Motif? icon = null)
    {
        Draw(canvas, box, kind, state);
        var (iconBox, textBox, style) = Content(box, kind, text, icon is not null);
        icon?.Invoke(canvas, iconBox);
        canvas.Text(text, textBox, style, TextColour(kind, state), icon is null ? Align.Centre : Align.Left);
    }

    /// <summary>Where icon and text go, which stand in the middle together.</summary>
    public static (SKRect Icon, SKRect Text, TextStyle Style) Content(SKRect box, ButtonKind kind, string text, bool hasIcon)
    {
        // Height decides first: at 40 or less even a Main button gets the small Label style.
        var style = box.Height <= Low ? TextStyle.Label : kind is ButtonKind.Main ? TextStyle.Action : TextStyle.Heading;
        if (!hasIcon)
        {
            return (default, box.Shrink(12, 0), style);
        }

        if (text.Length == 0)
        {
            // An icon alone becomes a centred square of 54 percent of the height: 32 in a button
            // of 60, 39 in one of 72.
            var side = MathF.Round(box.Height * 0.54f);
            return (box.Middle(side, side), default, style);
        }

        var iconSize = style.Size + 6;
        // The cap takes room from the text, not from the icon. With an icon of 22, a text of 70
        // and a box of 100, the group wants 102 but gets 84, which leaves the text 52.
        var content = box.Middle(MathF.Min(iconSize + 10 + Write.Measure(text, style), box.Width - 16), iconSize);
        return (content.FromLeft(iconSize), content.Without(left: iconSize + 10), style);
    }

    /// <summary>
    /// The first matching arm wins, so Disabled must stay on top to override the colour of Main.
    /// Quiet is dimmed only in its normal state and takes the full text colour when hovered or
    /// pressed.
    /// </summary>
    public static SKColor TextColour(ButtonKind kind, WidgetState state) => (kind, state) switch
    {
        (_, WidgetState.Disabled) => Colours.Faint,
        (ButtonKind.Main, _) => Colours.OnAmber,
        (ButtonKind.Quiet, WidgetState.Normal) => Colours.Muted.Mix(Colours.Text, 0.4f),
        _ => Colours.Text,
    };

    private static void Paint(SKCanvas canvas, SKRect box, (ButtonKind Kind, WidgetState State) look)
    {
        using var shape = Cut.Path(box, CutOf(box));
        // Leaves before the colours of the kind are fetched: disabled buttons share one flat tone
        // without shadow or bevel, and Quiet is only fainter.
        if (look.State is WidgetState.Disabled)
        {
            canvas.Fill(shape, new SKColor(0xFF15233A).Fade(look.Kind is ButtonKind.Quiet ? 0.3f : 0.9f));
            Edge(canvas, box, Colours.Line.Fade(0.55f));
            return;
        }

        var (top, bottom, line, shine) = Colouring(look.Kind);
        switch (look.State)
        {
            case WidgetState.Hover:
                (top, bottom) = (top.Mix(line, 0.4f), bottom.Mix(line, 0.3f));
                break;
            case WidgetState.Pressed:
                // The top becomes darker than the bottom, which turns the light around and makes
                // the face look sunken. Black takes the alpha of the face, so that darkening the
                // translucent Quiet does not make it more opaque.
                top = bottom.Mix(SKColors.Black.WithAlpha(bottom.Alpha), 0.22f);
                break;
        }

        // Must come before the fill, which covers the part of the shadow under the face. Quiet
        // goes without, as its translucent face would let the shadow show through.
        if (look.State is not WidgetState.Pressed && look.Kind is not ButtonKind.Quiet)
        {
            canvas.Shadow(shape, 3, 8, 0.5f);
        }

        canvas.Fill(shape, top, bottom);
        if (look.State is WidgetState.Pressed)
        {
            canvas.Sheen(shape, SKColors.Black.Fade(0.3f), 10);
        }
        else if (look.Kind is not ButtonKind.Quiet)
        {
            Bevel(canvas, box, shape, shine);
        }

        // Drawn last, so that the outline lies over the sheen or bevel.
        Edge(canvas, box, line);
    }

    /// <summary>A lit upper edge and a darker lower one give the face its thickness.</summary>
    private static void Bevel(SKCanvas canvas, SKRect box, SKPath shape, SKColor shine)
    {
        var cut = CutOf(box);
        canvas.Save();
        // The clip keeps the dark strip from spilling over cut corners. It is lifted before the
        // shine, whose two lines trace the upper edge and the slanted corner at the left.
        canvas.ClipPath(shape, antialias: true);
        canvas.Fill(box.FromBottom(3), SKColors.Black.Fade(0.2f));
        canvas.Restore();
        canvas.Line(box.Left + cut, box.Top + 1.5f, box.Right - 1, box.Top + 1.5f, shine);
        canvas.Line(box.Left + 1, box.Top + cut + 0.5f, box.Left + cut + 0.5f, box.Top + 1, shine);
    }

    private static void Edge(SKCanvas canvas, SKRect box, SKColor line)
    {
        using var edge = Cut.Path(box.Shrink(0.5f), CutOf(box));
        canvas.Outline(edge, line);
    }

    /// <summary>
    /// Buttons lower than 52 get a smaller cut, in keeping with their height.
    /// </summary>
    private static float CutOf(SKRect box) => box.Height < Middle ? 8 : Cut.Large;

    private static (SKColor Top, SKColor Bottom, SKColor Line, SKColor Shine) Colouring(ButtonKind kind) => kind switch
    {
        ButtonKind.Main => (new(0xFFFFC25C), Colours.AmberDeep, new(0xFFFFCF85), new(0x90FFFFFF)),
        ButtonKind.Danger => (new(0xFFDB4242), new(0xFFA31C28), new(0xFFF07070), new(0x50FFFFFF)),
        ButtonKind.Quiet => (new(0x6013243C), new(0x6013243C), Colours.Line, SKColors.Transparent),
        _ => (new(0xFF2C4D75), new(0xFF1B3251), new(0xFF47709F), new(0x38FFFFFF)),
    };
}
