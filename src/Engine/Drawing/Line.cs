/*
 * Strokes an open line through a row of points with one paint that is kept for the life of the
 * widget. SetPoints builds the path once and Draw only colours and strokes it, so a change of
 * colour needs no new path. Until points are set there is no path: the box is empty and nothing is
 * drawn.
 */
using System.Numerics;
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>A line through some points, in the units of its node.</summary>
public sealed class Line : Widget
{
    private readonly SKPaint ink = Ink.Pen(SKColors.White, 2);
    private SKPath? way;

    public float Thickness
    {
        get => ink.StrokeWidth;
        set
        {
            ink.StrokeWidth = value;
            Node.Redraw();
        }
    }

    public override SKRect Box => way is null ? SKRect.Empty : way.Bounds.Grow(Thickness);

    public void SetPoints(params ReadOnlySpan<Vector2> points)
    {
        using var builder = new SKPathBuilder();
        for (var i = 0; i < points.Length; i++)
        {
            // Points count y up but the canvas counts it down, so (3, 5) becomes (3, -5).
            var point = new SKPoint(points[i].X, -points[i].Y);
            if (i == 0)
            {
                builder.MoveTo(point);
            }
            else
            {
                builder.LineTo(point);
            }
        }

        // The path belongs to this widget, so the old one is freed before it is replaced.
        way?.Dispose();
        way = builder.Detach();
        Node.Redraw();
    }

    protected internal override void Draw(Pen pen)
    {
        if (way is not null)
        {
            ink.Color = Colour.Fade(pen.Opacity);
            pen.Canvas.DrawPath(way, ink);
        }
    }

    protected override void OnDestroy()
    {
        way?.Dispose();
        ink.Dispose();
    }
}
