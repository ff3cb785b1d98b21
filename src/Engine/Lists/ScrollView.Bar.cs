using System.Numerics;
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>The bar beside a list or under a row: it shows where the list stands, and takes it where the pointer is.</summary>
public sealed partial class ScrollView
{
    /// <summary>How far the bar reaches beyond the list, into the gap or margin that is there.</summary>
    private const float BarRoom = 14, BarRoomBelow = 8;

    private TouchArea bar = null!;

    private bool IsAcross => Way is ScrollWay.Across;

    /// <summary>How far from its beginning the thumb is held.</summary>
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
        bar.OwnBox = Room();
    }

    private bool Overflows(SKRect content) => IsAcross ? content.Width > Width + 1 : content.Height > Height + 1;

    /// <summary>Where the bar takes the pointer.</summary>
    private SKRect Room() => IsAcross ? Visible().FromBottom(BarRoomBelow) : Visible().FromRight(BarRoom);

    private SKRect Track() => IsAcross ? Visible().FromBottom(ScrollBarFace.Width) : Visible().FromRight(ScrollBarFace.Width);

    private SKRect Thumb(SKRect content) => IsAcross
        ? ScrollBarFace.Thumb(Track(), (Box.Left - content.Left) / (content.Width - Width), Width / content.Width)
        : ScrollBarFace.Thumb(Track(), (Box.Top - content.Top) / (content.Height - Height), Height / content.Height);

    /// <summary>Where the bar begins and how long it is, and the same of what lies on it.</summary>
    private (float Start, float Length) Along(SKRect box) => IsAcross ? (box.Left, box.Width) : (box.Top, box.Height);

    private float Along(Vector2 pointer) => Node.FromWorld(pointer) is var point && IsAcross ? point.X : -point.Y;

    /// <summary>A press beside the thumb brings its middle there.</summary>
    private void Grip(Node node, bool isPressed)
    {
        if (isPressed)
        {
            var ((start, length), place) = (Along(Thumb(Content())), Along(Stage.Input.Position));
            grip = place >= start && place <= start + length ? place - start : length / 2;
            PullThumb(Stage.Input.Position);
        }
    }

    private void PullThumb(Vector2 pointer)
    {
        var ((trackStart, trackLength), (start, end)) = (Along(Track()), Limits());
        var way = MathF.Max(1, trackLength - Along(Thumb(Content())).Length);
        Stop();
        MoveTo(Vector2.Round(Vector2.Lerp(start, end, Math.Clamp((Along(pointer) - grip - trackStart) / way, 0, 1))));
    }

    private sealed class BarDrag(ScrollView view) : IDragTarget
    {
        public void Dragged(Drag drag) => view.PullThumb(drag.Position);
    }
}
