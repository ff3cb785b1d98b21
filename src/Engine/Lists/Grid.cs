using System.Numerics;
using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>
/// Places its children in lines, in their order; hidden ones leave no gap. It does so when it starts and whenever it is asked
/// to, never by itself.
/// </summary>
public sealed class Grid : Widget
{
    private const float RoomForWords = 208;

    private readonly List<Node> shown = [];
    private int columns = 1;
    private int rows;
    private Action? later;
    private bool isWaiting;

    /// <summary>How many stand side by side; the grid grows downwards.</summary>
    public int Columns
    {
        get => columns;
        set => columns = Math.Max(1, value);
    }

    /// <summary>How many stand one above the other; the grid then grows to the right instead.</summary>
    public int Rows
    {
        get => rows;
        set => rows = Math.Max(0, value);
    }

    /// <summary>Free room between the children.</summary>
    public Vector2 Gap { get; set; }

    /// <summary>
    /// Room for each child. Where it isn't given (0), the children of a line share the grid's width, or height if it grows to the
    /// right, and each line is as thick as its largest child.
    /// </summary>
    public Vector2 Cell { get; set; }

    /// <summary>Where the children of a line stand if they don't fill it.</summary>
    public Align Align { get; set; }

    /// <summary>What the list says while it has no rows; whoever fills it shows that.</summary>
    public string Empty { get; set; } = "";

    /// <summary>The scene that goes with <see cref="Empty"/>, "Scene_Duel_2".</summary>
    public string EmptyPicture { get; set; } = "";

    /// <summary>What stands in its place while it has no rows, be it made from <see cref="Empty"/> or a window's own.</summary>
    public Node? EmptyHint { get; set; }

    /// <summary>In a dialog, which is as high as what is in it: its rows, or the words that stand in their place.</summary>
    internal float SnugHeight => Height > 0 || Empty.Length == 0 ? Height : RoomForWords;

    /// <summary>What a new child may fill.</summary>
    internal Vector2 CellRoom => GrowsDown ? new(Along, Cell.Y > 0 ? Cell.Y : 100) : new(Cell.X > 0 ? Cell.X : 100, Along);

    private bool GrowsDown => rows == 0;

    private int PerLine => GrowsDown ? columns : rows;

    private float GapAlong => GrowsDown ? Gap.X : Gap.Y;

    private float GapBetween => GrowsDown ? Gap.Y : Gap.X;

    /// <summary>The length of a cell along its line.</summary>
    private float Along
    {
        get
        {
            var (given, room) = GrowsDown ? (Cell.X, Width) : (Cell.Y, Height);
            return given > 0 ? given : (room - ((PerLine - 1) * GapAlong)) / PerLine;
        }
    }

    /// <summary>Places the children now.</summary>
    public void Relay()
    {
        isWaiting = false;
        shown.Clear();
        for (var i = 0; i < Node.Children.Count; i++)
        {
            if (Node.Children[i] is { Active: true, IsLeaving: false } child)
            {
                shown.Add(child);
            }
        }

        var length = -GapBetween;
        for (var first = 0; first < shown.Count; first += PerLine)
        {
            length += Thickness(first) + GapBetween;
        }

        length = MathF.Max(0, length);
        Size = GrowsDown ? new(Width, length) : new(length, Height);
        Place();
    }

    /// <summary>Places the children at the end of this frame, however often it is asked to.</summary>
    public void RelayLater()
    {
        if (!isWaiting)
        {
            isWaiting = true;
            Stage.PostLast(later ??= RelayIfWaiting);
        }
    }

    protected internal override SKRect Extent => SKRect.Empty;

    protected internal override void Draw(Pen pen)
    {
    }

    protected override void OnCreate() => Pivot = Pivots.TopLeft;

    protected override void OnStart() => Relay();

    private void RelayIfWaiting()
    {
        if (isWaiting && Alive)
        {
            Relay();
        }
    }

    private void Place()
    {
        var (cell, line) = (Along, 0f);
        for (var first = 0; first < shown.Count; first += PerLine)
        {
            var thickness = Thickness(first);
            var count = Math.Min(PerLine, shown.Count - first);
            var free = (GrowsDown ? Width : Height) - (count * (cell + GapAlong)) + GapAlong;
            var along = Align switch { Align.Centre => free / 2, Align.Right => free, _ => 0 };
            for (var i = first; i < first + count; i++)
            {
                var (x, y) = GrowsDown ? (along + (cell / 2), line + (thickness / 2)) : (line + (thickness / 2), along + (cell / 2));
                Put(shown[i], new(Box.Left + x, Box.Top + y));
                along += cell + GapAlong;
            }

            line += thickness + GapBetween;
        }
    }

    /// <summary>How much room a line takes in the direction in which the grid grows.</summary>
    private float Thickness(int first)
    {
        var most = GrowsDown ? Cell.Y : Cell.X;
        if (most > 0)
        {
            return most;
        }

        for (var i = first; i < Math.Min(first + PerLine, shown.Count); i++)
        {
            var box = shown[i].BoundsOf();
            most = MathF.Max(most, GrowsDown ? box.Height : box.Width);
        }

        return most;
    }

    /// <summary>Puts the middle of a child on a point, which counts y down.</summary>
    private static void Put(Node child, Vector2 middle)
    {
        var box = child.Get<Widget>()?.Box ?? default;
        child.Position = new(middle.X - box.MidX, box.MidY - middle.Y);
    }
}
