using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>
/// Dialogs that nobody has asked for: they wait while the player writes or has a question before him, or they would take the key that he
/// meant for that; and until he is where he is going, or they would lie over the loading screen and under the window that opens there.
/// </summary>
public sealed partial class Main
{
    private const double SecondsBetweenLooks = 1.5;

    /// <summary>An open form, such as the chat's, is none: only while he writes in it the player is busy.</summary>
    private bool HasQuestion => Stage.Input.Reachable(area => TakesKeys(area) && AnswersDialog(area)).Any();

    /// <summary>The server tells of the raid's room or board to which the player is led back, or which he has asked for.</summary>
    private static bool IsArriving =>
        IncClass.isShown(WinName.LoadingWin) || Net.socketVo?.Unanswered.Contains(send_get_room_id.Id) is true;

    private string Written => (Stage.Input.Focus as InputField)?.Text ?? "";

    /// <param name="isMoot">By then the dialog may not be needed any more.</param>
    internal void OpenWhenFree(Action open, Func<bool>? isMoot = null) => OpenWhenFree(open, isMoot, "");

    /// <param name="before">What stood in the field at the last look: who has stopped writing is free.</param>
    private void OpenWhenFree(Action open, Func<bool>? isMoot, string before)
    {
        var written = Written;
        if (isMoot?.Invoke() is true)
        {
            return;
        }

        if (HasQuestion || IsArriving || written != before)
        {
            Later(SecondsBetweenLooks, () => OpenWhenFree(open, isMoot, written));
        }
        else
        {
            // What the player was just about to press lies under it now.
            var known = Windows.All<BaseUI>();
            open();
            Windows.All<BaseUI>().Except(known).ToList().ForEach(window => Stage.Input.Renew(window.Node));
        }
    }
}
