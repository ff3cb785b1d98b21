using Voidrim.Engine;

namespace Voidrim.Client;

public enum StandInOutcome
{
    Success,
    Cancel,
    Failure,
}

/// <summary>Something that can end in three ways on a real platform: here the player chooses which.</summary>
public sealed class StandInTrialWin : StandInDialog
{
    [Child("cancelBt")] private readonly Button cancelBt = null!;
    [Child("confirmBt")] private readonly Button confirmBt = null!;
    [Child("failBt")] private readonly Button failBt = null!;

    /// <param name="deed">What the button for success says: "@Pay".</param>
    public static void Ask(string icon, string title, string text, string deed, Action<StandInOutcome> answer)
    {
        var dialog = Open<StandInTrialWin>(icon, title, text, () => answer(StandInOutcome.Cancel));
        dialog.confirmBt.Text = Game.WordsOf(deed);
        dialog.confirmBt.Click = _ => dialog.CloseWith(() => answer(StandInOutcome.Success));
        dialog.failBt.Node.Active = ForDevelopers;
        dialog.failBt.Click = _ => dialog.CloseWith(() => answer(StandInOutcome.Failure));
        dialog.cancelBt.Click = dialog.clickCloseWin;
    }
}
