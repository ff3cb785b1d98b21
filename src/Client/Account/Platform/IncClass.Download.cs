namespace Voidrim.Client;

/// <summary>Where a new version of the game is to be had.</summary>
public static partial class IncClass
{
    public static void gotoDownload() => Main.Instance.Stage.Desktop.Open(Common.UpdateDownloadUrl);
}
