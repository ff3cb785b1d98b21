/*
 * Turns focus changes, typed text, keys, presses and drags into calls on the editor that the whole
 * field shares. Changes to text, caret or selection go through Edit, which refreshes the field and
 * calls Changed only if the text differs afterwards. An input method's unfinished text is only
 * shown from composed, outside the editor; TextTyped or a change of focus clears it.
 */
using System.Numerics;

namespace Voidrim.Engine;

/// <summary>What the player's keys, mouse and input method do in a field.</summary>
public sealed partial class InputField : ITextTarget, IDragTarget
{
    private const double DoubleClick = 0.4;

    /// <summary>
    /// So far back that the first press can't pass for the second of a double click.
    /// </summary>
    private double lastPress = double.MinValue;

    (Vector2 Foot, float Height) ITextTarget.Caret
    {
        get
        {
            var caret = CaretBox();
            return (Node.ToWorld(new(caret.Left, -caret.Bottom)), caret.Height);
        }
    }

    void ITextTarget.FocusChanged(bool focused)
    {
        composed = "";
        Refresh();
        // Refresh starts the blinking only with focus and doesn't stop it without, so it ends
        // here.
        if (!focused)
        {
            Cancel(TurnCaret);
        }
    }

    void ITextTarget.TextTyped(string text)
    {
        composed = "";
        Edit(() => editor.Type(text));
    }

    void ITextTarget.TextEdited(string text, int caret)
    {
        composed = text;
        composedCaret = Math.Clamp(caret, 0, text.Length);
        Refresh();
    }

    bool ITextTarget.Takes(Key key) => key is Key.Return or Key.KeypadEnter ? HasLines || Submitted is not null : key is not Key.Escape;

    void ITextTarget.KeyPressed(Key key, KeyModifiers modifiers)
    {
        var selecting = modifiers.HasFlag(KeyModifiers.Shift);
        var command = modifiers.HasFlag(KeyModifiers.Command);
        var byWord = command || modifiers.HasFlag(KeyModifiers.Alt);
        switch (key)
        {
            // Must stand before the next case: with 2 to 5 selected, Left goes to 2 and Right to 5
            // instead of one step on.
            case Key.Left or Key.Right when editor.Start < editor.End && !selecting:
                Edit(() => editor.MoveTo(key is Key.Left ? editor.Start : editor.End));
                break;
            case Key.Left or Key.Right:
                Edit(() => editor.MoveTo(editor.Next(key is Key.Left ? -1 : 1, byWord), selecting));
                break;
            // In a field of one line these keys fall to the cases below and go to the beginning or
            // end.
            case Key.Up or Key.Down when HasLines:
                Edit(() => editor.MoveTo(OneLineOn(key is Key.Up ? -1 : 1), selecting));
                break;
            case Key.Home or Key.Up:
                Edit(() => editor.MoveTo(0, selecting));
                break;
            case Key.End or Key.Down:
                Edit(() => editor.MoveTo(editor.Text.Length, selecting));
                break;
            case Key.Backspace or Key.Delete:
                // The target counts only without a selection; otherwise Delete removes just that.
                Edit(() => editor.Delete(editor.Next(key is Key.Backspace ? -1 : 1, byWord)));
                break;
            case Key.Return or Key.KeypadEnter when HasLines:
                Edit(() => editor.Type("\n"));
                break;
            case Key.Return or Key.KeypadEnter:
                Submitted?.Invoke();
                break;
            case Key.A when command:
                SelectAll();
                break;
            // Masked text is not put on the clipboard, and cutting leaves it as it is.
            case Key.C or Key.X when command && editor.Start < editor.End && !masked:
                Stage.Desktop.Clipboard = editor.Selected;
                if (key is Key.X)
                {
                    Edit(() => editor.Type(""));
                }

                break;
            case Key.V when command:
                Edit(() => editor.Type(Stage.Desktop.Clipboard));
                break;
            case Key.Z when command:
                Edit(editor.Undo);
                break;
        }
    }

    void IDragTarget.Dragged(Drag drag) => Edit(() => editor.MoveTo(IndexAt(drag.Position), true));

    protected override void OnTouched()
    {
        base.OnTouched();
        if (!Area.IsPressed || Disabled)
        {
            return;
        }

        TakeFocus();
        var at = IndexAt(Stage.Input.Position);
        if (Stage.Clock.Now - lastPress < DoubleClick)
        {
            var (start, end) = editor.WordAt(at);
            Edit(() => editor.Select(start, end));
        }
        else
        {
            Edit(() => editor.MoveTo(at, Stage.Input.Modifiers.HasFlag(KeyModifiers.Shift)));
        }

        // Set after a double click too, so a third quick press selects the word again.
        lastPress = Stage.Clock.Now;
    }

    private int IndexAt(Vector2 point)
    {
        var (local, inner) = (Node.FromWorld(point), Inner);
        // The node counts y upwards and the text downwards, hence the minus. With inner.Left 16,
        // scroll.X 30 and local.X 50 the text is asked at 64.
        return Block.IndexAt(local.X - inner.Left + scroll.X, -local.Y - inner.Top + scroll.Y);
    }

    private int OneLineOn(int way)
    {
        var at = Block.CaretAt(editor.Caret);
        // Aims at the middle of the neighbouring line: from the caret's top, 1.5 lines down or 0.5
        // up.
        return Block.IndexAt(at.X, at.Y + ((way + 0.5f) * TextStyle.Body.LineHeight));
    }
}
