using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>
/// Sets a label's text in a way of its own, as rows, under dates or as a talk, while the label keeps the plain text:
/// <c>&lt;Label name="noteInfo" fit="Wrap" with="DatedLines"/&gt;</c>.
/// </summary>
public abstract class Typesetter : Component
{
    private readonly List<TextBlock> blocks = [];
    private readonly List<(SKRect Box, Action<Pen, SKRect> Draw)> things = [];
    private float width = float.NaN;
    private float height;

    protected Label Label { get; private set; } = null!;

    internal float HeightAt(float room)
    {
        if (room != width)
        {
            Clear();
            width = room;
            height = Set(room);
        }

        return height;
    }

    internal void Draw(Pen pen, SKRect box)
    {
        HeightAt(box.Width);
        foreach (var (place, draw) in things)
        {
            draw(pen, SKRect.Create(box.Left + place.Left, box.Top + place.Top, place.Width, place.Height));
        }
    }

    /// <summary>Called when the text has changed.</summary>
    internal void Forget() => width = float.NaN;

    /// <summary>To be called with the plain text when there is something else to set, even if that text is still the same.</summary>
    protected void Renew(string text)
    {
        Forget();
        Label.Text = text;
        Node.Redraw();
    }

    /// <summary>Puts everything in its place.</summary>
    /// <returns>The height of it all.</returns>
    protected abstract float Set(float room);

    /// <summary>A text that is drawn with the rest; one line that shrinks, or a paragraph.</summary>
    protected TextBlock Write(
        string text, TextStyle style, SKColor colour, SKPoint corner, float room, bool wraps = false, Align align = Align.Left)
    {
        var (marked, place) = (MarkedText.Read(text), new TextRoom(room, wraps ? 0 : 1, align));
        var block = wraps ? new TextBlock(marked, style, place) : TextBlock.Fit(marked, style, place);
        blocks.Add(block);
        var left = align.Start(SKRect.Create(corner.X, corner.Y, room, 0), block.Width);
        Put(SKRect.Create(left, corner.Y, block.Width, block.Height),
            (pen, box) => block.Draw(pen.Canvas, box.Left, box.Top, colour, SKColors.White));
        return block;
    }

    /// <summary>Of a paragraph.</summary>
    protected static float HeightOf(string text, TextStyle style, float room)
    {
        using var block = new TextBlock(MarkedText.Read(text), style, new(room));
        return block.Height;
    }

    protected void Put(SKRect box, Action<Pen, SKRect> draw) => things.Add((box, draw));

    protected override void OnCreate() => (Label = Node.GetOrAdd<Label>()).Typesetter = this;

    protected override void OnDestroy() => Clear();

    private void Clear()
    {
        blocks.ForEach(block => block.Dispose());
        blocks.Clear();
        things.Clear();
    }
}
