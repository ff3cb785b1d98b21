using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>The answer to the back key while the game runs: leave it, or ask the support instead.</summary>
public sealed class ExitGameWin : BaseUI
{
    [Child("exitBt")] private readonly Button exitBt = null!;
    [Child("badBt")] private readonly Button badBt = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        exitBt.Click = _ => IncClass.exitGame();
        badBt.Click = _ => IncClass.showQuestions(this);
    }
}

/// <summary>Opens the support page.</summary>
public static partial class IncClass
{
    public static void showQuestions(WindowBase from)
    {
        Common.autoOpenSocialType = SocialWin.OpensSupport;
        Main.Open<SocialWin>();
        from.closeWin();
    }

    public static void exitGame() => Main.Instance.Stage.Desktop.Quit();
}
