using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Pages of the web, which the player's browser shows.</summary>
public static partial class IncClass
{
    /// <summary>Where a new version of the game is to be had.</summary>
    public static void gotoDownload() => OpenPage(Common.UpdateDownloadUrl);

    internal static void OpenPage(string address)
    {
        if (!Main.Instance.Stage.Desktop.Open(address))
        {
            tipTextWin(Say.PageNotShown);
        }
    }
}
