/*
 * Asks for one line of text, a name or an age, and hands it on only once it is valid. AskName and
 * AskAge open the form through StandInDialog, which holds the cancel action, and Fill then sets
 * the texts, the check and the buttons.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The stand-in platform asks for what a real one would know: who plays, and how old he is.</summary>
public sealed class StandInFormWin : StandInDialog
{
    private const int Oldest = 120;

    [Child("input")] private readonly InputField input = null!;
    [Child("cancelBt")] private readonly Button cancelBt = null!;
    [Child("confirmBt")] private readonly Button confirmBt = null!;

    public static void AskName(string last, Action<string> answer, Action cancel) =>
        Open<StandInFormWin>(
            "Symbol_AccountKey_3", "@Sign in", "@Any name will do. The same name leads to the same account on this computer.", cancel)
            .Fill("@Your name", last, "@Sign in", name => name.Length > 0, answer);

    /// <summary>
    /// The parse in the answer cannot fail, because the same trimmed text has just passed the
    /// check. 1 and 120 are accepted, 0 and 121 are not. Cancelling tells the caller nothing.
    /// </summary>
    public static void AskAge(Action<int> answer) =>
        Open<StandInFormWin>(
            "Symbol_CardAccountDetails_3", "@Real name", "@A shop would check your papers. Here it is enough to name an age.", null)
            .Fill("@Age in years", "", "@Confirm", text => int.TryParse(text, out var age) && age is > 0 and <= Oldest,
            text => answer(int.Parse(text)));

    /// <summary>The caret comes back when a message of the game has lain over the form.</summary>
    protected override void OnFrame()
    {
        // Focus is taken only when nothing else holds it and the field can be reached, so a window
        // lying on top is not disturbed.
        if (Stage.Input.Focus is null && Stage.Input.Reachable(area => area.Node == input.Node).Any())
        {
            input.TakeFocus();
        }
    }

    private void Fill(string hint, string text, string deed, Predicate<string> isValid, Action<string> answer)
    {
        input.Hint = Game.WordsOf(hint);
        input.Text = text;
        confirmBt.Text = Game.WordsOf(deed);
        cancelBt.Click = clickCloseWin;
        confirmBt.Click = _ =>
        {
            // Trimmed before the check, so a name of blanks counts as empty. A wrong entry leaves
            // the form open for another try.
            var given = input.Text.Trim();
            if (isValid(given))
            {
                // Takes the place of the cancel action, so just one of the two runs, after the
                // window has closed.
                CloseWith(() => answer(given));
            }
            else
            {
                IncClass.tipTextWin(Say.WrongInput);
            }
        };
    }
}
