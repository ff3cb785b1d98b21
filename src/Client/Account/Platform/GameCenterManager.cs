using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Lets players of App Store builds log in, or keep a guest's progress, with who they are in Game Center.</summary>
public sealed class GameCenterManager
{
    private static readonly GameCenterManager Shared = new();

    /// <summary>Asks the platform who plays, and gives number and name to <see cref="loginBack"/>. There is none on a desktop.</summary>
    public static Action? Authenticate { get; set; }

    public static GameCenterManager GetInstance() => Shared;

    public void login()
    {
        if (Authenticate is not null)
        {
            Authenticate();
        }
        else
        {
            loginBack(false);
        }
    }

    public void loginBack(bool success, string userId = "", string userName = "")
    {
        IncClass.hideWaitWin();
        if (!success)
        {
            IncClass.tipWin(572);
            return;
        }

        (Common.gamecenterUserId, Common.gamecenterUserName) = (userId, userName);
        if (LoginWin.Instance is { IsShown: true } login)
        {
            login.gameCenterCallBack();
        }
        else if (OperationWin.Instance is { IsShown: true } settings)
        {
            settings.bindAccountCallBack(userId, "", OperationWin.GameCenter);
        }
    }
}
