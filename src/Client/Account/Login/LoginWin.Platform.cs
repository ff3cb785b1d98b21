/*
 * Turns a platform's or Game Center's answer into an ordinary login: a usable one ends in LogIn
 * with an account and a password, a failed one goes back to the login form. The buttons set
 * _isSdkLogin before they start, SDKLogin takes the platform's answer, and gameCenterCallBack uses
 * the id in Common.
 */
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Logging in with an account of the platform.</summary>
public sealed partial class LoginWin
{
    /// <summary>
    /// The platform's answer: user, token and channel with "|" between them, as far as there are any; empty if it failed.
    /// </summary>
    public void SDKLogin(string result)
    {
        if (result.Length == 0)
        {
            backLogin();
            IncClass.hideWaitWin();
            return;
        }

        var parts = result.Split('|');
        if (parts.Length > 3)
        {
            backLogin();
            IncClass.tipTextWin("systemError");
            return;
        }

        // The channel is part of the question for the download link, so the link is asked for
        // again.
        if (parts.Length == 3)
        {
            Common.ChanelId = parts[2];
            Run(getUpdateDownloadUrl());
        }

        _isSdkLogin = true;
        // Without a token the user doubles as the password: "u7" gives u7 and u7, "u7|t" gives u7
        // and t.
        LogIn(parts[0], parts.Length > 1 ? parts[1] : parts[0]);
    }

    public void gameCenterCallBack()
    {
        Credentials.Set(PrefsName.GameCenterAccount, Common.gamecenterUserId);
        LogIn(Common.gamecenterUserId, Common.gamecenterUserId);
    }

    private void ListenToPlatforms()
    {
        facebookBt.Click = googleBt.Click = amazonBt.Click = huaweiBt.Click = vivoBt.Click = interSDKLogin;
        gamecenterBt.Click = gamecenterRegLogin;
    }

    private void interSDKLogin(Node go)
    {
        _isSdkLogin = true;
        quickLoginBox.Active = false;
        SdkClass.login();
    }

    private void gamecenterRegLogin(Node go)
    {
        _isSdkLogin = true;
        if (Credentials.Get(PrefsName.GameCenterAccount) is { Length: > 0 } known)
        {
            Common.gamecenterUserId = known;
            gameCenterCallBack();
        }
        else
        {
            IncClass.showWaitWin();
            GameCenterManager.GetInstance().login();
        }
    }
}
