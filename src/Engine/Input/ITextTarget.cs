using System.Numerics;

namespace Voidrim.Engine;

/// <summary>Something that takes text, such as an input field.</summary>
public interface ITextTarget
{
    /// <summary>Where the caret is, in canvas units with y up: the input method shows its choices beside it.</summary>
    (Vector2 Foot, float Height) Caret { get; }

    void FocusChanged(bool focused);

    /// <summary>Whether a key means something to it; the others go to <see cref="Input.KeyLeft"/>.</summary>
    bool Takes(Key key) => true;

    void KeyPressed(Key key, KeyModifiers modifiers);

    void TextTyped(string text);

    void TextEdited(string text, int caret);
}
