using System.Numerics;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// A player who is writing when a battle begins types on for a moment. Until the first pause the keys still go to the hidden field, or they
/// would be orders to the fleet.
/// </summary>
public sealed class LastWords : Component, ITextTarget
{
    private const double PauseSeconds = 1.5;

    private InputField? field;
    private double lastKey;

    public (Vector2 Foot, float Height) Caret => default;

    public void Follow(InputField writing)
    {
        field = writing;
        lastKey = Stage.Clock.Now;
        Stage.Input.SetFocus(this);
    }

    public void FocusChanged(bool focused) => field = focused ? field : null;

    public void KeyPressed(Key key, KeyModifiers modifiers) => Pass(target => target.KeyPressed(key, modifiers));

    public void TextTyped(string text) => Pass(target => target.TextTyped(text));

    public void TextEdited(string text, int caret) => Pass(target => target.TextEdited(text, caret));

    protected override void OnFrame()
    {
        if (field is not null && Stage.Clock.Now - lastKey > PauseSeconds)
        {
            Stage.Input.SetFocus(null);
        }
    }

    private void Pass(Action<ITextTarget> key)
    {
        lastKey = Stage.Clock.Now;
        if (field is { Alive: true } target)
        {
            key(target);
        }
    }
}
