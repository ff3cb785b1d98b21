using System.Globalization;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A window that shows the server's time.</summary>
public interface IServerClock
{
    /// <param name="time">"Friday 18:00:05"</param>
    void showServerTime(string time);
}

/// <summary>A window with a line for the latest chat; an empty one clears it.</summary>
public interface IChatPreview
{
    void showChat(string text);
}

/// <summary>The game's clock. The server sets it with every heartbeat; between them it counts on its own.</summary>
public sealed partial class Main
{
    private const int ConnectionCheck = 3;
    private const int Heartbeat = 30;

    private static readonly string[] Clocks = [WinName.SysWin, WinName.ActivityWin, WinName.ActiveCenterWin, WinName.OperationWin];
    private static readonly string[] ChatPreviews = [WinName.SysWin, WinName.BaseBattleWin, WinName.LeagueBaseWin, WinName.Battle];

    private int _time;

    /// <summary>Seconds until the latest chat line is taken away.</summary>
    private int _chatTime;

    private static void showServerTime()
    {
        string? time = null;
        foreach (var name in Clocks)
        {
            Windows.Find<IServerClock>(name)?.showServerTime(time ??= ServerTime());
        }
    }

    private static string ServerTime()
    {
        var days = IncClass.Inter(Say.WeekDays).Split('|');
        return days.Length == 7
            ? string.Create(CultureInfo.InvariantCulture, $"{days[(int)Common.systemTime.DayOfWeek]} {Common.systemTime:HH:mm:ss}")
            : "";
    }

    private static void showChatPreview(string text)
    {
        foreach (var name in ChatPreviews)
        {
            Windows.Find<IChatPreview>(name)?.showChat(text);
        }
    }

    private void sysTime()
    {
        _time++;
        Common.checkIdOnlineTime++;
        Common.systemTime = Common.systemTime.AddSeconds(1);
        Common.userVo.system_time++;
        if (Common.userVo.card_ref_time > 0)
        {
            Common.userVo.card_ref_time--;
        }

        showServerTime();
        refreshActiveCenter();
        if (_time % ConnectionCheck == 0)
        {
            IncClass.showWaitConnectWin();
            SendPushId();
        }

        if (_time % Heartbeat == 0 && Net.IsConnected)
        {
            readyCloseSocketTimer(HeartbeatPatience);
        }

        if (_chatTime > 0 && --_chatTime == 0)
        {
            showChatPreview("");
        }
    }

    private static void SendPushId()
    {
        if (Common.pushServerClientId.Length == 0 && Common.pushClientId.Length > 0 && Net.IsConnected)
        {
            Net.send(new send_update_push { push_id = Common.pushClientId });
        }
    }
}
