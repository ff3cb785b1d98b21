/*
 * Draws tick boxes and radio points, each 32 by 32 from the corner it is given. Tick and Radio
 * pass the pair of on and state to their own Part, whose painter builds the outline, has PaintBody
 * fill and rim it, and adds the mark last if the choice is on. Nothing here remembers what is
 * chosen, so the caller passes both values with each draw and keeps the one-of-a-group rule
 * itself.
 */
using Material.Icons;
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>Tick boxes (any number) and radio points (one of a group). Fixed size.</summary>
public static class ChoiceFace
{
    public const float Size = 32;
    private static readonly Part<(bool On, WidgetState State)> TickPart = new(Stretch.None, default, 8, PaintTick);
    private static readonly Part<(bool On, WidgetState State)> RadioPart = new(Stretch.None, default, 8, PaintRadio);

    public static void Tick(SKCanvas canvas, SKPoint corner, bool on, WidgetState state = WidgetState.Normal) =>
        TickPart.Draw(canvas, SKRect.Create(corner.X, corner.Y, Size, Size), (on, state));

    public static void Radio(SKCanvas canvas, SKPoint corner, bool on, WidgetState state = WidgetState.Normal) =>
        RadioPart.Draw(canvas, SKRect.Create(corner.X, corner.Y, Size, Size), (on, state));

    private static void PaintTick(SKCanvas canvas, SKRect box, (bool On, WidgetState State) look)
    {
        using var shape = Cut.Path(box.Shrink(0.5f), Cut.Small);
        PaintBody(canvas, shape, look);
        if (look.On)
        {
            // Motifs.Icon returns a drawing function that is called at once. Taking 4 off each
            // side leaves 24 of the 32 for the mark.
            Motifs.Icon(MaterialIconKind.CheckBold, MarkColour(look.State))(canvas, box.Shrink(4));
        }
    }

    private static void PaintRadio(SKCanvas canvas, SKRect box, (bool On, WidgetState State) look)
    {
        using var builder = new SKPathBuilder();
        builder.AddOval(box.Shrink(0.5f));
        using var shape = builder.Detach();
        PaintBody(canvas, shape, look);
        if (look.On)
        {
            using var paint = new SKPaint { Color = MarkColour(look.State), IsAntialias = true };
            canvas.DrawCircle(box.MidX, box.MidY, 7, paint);
        }
    }

    private static void PaintBody(SKCanvas canvas, SKPath shape, (bool On, WidgetState State) look)
    {
        // A disabled choice that is on gets the same body as one that is off; only its mark, in
        // the faint colour, still tells them apart.
        var chosen = look.On && look.State is not WidgetState.Disabled;
        canvas.Fill(shape, Colours.Well);
        if (chosen)
        {
            canvas.Fill(shape, Colours.Cyan.Fade(0.16f));
        }

        canvas.Outline(shape, chosen ? Colours.Cyan : Colours.Line, chosen ? 1.5f : 1);
    }

    private static SKColor MarkColour(WidgetState state) => state is WidgetState.Disabled ? Colours.Faint : Colours.Cyan;
}
