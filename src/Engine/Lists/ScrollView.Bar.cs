using System.Numerics;
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>The bar beside a list: it shows where the list stands, and takes it where the pointer is.</summary>
public sealed partial class ScrollView
{
    /// <summary>How far the bar reaches beyond the list, into the gap or margin that is there.</summary>
    private const float BarRoom = 14;

    private TouchArea bar = null!;

    /// <summary>How far below its upper end the thumb is held.</summary>
    private float grip;

    protected internal override void Draw(Pen pen)
    {
        if (HasBar && Content() is var content && Overflows(content))
        {
            ScrollBarFace.Draw(pen.Canvas, Track(), Thumb(content), isTouched: bar.IsHovered);
        }
    }

    private void MakeBar()
    {
        bar = Node.Add<TouchArea>();
        bar.Enabled = false;
        bar.DragTarget = new BarDrag(this);
        bar.Touched = Node.Redraw;
        bar.Press = Grip;
    }

    private void FollowBar()
    {
        bar.Enabled = HasBar && Overflows(Content());
        bar.OwnBox = Visible().FromRight(BarRoom);
    }

    private bool Overflows(SKRect content) => content.Height > Height + 1;

    private SKRect Track() => Visible().FromRight(ScrollBarFace.Width);

    private SKRect Thumb(SKRect content) =>
        ScrollBarFace.Thumb(Track(), (Box.Top - content.Top) / (content.Height - Height), Height / content.Height);

    /// <summary>A press beside the thumb brings its middle there.</summary>
    private void Grip(Node node, bool isPressed)
    {
        if (isPressed)
        {
            var (thumb, y) = (Thumb(Content()), -Node.FromWorld(Stage.Input.Position).Y);
            grip = y >= thumb.Top && y <= thumb.Bottom ? y - thumb.Top : thumb.Height / 2;
            PullThumb(Stage.Input.Position);
        }
    }

    private void PullThumb(Vector2 pointer)
    {
        var (track, (start, end)) = (Track(), Limits());
        var way = MathF.Max(1, track.Height - Thumb(Content()).Height);
        Stop();
        MoveTo(Vector2.Round(Vector2.Lerp(start, end, Math.Clamp((-Node.FromWorld(pointer).Y - grip - track.Top) / way, 0, 1))));
    }

    private sealed class BarDrag(ScrollView view) : IDragTarget
    {
        public void Dragged(Drag drag) => view.PullThumb(drag.Position);
    }
}
