using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// For buttons that pay for something new in place of what is shown. They rest until the player can have seen what came: the second
/// half of a double click would pay for yet another.
/// </summary>
public static class Resting
{
    /// <summary>Some refusals don't name the request that they answer.</summary>
    private const double Patience = 5;

    /// <param name="request">What the button has just sent. It needs a reply of its own, or the button rests for all its patience.</param>
    public static void RestAfter(this Control button, ushort request)
    {
        var latest = button.Stage.Clock.Now + Patience;
        button.Disabled = true;
        button.Later(Input.SecondsToSee, Wake);

        void Wake()
        {
            if (Net.IsAwaited(request) && button.Stage.Clock.Now < latest)
            {
                button.Later(Input.SecondsToSee, Wake);
            }
            else
            {
                button.Disabled = false;
            }
        }
    }
}
