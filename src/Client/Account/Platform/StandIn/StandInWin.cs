/*
 * Builds a dialog with one or two buttons. Tell and Ask open it and hand their choices to Offer,
 * which has Fill set the word and the action of each button.
 */
using Voidrim.Engine;

namespace Voidrim.Client;

/// <param name="Word">What its button says: "@Download".</param>
public sealed record StandInChoice(string Word, Action? Chosen);

/// <summary>The stand-in platform tells something, or asks.</summary>
public sealed class StandInWin : StandInDialog
{
    [Child("cancelBt")] private readonly Button cancelBt = null!;
    [Child("confirmBt")] private readonly Button confirmBt = null!;

    /// <summary>
    /// The action goes both to Open and to the only button.
    /// </summary>
    public static void Tell(string icon, string title, string text, Action? closed = null) =>
        Open<StandInWin>(icon, title, text, closed).Offer(new("@OK", closed), null);

    /// <param name="other">Stands in the place of "Cancel".</param>
    public static void Ask(string icon, string title, string text, StandInChoice main, StandInChoice? other = null) =>
        Open<StandInWin>(icon, title, text, null).Offer(main, other ?? new("@Cancel", null));

    private void Offer(StandInChoice main, StandInChoice? other)
    {
        Fill(confirmBt, main);
        Fill(cancelBt, other);
    }

    private void Fill(Button button, StandInChoice? choice)
    {
        // A missing choice hides its button, which is how Tell shows just one.
        button.Node.Active = choice is not null;
        if (choice is not null)
        {
            button.Text = Game.WordsOf(choice.Word);
            button.Click = _ => CloseWith(choice.Chosen);
        }
    }
}
