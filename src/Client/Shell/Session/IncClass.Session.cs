namespace Voidrim.Client;

/// <summary>Losing the game server, and leaving it.</summary>
public static partial class IncClass
{
    /// <summary>Begins to reconnect if a player is in the game and the line is down.</summary>
    public static void showWaitConnectWin()
    {
        if (!Net.IsConnected && Common.userId > 0 && !Windows.IsOpen(WinName.LoginWin))
        {
            Main.Instance.Node.GetOrAdd<Reconnection>().Begin();
        }
    }

    /// <summary>Returns to the login. Also serves as a dialog's callback.</summary>
    /// <param name="obj">Whether to forget the account, if the login is still on the screen.</param>
    public static void returnLoginWin(object? obj)
    {
        // The user id is cleared before the connection closes, so that no reconnection starts.
        Common.userId = 0;
        Net.Leave();
        Main.Instance.Node.Get<Reconnection>()?.Remove();
        Common.mapSize = 1;
        if (LoginWin.Instance is { } login)
        {
            login.backLoginInput(obj is true);
        }
        else
        {
            Main.Instance.openScene(WinName.Main);
        }
    }
}
