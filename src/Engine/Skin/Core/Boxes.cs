/*
 * Derives new rectangles from a given one and leaves the original unchanged, with y counted
 * downwards. Nothing is clamped to the source box, so sizes and distances must fit it. Middle
 * rounds its corner to whole units, but not the size it is given.
 */
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>Cutting and placing rectangles.</summary>
public static class Boxes
{
    public static SKRect Shrink(this SKRect box, float all) => box.Shrink(all, all);

    /// <summary>
    /// Each distance is taken from both sides, so a width of 10 shrunk by 6 becomes -2; negative
    /// distances enlarge, which Grow relies on.
    /// </summary>
    public static SKRect Shrink(this SKRect box, float across, float down) =>
        new(box.Left + across, box.Top + down, box.Right - across, box.Bottom - down);

    public static SKRect Grow(this SKRect box, float all) => box.Shrink(-all, -all);

    public static SKRect Moved(this SKRect box, float x, float y) => SKRect.Create(box.Left + x, box.Top + y, box.Width, box.Height);

    public static SKRect FromLeft(this SKRect box, float width) => new(box.Left, box.Top, box.Left + width, box.Bottom);

    /// <summary>
    /// The right edge stays: 72 from a box spanning 0 to 440 gives 368 to 440.
    /// </summary>
    public static SKRect FromRight(this SKRect box, float width) => new(box.Right - width, box.Top, box.Right, box.Bottom);

    public static SKRect FromTop(this SKRect box, float height) => new(box.Left, box.Top, box.Right, box.Top + height);

    public static SKRect FromBottom(this SKRect box, float height) => new(box.Left, box.Bottom - height, box.Right, box.Bottom);

    public static SKRect Without(this SKRect box, float left = 0, float top = 0, float right = 0, float bottom = 0) =>
        new(box.Left + left, box.Top + top, box.Right - right, box.Bottom - bottom);

    /// <summary>A box of the given size in the middle of this one.</summary>
    public static SKRect Middle(this SKRect box, float width, float height) =>
        SKRect.Create(MathF.Round(box.MidX - width / 2), MathF.Round(box.MidY - height / 2), width, height);
}
