using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A dialog of the stand-in platform. It answers once: closing it in any way counts as cancelling.</summary>
public abstract class StandInDialog : BaseUI
{
    [Child("platformLab")] private readonly Label platformLab = null!;
    [Child("iconImg")] private readonly Sprite iconImg = null!;
    [Child("titleLab")] private readonly Label titleLab = null!;
    [Child("infoLab")] private readonly Label infoLab = null!;

    private Action? answer;

    /// <summary>Also names the build, and offers failures to try out. Players only pay or don't.</summary>
    public static bool ForDevelopers { get; set; }

    public override void closeWin()
    {
        var given = answer;
        answer = null;
        base.closeWin();
        given?.Invoke();
    }

    /// <summary>The platform shows one dialog at a time: an open one is cancelled.</summary>
    /// <param name="text">A word ("@…"), or the text itself.</param>
    protected static T Open<T>(string icon, string title, string text, Action? cancel)
        where T : StandInDialog, new()
    {
        Windows.Close(nameof(StandInWin), nameof(StandInFormWin), nameof(StandInTrialWin));
        var dialog = Main.Instance.Stage.Layouts.Create<T>(Main.Instance.Node);
        dialog.platformLab.Text = $"{(Platform.Kind is PlatformKind.IOS ? "iOS" : Platform.Kind)} · {Common.PlatCode}";
        dialog.platformLab.Node.Active = ForDevelopers;
        dialog.iconImg.PictureName = icon;
        dialog.titleLab.Text = Game.WordsOf(title);
        dialog.infoLab.Text = text.StartsWith('@') ? Game.WordsOf(text) : text;
        dialog.answer = cancel;
        return dialog;
    }

    protected void CloseWith(Action? chosen)
    {
        answer = chosen;
        closeWin();
    }
}
