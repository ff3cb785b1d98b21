/*
 * Answers on a desktop the calls that the game makes to its Android code. Call is the single way
 * in and picks the errand by method name: sign-in goes to the platform's accounts, payment to
 * StandInStore, and names without a case are only logged. Results travel back through Main or the
 * open LoginWin, as a phone's callbacks would. The download is only a timed run of progress
 * messages, with isDownloading keeping a second one from being offered.
 */
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// Plays the app's own code on Android. A method that answers gets a case in <see cref="Call"/>; all others are only noted.
/// </summary>
internal sealed class StandInAndroid(StandInPlatform platform) : IAndroidSide
{
    private const int DownloadKilobytes = 86_400;
    private const int DownloadSteps = 100;
    private const double StepSeconds = 0.05;
    /// <summary>
    /// Full mark of the first progress number. Step 50 of 100 sends "5000|43200|86400": parts of
    /// this mark, kilobytes so far, kilobytes in all.
    /// </summary>
    private const int Whole = 10_000;

    private readonly StandInStore store = new(platform);
    private bool isDownloading;

    /// <summary>
    /// Arguments are read by position, so a case throws if the caller sends fewer than it reads.
    /// </summary>
    public void Call(AndroidTarget target, string method, IReadOnlyList<string> arguments)
    {
        switch (method)
        {
            case "initPush":
                platform.Answer(() => Main.Instance.setPushId(platform.PushId));
                break;
            case "doLogin":
                platform.Accounts.SignIn(SignedIn);
                break;
            case "doLoginOut":
                platform.Accounts.SignOut();
                platform.Answer(() => Main.Instance.closeWaitWin("returnLogin"));
                break;
            case "updateDownload":
                OfferDownload(arguments[0]);
                break;
            case "copyText":
                platform.Stage.Desktop.Clipboard = arguments[0];
                break;
            case "evaluateApp":
                var rate = new StandInChoice("@I like it", Main.Instance.evaluateBack);
                StandInWin.Ask("Symbol_Star_5", "@Rate the game", "@A phone would open the game's page in its shop.", rate);
                break;
            case "shareUrl":
                Platform.Sharing?.Share(arguments[0], arguments[1], arguments[2]);
                break;
            case "setPrice":
                store.TellPrices(arguments[0]);
                break;
            case "readyPay":
                // The product is counted from the end: of five arguments it is the fourth.
                // Arguments added in the middle do no harm, but one added at the end shifts it.
                store.Buy(order: arguments[0], productId: arguments[^2]);
                break;
            case "consumePurchase" or "googlePlayConsumePurchase" or "samsungConsumePurchase":
                store.Consume(arguments[0]);
                break;
            // The event arrives as its number in text. Only entering the game brings up unconsumed
            // purchases; the jump then logs the call like the other events, which fail this
            // condition and reach default directly.
            case "sendLoginSuccess" when arguments[0] == $"{(int)RoleReport.Entered}":
                store.ReportUnconsumed();
                goto default;
            default:
                StandInPlatform.Note($"{method}({string.Join(", ", arguments)})");
                break;
        }
    }

    /// <summary>Who asks inside the game wants to bind a guest's progress.</summary>
    private static void SignedIn(StandInUser? user)
    {
        // An empty text stands for a cancelled sign-in; otherwise the receiver gets the id and the
        // token, parted by a bar.
        var answer = user is null ? "" : $"{user.Id}|{user.Token}";
        if (LoginWin.Instance is { } login)
        {
            login.SDKLogin(answer);
        }
        else
        {
            Main.Instance.getSdkAccount(answer);
        }
    }

    private void OfferDownload(string address)
    {
        const string Icon = "Symbol_Download_3";
        if (address.Length == 0)
        {
            StandInWin.Tell(Icon, "@New version", "@The server has named no place to get it from.");
        }
        else if (!isDownloading)
        {
            var download = new StandInChoice("@Download", () => platform.Run(Download()));
            StandInWin.Ask(Icon, "@New version", "@You will see how a phone downloads it. Nothing is fetched or installed.", download);
        }
    }

    private IEnumerator<Wait> Download()
    {
        isDownloading = true;
        // The bound is included, so 101 messages run from 0 to the full amount, in about five
        // seconds. Multiplying before dividing keeps the whole-number results from dropping to 0
        // until the last step.
        for (var step = 0; step <= DownloadSteps; step++)
        {
            Main.Instance.downloadPro($"{Whole * step / DownloadSteps}|{DownloadKilobytes * step / DownloadSteps}|{DownloadKilobytes}");
            yield return Wait.Seconds(StepSeconds);
        }

        isDownloading = false;

        // The login waits for the installer to end it; whoever is in the game by now plays on.
        StandInWin.Tell("Symbol_CellphoneCheck_3", "@New version", "@A phone would install it now and start the game anew. Here the old version stays.", () =>
        {
            // Looked up when the callback runs, not when the dialog opens, because the player may
            // have left the login in the meantime.
            if (LoginWin.Instance is not null)
            {
                Main.Instance.openScene(WinName.Main);
            }
        });
    }
}
