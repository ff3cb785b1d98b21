using System.Numerics;
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>Takes text from the player: one line, or several that wrap.</summary>
public sealed partial class InputField() : Control(float.NaN, FieldFace.Height)
{
    private const float Padding = 16;
    private const char Bullet = '•';
    private const double Blink = 0.5;

    /// <summary>The caret of an empty field stands so far before its hint, not on its first letter.</summary>
    private const float CaretGap = 4;

    private readonly TextEditor editor = new();
    private string hint = "";
    private bool masked;
    private string composed = "";
    private int composedCaret;
    private bool isCaretSeen;
    private bool isTelling;
    private Button? sender;
    private Vector2 scroll;

    private TextBlock? block;
    private float blockWidth;

    /// <summary>The text has changed, through the player or by code. The listener may set it again and is not called for that.</summary>
    public Action? Changed { get; set; }

    /// <summary>Return was pressed in a field of one line.</summary>
    public Action? Submitted { get; set; }

    public string Text
    {
        get => editor.Text;
        set
        {
            if (editor.Text != value)
            {
                editor.Replace(value);
                Refresh();
                Tell();
            }
        }
    }

    /// <summary>What could be written here, shown while nothing is.</summary>
    public string Hint
    {
        get => hint;
        set => Set(ref hint, value);
    }

    /// <summary>Shows a point for each letter.</summary>
    public bool Masked
    {
        get => masked;
        set
        {
            masked = value;
            Refresh();
        }
    }

    /// <summary>Most characters that can be typed; 0 for any number.</summary>
    public int MaxLength
    {
        get => editor.MaxLength;
        set => editor.MaxLength = value;
    }

    /// <summary>Most bytes in UTF-8; 0 for any number.</summary>
    public int MaxBytes
    {
        get => editor.MaxBytes;
        set => editor.MaxBytes = value;
    }

    /// <summary>Characters that can be typed, singly or as ranges: "0-9a-f". Empty for all.</summary>
    public string Allowed
    {
        get => editor.Allowed;
        set => editor.Allowed = value;
    }

    /// <summary>Return begins a new line, and long ones wrap.</summary>
    public bool HasLines
    {
        get => editor.HasLines;
        set
        {
            editor.HasLines = value;
            Refresh();
        }
    }

    /// <summary>
    /// Whether the caret comes here unasked when it is the first field of what opens. Not for a field that is seldom used.
    /// </summary>
    public bool FocusesFirst { get; set; } = true;

    /// <summary>Nothing is missing while it is empty: a note can be taken back.</summary>
    public bool MayBeEmpty { get; set; }

    /// <summary>Whether the player's keys go here.</summary>
    public bool HasFocus => Stage.Input.Focus == this;

    internal bool IsBlank => string.IsNullOrWhiteSpace(Text);

    /// <summary>Whether a form waits for it. A field with a sender of its own is none: a chat, a search.</summary>
    internal bool BelongsToForm => sender is null && !MayBeEmpty;

    protected override bool Yields => false;

    private SKRect Inner => Box.Shrink(Padding, HasLines ? Padding : MathF.Max(0, (Height - TextStyle.Body.LineHeight) / 2));

    /// <summary>What is seen: with the input method's unfinished text, or masked.</summary>
    private TextBlock Block
    {
        get
        {
            var width = HasLines ? Inner.Width : 0;
            if (block is null || blockWidth != width)
            {
                var text = editor.Text;
                block?.Dispose();
                block = new TextBlock(
                    masked ? MarkedText.Plain(new string(Bullet, text.Length + composed.Length))
                    : composed.Length > 0 ? MarkedText.Underlined(
                        text.Remove(editor.Start, editor.End - editor.Start).Insert(editor.Start, composed), editor.Start,
                        editor.Start + composed.Length)
                    : MarkedText.Plain(text),
                    TextStyle.Body,
                    new TextRoom(width));
                blockWidth = width;
            }

            return block;
        }
    }

    public void TakeFocus() => Stage.Input.SetFocus(this);

    /// <summary>What is typed next replaces the whole text.</summary>
    public void SelectAll() => Edit(() => editor.Select(0, editor.Text.Length));

