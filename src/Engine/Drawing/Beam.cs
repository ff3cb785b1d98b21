using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>
/// A ray of light, laid between two points by <see cref="Widget.Span"/>: a body that is stretched, and a head where it strikes.
/// </summary>
public sealed class Beam : Widget
{
    private Picture? body;
    private Picture? head;

    protected internal override SKRect Extent =>
        body is null || head is null ? Box : Box.Grow(MathF.Max(head.Width, head.Height) * Height / body.Height / 2);

    /// <param name="bodyName">Picture of the ray, from left to right.</param>
    /// <param name="headName">Picture of the place that is struck; empty for none.</param>
    public void Show(string bodyName, string headName = "")
    {
        body = Stage.Pictures.Get(bodyName);
        head = headName.Length > 0 ? Stage.Pictures.Get(headName) : null;
        Height = body.Height;
        Node.Redraw();
    }

    protected internal override void Draw(Pen pen)
    {
        if (body is null)
        {
            return;
        }

        var box = Box;
        pen.AddsLight = true;
        body.Draw(pen, box, Colour);
        if (head is not null)
        {
            // As much larger than the ray as it was made.
            var size = (Width: head.Width * Height / body.Height, Height: head.Height * Height / body.Height);
            head.Draw(pen, SKRect.Create(box.Right - (size.Width / 2), box.MidY - (size.Height / 2), size.Width, size.Height), Colour);
        }
    }
}
