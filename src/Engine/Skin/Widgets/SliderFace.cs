/*
 * Paints a slider and converts between values and places. GripBox turns a value into the grip's
 * rectangle and ValueAt goes the other way; Draw takes the length of the filled part from the
 * grip's middle, so that both agree. The two conversions share one travel, the box width less one
 * grip width, and must change together. GripBox clamps its value, while ValueAt can answer outside
 * 0 to 1 near the ends.
 */
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>Chooses an amount. The track grows to the sides, the grip keeps its size.</summary>
public static class SliderFace
{
    public const float Height = 40;
    private const float GripWidth = 24;
    private static readonly Part<WidgetState> Grip = new(Stretch.None, default, 12, PaintGrip);

    /// <param name="value">From 0 to 1.</param>
    public static void Draw(SKCanvas canvas, SKRect box, float value, WidgetState state = WidgetState.Normal)
    {
        var track = SKRect.Create(box.Left, box.MidY - 4, box.Width, 8);
        var grip = GripBox(box, value);
        BarFace.Track(canvas, track);
        var colour = state is WidgetState.Disabled ? Colours.Faint : Colours.Cyan;
        BarFace.Load(canvas, track, (grip.MidX - track.Left) / track.Width, colour);
        Grip.Draw(canvas, grip, state);
    }

    public static SKRect GripBox(SKRect box, float value)
    {
        // In a box 224 wide that begins at 0, the value 0.5 puts the left side at 100 and the
        // middle at 112, for which ValueAt gives 0.5 again.
        var x = box.Left + ((box.Width - GripWidth) * Math.Clamp(value, 0, 1));
        return SKRect.Create(MathF.Round(x), box.MidY - 16, GripWidth, 32);
    }

    /// <summary>The value whose grip stands at a place.</summary>
    public static float ValueAt(SKRect box, float x) => (x - box.Left - (GripWidth / 2)) / (box.Width - GripWidth);

    private static void PaintGrip(SKCanvas canvas, SKRect box, WidgetState state)
    {
        using var shape = Cut.Path(box, Cut.Small);
        if (state is WidgetState.Disabled)
        {
            canvas.Fill(shape, new SKColor(0xFF33496A));
            return;
        }

        if (state is WidgetState.Pressed)
        {
            canvas.Glow(shape, Colours.Cyan.Fade(0.8f), 14);
        }

        canvas.Shadow(shape, 2, 6, 0.6f);
        canvas.Fill(shape, SKColors.White, new SKColor(0xFFA9D8F2));
        for (var x = -3; x <= 3; x += 3)
        {
            canvas.Line(box.MidX + x, box.MidY - 6, box.MidX + x, box.MidY + 6, new SKColor(0xFF3B6C8F));
        }
    }
}
