/*
 * Shows the game as other builds run it, each chosen by the start-up file given to Restart. Scenes
 * build on one another: Downloaded runs Download, which runs NewVersion, and Account begins where
 * RealName ends. PlayTime alone stays with the usual build and logs in directly.
 */
using Voidrim.Client;
using Voidrim.Engine;

namespace Voidrim.Shots;

internal sealed class PlatformTour : Tour
{
    private const string Login = "Main/LoginWin/AnchorCenter";

    public void SignIn()
    {
        Restart("config.store.json");
        Click($"{Login}/quickLoginBox/accountList/googleBt");
    }

    public void RealName()
    {
        Restart("config.channel.json");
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
        Restart("config.channel.json");
        Press(Key.Escape);
    }

    public void NewVersion()
    {
        Restart("config.android.json");
        // Called on the client directly, with no login before it.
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
        // These values are set on the client only, and after Enter, because userVo belongs to the
        // player who has logged in.
        Common.isNeedCheckId = true;
        Common.userAge = 15;
        Common.userVo.last_user_code_time = 5400;
        Show(SysWin.Instance!.ShowPlayTime);
    }
}
