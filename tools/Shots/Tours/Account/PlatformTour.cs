using Voidrim.Client;

namespace Voidrim.Shots;

internal sealed class PlatformTour : Tour
{
    private const string Login = "Main/LoginWin/AnchorCenter";

    public void SignIn()
    {
        Build("config.store.json");
        Click($"{Login}/quickLoginBox/accountList/googleBt");
    }

    public void RealName()
    {
        Build("config.channel.json");
        Click($"{Login}/sdkLoginBt", "Main/StandInFormWin/confirmBt");
        WaitForScene();
    }

    public void Account()
    {
        RealName();
        Click("Main/StandInFormWin/cancelBt", "StandInPlatform/StandInToolbar/accountBt");
    }

    public void Exit()
    {
        Build("config.channel.json");
        SDK_Q.Instance!.onExit();
        Driver.Run(1);
    }

    public void NewVersion()
    {
        Build("config.android.json");
        SdkClass.updateDonwload();
        Driver.Run(1);
    }

    public void Download()
    {
        NewVersion();
        Click("Main/StandInWin/confirmBt");
    }

    public void Downloaded()
    {
        Download();
        Driver.WaitFor("Main/StandInWin");
        Driver.Run(1);
    }

    public void PlayTime()
    {
        Enter(WinName.City);
        (Common.isNeedCheckId, Common.userAge, Common.userVo.last_user_code_time) = (true, 15, 5400);
        Show(SysWin.Instance!.ShowPlayTime);
    }

    /// <summary>Starts the game anew as another build, past its agreement.</summary>
    private void Build(string startUpFile)
    {
        Settings.Current = Settings.Current with { StartUpFile = startUpFile };
        Driver.Stage.Preferences.Set(PrefsName.IsNoTipAgreement, 1);
        Driver.Get(nameof(StandInPlatform)).DestroyNow();
        Main.Instance.StartAnew();
        Driver.Run(1);
    }
}
