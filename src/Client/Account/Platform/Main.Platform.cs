using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Callbacks of the platform, which calls these methods by name.</summary>
public sealed partial class Main
{
    /// <summary>The platform account to which a guest binds the game.</summary>
    public void getSdkAccount(string account)
    {
        if (account.Length == 0)
        {
            IncClass.hideWaitWin();
        }
        else if (account.Split('|') is { Length: <= 2 } parts)
        {
            OperationWin.Instance?.bindAccountCallBack(parts[0], parts[^1], OperationWin.Platform);
        }
        else
        {
            IncClass.tipTextWin("systemError");
        }
    }

    public void setPushId(string id) => Common.pushClientId = id;

    public void evaluateBack() => Stage.Preferences.Set(PrefsName.IsEvaluate, 1);

    public void setAge(string text) => Common.userAge = short.TryParse(text, out var age) ? age : Common.userAge;

    public void downloadPro(string progress) => LoginWin.Instance?.showDownloadPro(progress);

    public void tipWinToGame(string text)
    {
        if (int.TryParse(text, out var number))
        {
            IncClass.tipWin(number);
        }
    }

    public void gotoUrl(string address) => IncClass.OpenPage(address);

    public void log(string text) => Log.Info(text);

    /// <summary>The platform has finished what the player waited for.</summary>
    /// <param name="__str">"returnLogin" and "exitGame" say what comes next; after "paySuccess" and all else the game goes on.</param>
    public void closeWaitWin(string __str)
    {
        IncClass.hideWaitWin();
        Common.isPaying = false;
        switch (__str)
        {
            case "paySuccess":
                Analytics.ChargeSuccess(Common.orderId);
                break;
            case "returnLogin":
                IncClass.returnLoginWin(false);
                break;
            case "exitGame":
                IncClass.exitGame();
                break;
        }
    }

    /// <summary>Connects the game to the services of its platform.</summary>
    private void StartPlatform()
    {
        StandInPlatform.Install(Stage, StartUpFile.Channel);
        Node.Add<SdkClass>();
        if (SdkClass.IsChannel)
        {
            Node.Add<SDK_Q>();
        }

        if (Platform.Kind is PlatformKind.IOS)
        {
            Node.Add<SDK_PushReceiver>();
        }

        Analytics.Start();
    }
}
