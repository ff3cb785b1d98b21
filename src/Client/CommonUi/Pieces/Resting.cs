using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// For buttons that bring something new in place of what is shown. They rest until the player can have seen what came: the second half
/// of a double click would pay for yet another, or follow the next task unread.
/// </summary>
public static class Resting
{
    /// <summary>The longest double click.</summary>
    private const double SecondsToSee = 0.4;

    /// <summary>Some refusals don't name the request that they answer.</summary>
    private const double Patience = 5;

    /// <param name="button">A button, or whatever else takes clicks.</param>
    /// <param name="request">What it has just sent.</param>
    public static void RestAfter(this Component button, ushort request)
    {
        var latest = button.Stage.Clock.Now + Patience;
        SetDisabled(true);
        button.Later(SecondsToSee, Wake);

        void Wake()
        {
            if (Net.IsAwaited(request) && button.Stage.Clock.Now < latest)
            {
                button.Later(SecondsToSee, Wake);
            }
            else
            {
                SetDisabled(false);
            }
        }

        void SetDisabled(bool isDisabled)
        {
            button.Node.Get<TouchArea>()!.Disabled = isDisabled;
            button.Node.Redraw();
        }
    }
}
