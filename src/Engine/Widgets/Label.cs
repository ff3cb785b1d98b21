using System.Numerics;
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>What a label does with a text that is wider than the label.</summary>
public enum Fit
{
    /// <summary>Writes it in smaller letters, as far as they can be read, and then ends it in an ellipsis.</summary>
    Shrink,

    /// <summary>Ends it in an ellipsis.</summary>
    Shorten,

    /// <summary>Goes on in the next line. Such a text begins at the top, and the label grows down with it.</summary>
    Wrap,
}

/// <summary>Where a text stands in a higher label.</summary>
public enum Vertical
{
    Middle,
    Top,
    Bottom,
}

/// <summary>
/// Text with codes for colours, links and so on: see <see cref="MarkedText"/>. Its size is right as soon as the text is set: it
/// grows with its text where no size was given, away from the side where the text is aligned.
/// </summary>
public sealed partial class Label : Widget
{
    private string text = "";
    private bool plain;
    private TextStyle style = TextStyle.Body;
    private SKColor? textColour;
    private Align align;
    private Vertical? vertical;
    private Fit fit;
    private int lines;
    private float spacing;
    private float outline;
    private bool shadow;
    private bool isMetal;
    private double number;

    private TextBlock? block;
    private float blockWidth;

    public Label()
        : base(0, 0)
    {
    }

    public string Text
    {
        get => text;
        set => Reshape(ref text, value);
    }

    /// <summary>Shows the text as it stands, brackets and all: for what other players have written.</summary>
    public bool Plain
    {
        get => plain;
        set => Reshape(ref plain, value);
    }

    public TextStyle Style
    {
        get => style;
        set => Reshape(ref style, value);
    }

    /// <summary>
    /// Of letters that the text gives no colour. <see cref="Widget.Colour"/> tints all letters; it is enough for a label in one colour.
    /// </summary>
    public SKColor TextColour
    {
        get => textColour ?? (Colour.WithAlpha(255) == SKColors.White ? Colours.Text : SKColors.White);
        set => Set(ref textColour, value);
    }

    public Align Align
    {
        get => align;
        set => Move(ref align, value);
    }

    public Vertical Vertical
    {
        get => vertical ?? (fit is Fit.Wrap ? Vertical.Top : Vertical.Middle);
        set => Move(ref vertical, value);
    }

    public Fit Fit
    {
        get => fit;
        set => Move(ref fit, value);
    }

    /// <summary>
    /// Most lines; the last one ends in an ellipsis. 0 for as many as a wrapped text takes. A text that shrinks is one line if nothing
    /// else is said, and takes more before it shrinks.
    /// </summary>
    public int Lines
    {
        get => lines;
        set => Reshape(ref lines, value);
    }

    /// <summary>Added between the lines.</summary>
    public float Spacing
    {
        get => spacing;
        set => Reshape(ref spacing, value);
    }

    /// <summary>Width of a dark line around the letters, for text over the world.</summary>
    public float Outline
    {
        get => outline;
        set => Set(ref outline, value);
    }

    public bool Shadow
    {
        get => shadow;
        set => Set(ref shadow, value);
    }

    /// <summary>The letters shine like metal in the text's colour, and glow: for the one great word of a screen.</summary>
    public bool IsMetal
    {
        get => isMetal;
        set => Set(ref isMetal, value);
    }

    /// <summary>What the text takes, however large the label is.</summary>
    public Vector2 TextSize =>
        Setter is { } own ? new(GivenSize.X, own.HeightAt(GivenSize.X)) : new(Block(GivenSize.X).Width, Block(GivenSize.X).Height);

    /// <summary>The line of the text, across all the room.</summary>
    public override Vector2 NaturalSize => new(float.NaN, Measure(Vector2.Zero).Y);

    /// <summary>Accents, outline and shadow reach a little over the line.</summary>
    protected internal override SKRect Extent => text.Length == 0 ? SKRect.Empty : Box.Grow((isMetal ? 30 : 6) + outline);

    /// <summary>How high the text would be in a label of another width.</summary>
    internal float HeightAt(float width) => Setter?.HeightAt(width) ?? MathF.Ceiling(Block(width).Height);

    /// <summary>Sets the text in its own way instead of the label.</summary>
    internal Typesetter? Typesetter { get; set; }

