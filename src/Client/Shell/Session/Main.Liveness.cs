using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Whether the game server is still there. A line can be dead for minutes before the system notices.</summary>
public sealed partial class Main
{
    private const double HeartbeatPatience = 10;
    private const double FocusPatience = 3;

    /// <summary>The line that is being checked, and how many messages it had brought when the check began.</summary>
    private (SocketVo? Line, int Received) watched;

    /// <summary>Whatever arrives is a sign of life: the heartbeat's answer may wait behind thousands of messages for its turn.</summary>
    private bool _isSocketConnect => Net.socketVo != watched.Line || watched.Line?.Traffic.Received > watched.Received;

    /// <summary>Asks the server for a sign of life, and gives the line up if none comes.</summary>
    public void readyCloseSocketTimer(double time)
    {
        if (!IsPending(closeSocketTimer))
        {
            watched = (Net.socketVo, Net.socketVo?.Traffic.Received ?? 0);
            Later(time, closeSocketTimer);
        }

        Net.send(send_heart_beat.Id);
    }

    public void cancelCloseSocketTimer() => Cancel(closeSocketTimer);

    private void closeSocketTimer()
    {
        if (_isSocketConnect)
        {
            return;
        }

        if (!EndsLogin() && Net.IsConnected)
        {
            Net.socketVo!.Close();
        }
    }

    /// <summary>Tells a player who waits for the answer to his login that there will be none; false if nobody does.</summary>
    private static bool EndsLogin()
    {
        if (LoginWin.Instance is not { _isFirstSendLogin: true } login)
        {
            return false;
        }

        login._isFirstSendLogin = false;
        Net.Leave();
        IncClass.hideWaitWin();
        IncClass.tipTextWin(Say.ConnectionLost);
        return true;
    }

    /// <summary>The player was elsewhere, perhaps for hours: what has happened meanwhile is asked for.</summary>
    private void FocusGained()
    {
        if (!Net.IsConnected || Common.userId <= 0)
        {
            return;
        }

        if (Common.isPaying || Windows.IsOpen(WinName.PromotionWin) || Windows.IsOpen(WinName.ActivityWin)
            || IncClass.isShown(WinName.BuyRmbWin) || IncClass.isShown(WinName.Battle))
        {
            Net.send(send_heart_beat.Id);
        }
        else
        {
            readyCloseSocketTimer(FocusPatience);
        }

        RefreshFleets();
        if (Windows.IsOpen(WinName.SysWin))
        {
            Net.send(send_get_button_list.Id);
            Net.send(send_task_navigate_list.Id);
        }

        if (Windows.IsOpen(WinName.CityWin))
        {
            Net.send(send_get_build_list.Id);
        }

        Windows.Refresh(Shown.Fleets);
    }

    private static void RefreshFleets()
    {
        if (!Windows.IsOpen(WinName.Map) || Common.mapDataVo is not { } map)
        {
            return;
        }

        var fleets = map.map_list.Where(item => MapItemSort.IsFleet(item.sort_id) && !item.is_update).Select(item => item.id).ToList();
        if (fleets.Count > 0)
        {
            Net.send(new send_ref_team_info
            {
                map_area_id = map.map_area_id,
                mission_id_list = fleets,
                map_goods_id_list =
                [
                    .. map.map_list.Where(item => item.last_end_time > Common.userVo.system_time).Select(item => item.id).Except(fleets),
                ],
            });
        }
    }
}
