/*
 * Lets the player choose how a share ends, then plays out the result. After a success the link is
 * copied and Follow tells the back-end of it; a failure shows a tip, and a cancel does nothing.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Plays the app that a link is shared with, and a friend who follows the link.</summary>
internal sealed class StandInSharing(StandInPlatform platform) : ISharing
{
    private const string Question = "@Nothing is posted. The link is copied, and a pretend friend follows it.";

    public void Share(string type, string url, string info) =>
        StandInTrialWin.Ask("Symbol_ShareVariant_3", "@Share", Question, "@Share", outcome =>
        {
            if (outcome is StandInOutcome.Success)
            {
                // Trimming removes the joining blank when the info or the address is empty.
                platform.Stage.Desktop.Clipboard = $"{info} {url}".Trim();
                platform.Run(Follow());
            }
            else if (outcome is StandInOutcome.Failure)
            {
                IncClass.tipTextWin(Say.SharingFailed);
            }
        });

    private static IEnumerator<Wait> Follow()
    {
        var request = BackEnd.Ask(Common.ShareNotifyUrl, Common.serverId, Common.userId);
        yield return Wait.For(request);
        // Only 0 is a success; a reply without a number gives null and shows the tip as well.
        if (BackEnd.NumberOf(request.Result) != 0)
        {
            IncClass.tipTextWin(Say.SharingFailed);
        }
    }
}