    /// <summary>An empty label is one line high, whoever sets it.</summary>
    private Typesetter? Setter => text.Length > 0 ? Typesetter : null;

    /// <summary>What is linked at a point of the canvas; null if nothing is.</summary>
    public string? LinkAt(Vector2 point)
    {
        var made = Block(GivenSize.X);
        var corner = Corner(made);
        var local = Node.FromWorld(point);
        return made.LinkAt(local.X - corner.X, -local.Y - corner.Y);
    }

    /// <summary>Lets the number run from the one that is shown to another.</summary>
    /// <param name="write">How a number looks; whole and without signs if not given.</param>
    public Tween CountTo(double end, double seconds = 0.4, Func<double, string>? write = null)
    {
        var start = double.TryParse(text, out var shown) ? shown : number;
        return Node.Tween(Change.Number, seconds, Ease.CubicOut, t =>
        {
            number = t >= 1 ? end : start + ((end - start) * t);
            Text = write?.Invoke(number) ?? Math.Round(number).ToString("0");
        });
    }

    protected internal override void Draw(Pen pen)
    {
        if (text.Length == 0)
        {
            return;
        }

        if (Setter is { } own)
        {
            var saves = pen.Tint(Box, Colour);
            own.Draw(pen, Box);
            pen.Untint(saves);
            return;
        }

        var made = Block(GivenSize.X);
        var (corner, tint) = (Corner(made), Colour.Fade(pen.Opacity));
        if (outline > 0)
        {
            made.DrawBehind(pen.Canvas, corner.X, corner.Y, Colours.Deep.Fade(tint.Alpha / 255f), outline);
        }
        else if (shadow)
        {
            made.DrawBehind(pen.Canvas, corner.X, corner.Y + 1, SKColors.Black.Fade(0.6f * tint.Alpha / 255));
        }

        if (isMetal)
        {
            made.DrawMetal(pen.Canvas, corner.X, corner.Y, TextColour, tint);
            return;
        }

        made.Draw(pen.Canvas, corner.X, corner.Y, TextColour, tint);
        DrawName(pen, made);
    }

    protected override Vector2 Measure(Vector2 given)
    {
        if (Setter is { } own)
        {
            return new(given.X, MathF.Max(given.Y, own.HeightAt(given.X)));
        }

        var made = Block(given.X);
        return new(given.X > 0 ? given.X : made.Width, MathF.Max(given.Y, made.Height));
    }

    protected override void OnCreate() => Pivot = Anchor();

    protected override void OnDestroy() => block?.Dispose();

    private SKPoint Corner(TextBlock made)
    {
        var box = Box;
        var top = Vertical switch
        {
            Vertical.Top => box.Top,
            Vertical.Bottom => box.Bottom - made.Height,
            _ => MathF.Round(box.MidY - (made.Height / 2)),
        };
        return new(align.Start(box, made.Width), top);
    }

    private TextBlock Block(float width)
    {
        if (block is null || blockWidth != width)
        {
            block?.Dispose();
            block = Make(width);
            blockWidth = width;
        }

        return block;
    }

    private TextBlock Make(float width)
    {
        var marked = plain ? MarkedText.Plain(ValueText) : MarkedText.Read(ValueText);
        var room = new TextRoom(width, lines, align, spacing);
        return fit switch
        {
            Fit.Wrap => new TextBlock(marked, style, room),
            Fit.Shorten => TextBlock.Fit(marked, style, room, smallest: 1),
            _ => TextBlock.Fit(marked, style, room),
        };
    }

    /// <summary>Sets what decides from where the label grows.</summary>
    private void Move<T>(ref T field, T value)
    {
        var isOwn = Pivot == Anchor();
        Reshape(ref field, value);
        Pivot = isOwn ? Anchor() : Pivot;
    }

    private Vector2 Anchor() => new(
        align switch { Align.Left => 0, Align.Right => 1, _ => 0.5f },
        Vertical switch { Vertical.Top => 1, Vertical.Bottom => 0, _ => 0.5f });

    /// <summary>Sets what decides about the places of the letters.</summary>
    private void Reshape<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            nameText = null;
            block?.Dispose();
            block = null;
            Typesetter?.Forget();
            Node.Redraw();
        }
    }
}
