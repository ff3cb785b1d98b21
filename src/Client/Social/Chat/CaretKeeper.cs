using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Brings the caret back to a conversation's field after a click beside it, so that the player can always just write.</summary>
public sealed class CaretKeeper : Component
{
    protected override void OnFrame()
    {
        if (Stage.Input.Focus is null)
        {
            Node.Get<InputField>()!.TakeFocus();
        }
    }
}
