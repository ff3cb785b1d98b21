/*
 * Leads the player into and out of raids played in a shared room. getRaidTeamRoomId handles the
 * answer about a room, and raidTeamOpenOver the news that a raid has begun or ended. Whoever is in
 * the midst of it is taken along at once; others get a tip that waits until they are free.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Raids that players go on together.</summary>
public sealed partial class Main
{
    private void getRaidTeamRoomId(recv_get_room_id message)
    {
        IncClass.getBackResult(message.result);
        Common.roomId = message.room_id;
        // Room 0 leads back to the team window; room 31 with tool 2 joins the raid directly; room
        // 31 with tool 0 opens the room.
        if (message.room_id < 1)
        {
            Windows.Close(WinName.RaidRoomWin);
            OpenOnce(WinName.RaidTeamWin);
        }
        else if (message.tool_id > 0)
        {
            IncClass.joinRaidTeam(message.fb_type_id, message.tool_id);
        }
        else
        {
            RaidRoomWin.Open(message.room_id);
        }
    }

    private void raidTeamOpenOver(recv_index_fb_state message)
    {
        var name = fb_type_config.GetObj(message.fb_type_id).Name;
        if (message.is_open)
        {
            if (Windows.IsOpen(WinName.RaidRoomWin))
            {
                IncClass.joinRaidTeam(message.fb_type_id, message.tool_id);
            }
            else
            {
                OpenWhenFree(() => IncClass.tipWin(IncClass.Inter(Say.RaidBegan, name)));
            }
        }
        else if ((IncClass.isShown(WinName.Battle) && BattleKind.Current.Has(BattleTrait.IsOfRoom))
            || Windows.IsOpen(WinName.ChessWin))
        {
            RaidEndWin.Open(message.room_id);
        }
        else
        {
            // The tip is dropped if the end window has opened meanwhile, while the result below is
            // pushed without waiting.
            OpenWhenFree(() => IncClass.tipWin(IncClass.Inter(Say.RaidOver, name)), () => Windows.IsOpen(WinName.RaidEndWin));
            SysWin.Instance?.pushRaidResult(message.room_id);
        }
    }

    private void OpenOnce(string name)
    {
        if (!Windows.IsOpen(name))
        {
            OpenWindow(name);
        }
    }
}
