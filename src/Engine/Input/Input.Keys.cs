namespace Voidrim.Engine;

/// <summary>Keys, text, and who gets them.</summary>
public sealed partial class Input
{
    private readonly HashSet<Key> down = [];
    private bool isComposing;
    private bool isFieldNew;

    /// <summary>Who gets text and editing keys.</summary>
    public ITextTarget? Focus { get; private set; }

    /// <summary>Told of a key that no field has a use for; once, however long it is held.</summary>
    public Action<Key>? KeyLeft { get; set; }

    /// <summary>A field keeps the focus under a dialog, but takes nothing until that has gone.</summary>
    private ITextTarget? Writer => Focus is InputField input && !CanReach(input.Node.Get<TouchArea>()!) ? null : Focus;

    public bool IsDown(Key key) => down.Contains(key);

    public void SetFocus(ITextTarget? target)
    {
        if (Focus != target)
        {
            var before = Focus;
            Focus = target;
            isComposing = false;
            before?.FocusChanged(false);
            target?.FocusChanged(true);
        }
    }

    public void KeyDown(Key key)
    {
        // Return, Escape and arrows choose among the input method's words now. Some systems report them all the same.
        if (isComposing)
        {
            return;
        }

        var isNew = down.Add(key);

        if (key is Key.Tab)
        {
            FocusNext(Modifiers.HasFlag(KeyModifiers.Shift) ? -1 : 1);
        }
        else if (Writer is { } focus && focus.Takes(key))
        {
            Tell(focus, () => focus.KeyPressed(key, Modifiers));
        }
        else if (isNew)
        {
            Tell(key, () => KeyLeft?.Invoke(key));
        }
    }

    public void KeyUp(Key key) => down.Remove(key);

    public void TextTyped(string text)
    {
        isComposing = false;
        if (Writer is { } focus)
        {
            Tell(focus, () => focus.TextTyped(text));
        }
    }

    /// <summary>The input method shows what it would write; an empty text ends that.</summary>
    public void TextEdited(string text, int caret)
    {
        isComposing = Focus is not null && text.Length > 0;
        if (Writer is { } focus)
        {
            Tell(focus, () => focus.TextEdited(text, caret));
        }
    }

    /// <summary>A form has opened: at the end of the frame the caret goes into its first field.</summary>
    internal void FieldShown() => isFieldNew = true;

    /// <summary>In the order in which they are read.</summary>
    private List<InputField> Fields() =>
        [.. Reachable(area => !area.Disabled && area.Node.Get<InputField>() is not null).Reverse()
            .Select(area => area.Node.Get<InputField>()!)];

    private void FocusNext(int way)
    {
        if (Fields() is { Count: > 0 } fields)
        {
            var at = fields.FindIndex(field => field.HasFocus);
            SetFocus(at < 0 ? fields[way > 0 ? 0 : ^1] : fields[(at + way + fields.Count) % fields.Count]);
        }
    }

    private void KeepFocus()
    {
        if (Focus is Component { IsShown: false })
        {
            SetFocus(null);
        }

        if (isFieldNew && Writer is null && Fields().Find(field => field.FocusesFirst) is { } first)
        {
            SetFocus(first);
        }

        isFieldNew = false;
    }
}
