/*
 * Fetches contact data and a download link, shows the version, and checks after the choice of a
 * server whether newer tables or a newer game are needed. loadData starts both questions side by
 * side; their answers land in Common, where the old values stay if an answer can't be used.
 * showVer relies on Adopt having stored the versions the server accepts, and it loads tables
 * before it would offer a new game.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Newer tables, newer versions of the game, and where to get help.</summary>
public sealed partial class LoginWin
{
    [Child("AnchorCenter/downloadBox")] private readonly Node downloadBox = null!;
    [Child("AnchorCenter/downloadBox/downloadBarImg")] private readonly Sprite downloadBarImg = null!;
    [Child("AnchorCenter/downloadBox/numLab1")] private readonly Label downloadShareLab = null!;
    [Child("AnchorCenter/downloadBox/numLab2")] private readonly Label downloadSizeLab = null!;

    private static Version AppVersion => Version.Parse(Common.Ver);

    private int TablesVersion => Stage.Preferences.GetInt(PrefsName.UploadVer);

    /// <summary>How far the download of a new version has come.</summary>
    /// <param name="progress">Ten-thousandths, kilobytes done, kilobytes in all, with "|" between them.</param>
    public void showDownloadPro(string progress)
    {
        // "5000|51200|102400" fills half the bar and shows 50.00% and 50.00MB/100.00MB. Anything
        // but three whole numbers is ignored, and the last state stays on screen.
        if (progress.Split('|') is not [var share, var done, var all] || !int.TryParse(share, out var parts)
            || !int.TryParse(done, out var doneSize) || !int.TryParse(all, out var size))
        {
            return;
        }

        downloadBox.Active = true;
        downloadBarImg.Fill = parts / 10_000f;
        downloadShareLab.Text = string.Create(Figures.Signs, $"{parts / 100f:0.00}%");
        downloadSizeLab.Text = string.Create(Figures.Signs, $"{doneSize / 1024f:0.00}MB/{size / 1024f:0.00}MB");
        sdkLoginBt.Node.Active = false;
    }

    private void loadData()
    {
        Run(getHelpUrl());
        Run(getUpdateDownloadUrl());
    }

    private IEnumerator<Wait> getHelpUrl()
    {
        var request = BackEnd.Ask(Common.GetHelpUrl, Common.AppKeyId);
        yield return Wait.For(request);
        ShowVersion();
        if (BackEnd.Read(request.Result) is not { } help)
        {
            yield break;
        }

        // Group and Android key are the least that counts; a third part is the iOS key. Without it
        // an iOS device keeps the key it has.
        if (BackEnd.TextOf(help, "contact_info")?.Split(',') is [var group, var androidKey, .. var more])
        {
            Common.QQGroup = group;
            Common.QQGroupKey = Platform.Kind switch
            {
                PlatformKind.Android => androidKey,
                PlatformKind.IOS when more is [var iosKey, ..] => iosKey,
                _ => Common.QQGroupKey,
            };
        }

        Common.Connect_Info = BackEnd.TextOf(help, "connect_info") ?? Common.Connect_Info;
    }

    private IEnumerator<Wait> getUpdateDownloadUrl()
    {
        // ChanelIdAD, if there is one, goes before the channel that a platform login may have set.
        var channel = Common.ChanelIdAD.Length > 0 ? Common.ChanelIdAD : Common.ChanelId;
        var request = BackEnd.Ask(Common.GetAppstoreIdUrl, Common.AppKeyId, Common.PlatCode, channel);
        yield return Wait.For(request);
        if (BackEnd.Read(request.Result) is { } place)
        {
            Common.UpdateDownloadUrl = BackEnd.TextOf(place, "info") ?? Common.UpdateDownloadUrl;
        }
    }

    private void ShowVersion() => verNum.Text = $"App:{AppVersion.ToString(2)}.{TablesVersion}";

    /// <summary>Compares the game with what the chosen server accepts.</summary>
    private void showVer()
    {
        var own = AppVersion;
        // Unreadable versions count as the game's own, and those with another major number drop
        // out. The own version is added, so Max never meets an empty list. Take game 2.7, tables
        // 31 and "2.7.33,2.8.0,3.0.1": 3.0.1 drops out, and 33 is above 31, so tables are loaded.
        // With tables 33 the check goes on to 2.8.0, which leads to the offer below if the
        // platform code fits.
        var accepted = Common.serverVerStr.Split(',').Select(text => Version.TryParse(text, out var version) ? version : own)
            .Where(version => version.Major == own.Major).Append(own).ToList();
        if (Common.IsLoadLocalConfigVer == 0
            && TablesVersion < accepted.Where(version => version.Minor == own.Minor).Max(version => version.Build))
        {
            IncClass.showWaitWin();
            Windows.Find<WaitWin>()!.readyUpdata();
            LoadRes.loadDataConfig();
            return;
        }

        if (Common.IsLoadLocalConfigVer == 0 && Common.PlatCode == PlatCode.OurAndriod && accepted.Max()! is var newest
            && newest.Minor > own.Minor)
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskGetVersion, newest), "@Download", gotoDownload);
        }

        ShowVersion();
    }

    private void gotoDownload(object? obj)
    {
        if (Platform.IsAndroid)
        {
            SdkClass.updateDonwload();
        }
        else
        {
            IncClass.gotoDownload();
        }
    }

    private static void openProbleMUrl(Node go) =>
        IncClass.OpenPage(BackEnd.Fill(Common.AddProblemHttpUrl, Common.languageKey, Common.Ver, Common.ChanelId, Common.PlatCode));
}