    /// <summary>Return and a button send what is written. While there is nothing to send, the button can't be pressed.</summary>
    public void SendBy(Button button, Action send)
    {
        sender = button;
        button.Click = _ => send();
        Submitted = send;
        Refresh();
    }

    protected internal override void Draw(Pen pen)
    {
        var (box, inner) = (Box, Inner);
        var dye = pen.Tint(box, Colour);
        FieldFace.Draw(pen.Canvas, box, HasFocus);
        pen.Clip(inner.Grow(CaretGap));
        var isEmpty = editor.Text.Length == 0 && composed.Length == 0;
        if (isEmpty)
        {
            pen.Canvas.Text(hint, inner.FromTop(TextStyle.Body.LineHeight), TextStyle.Body, Colours.Faint);
        }

        var caret = CaretBox();
        Follow(caret, inner);
        DrawSelection(pen.Canvas, inner);
        Block.Draw(pen.Canvas, inner.Left - scroll.X, inner.Top - scroll.Y, Disabled ? Colours.Faint : Colours.Text, SKColors.White);
        if (HasFocus && isCaretSeen)
        {
            caret = CaretBox();
            caret.Offset(isEmpty ? -CaretGap : 0, 0);
            pen.Canvas.Fill(caret, Colours.Cyan);
        }

        pen.Unclip();
        pen.Untint(dye);
    }

    protected override void OnStart() => OnShown();

    protected override void OnShown()
    {
        Stage.Input.FieldShown();
        LightForm();
    }

    protected override void OnHidden() => LightForm();

    protected override void OnDestroy() => block?.Dispose();

    /// <summary>Not before the window has said which fields have a sender.</summary>
    private void LightForm()
    {
        if (HasStarted)
        {
            Form.Light(this);
        }
    }

    private void Edit(Action change)
    {
        var before = editor.Text;
        change();
        Refresh();
        if (editor.Text != before)
        {
            Tell();
        }
    }

    private void Tell()
    {
        if (isTelling)
        {
            return;
        }

        isTelling = true;
        try
        {
            Changed?.Invoke();
        }
        finally
        {
            isTelling = false;
        }
    }

    /// <summary>Shows what has changed, and the caret with it.</summary>
    private void Refresh()
    {
        block?.Dispose();
        block = null;
        sender?.Disabled = IsBlank;
        LightForm();
        Node.Redraw();
        if (HasFocus)
        {
            Cancel(TurnCaret);
            isCaretSeen = true;
            Repeat(Blink, TurnCaret, Blink);
        }
    }

    private void TurnCaret()
    {
        isCaretSeen = !isCaretSeen;
        Node.Redraw();
    }

    private SKRect CaretBox()
    {
        var inner = Inner;
        var at = Block.CaretAt(composed.Length > 0 ? editor.Start + composedCaret : editor.Caret);
        return SKRect.Create(MathF.Round(inner.Left + at.X - scroll.X), inner.Top + at.Y - scroll.Y, 2, TextStyle.Body.LineHeight);
    }

    /// <summary>Scrolls so far that the caret is seen.</summary>
    private void Follow(SKRect caret, SKRect inner)
    {
        scroll.X += MathF.Max(0, caret.Right - inner.Right) - MathF.Max(0, inner.Left - caret.Left);
        scroll.Y += MathF.Max(0, caret.Bottom - inner.Bottom) - MathF.Max(0, inner.Top - caret.Top);
        scroll = Vector2.Clamp(
            scroll, Vector2.Zero, Vector2.Max(Vector2.Zero, new(Block.Width + 2 - inner.Width, Block.Height - inner.Height)));
    }

    private void DrawSelection(SKCanvas canvas, SKRect inner)
    {
        if (!HasFocus || editor.Start == editor.End || composed.Length > 0)
        {
            return;
        }

        foreach (var box in Block.BoxesOf(editor.Start, editor.End))
        {
            canvas.Fill(box.Moved(inner.Left - scroll.X, inner.Top - scroll.Y), Colours.Cyan.Fade(0.3f));
        }
    }
}
