using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>The answer to the back key while the game runs: leave it, or stay, set something or ask the support instead.</summary>
public sealed class ExitGameWin : BaseUI
{
    [Child("exitBt")] private readonly Button exitBt = null!;
    [Child("badBt")] private readonly Button badBt = null!;
    [Child("settingBt")] private readonly Button settingBt = null!;
    [Child("stayBt")] private readonly Button stayBt = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        exitBt.Click = _ => IncClass.exitGame();
        badBt.Click = _ => IncClass.showQuestions(this);
        settingBt.Click = _ =>
        {
            Main.Open<OperationWin>().showSettingBox(null);
            closeWin();
        };
        stayBt.Click = _ => closeWin();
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
